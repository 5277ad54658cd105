namespace TavinWendle;

/// <summary>One recorded move.</summary>
public class LevelReplay
{
    public int RandomSeed { get; set; }
    public float Time { get; set; }
    public StepDef StepDef { get; set; } = new();
}
