using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The mines lie in the fog until the lighthouse shines on them: so long they have nothing to say.</summary>
public sealed class MinesLogic : MapWellObjectLogic
{
    private const string KnightButton = "BtnTargetKnight";

    public static bool IsFogRemoved => IsWon("w2-3") && IsIn(FsmStateLighthouseWell.Disabled);

    public override void OnClick(string? tag = null)
    {
        if (IsFogRemoved)
        {
            base.OnClick(tag);
        }
    }

    public override void UpdateMapObjectQuestButtonIfExists()
    {
        if (IsFogRemoved)
        {
            base.UpdateMapObjectQuestButtonIfExists();
            return;
        }
        foreach (MapObjectQuestButton button in GetComponents<MapObjectQuestButton>())
        {
            button.ToggleVisibility(false);
        }
    }

    /// <summary>The hero has seen him from the lighthouse.</summary>
    public void ShowKnightButton()
    {
        const float Seconds = 0.2f;
        foreach (MapObjectQuestButton button in GetComponents<MapObjectQuestButton>().Where(static one => one.Button.Host.Name == KnightButton))
        {
            button.ToggleVisibility(true, Seconds);
        }
    }
}
