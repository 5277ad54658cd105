namespace TavinWendle;

/// <summary>Names a level without an end on a test screen.</summary>
public sealed class InfiniteGameTest : Component
{
    [Doc("The level.")] public string TargetLevel { get; set; } = "w0-0";
    [Doc("Shows its name.")] public Text? Label { get; set; }

    public void PlayInfiniteGameTest()
    {
    }
}
