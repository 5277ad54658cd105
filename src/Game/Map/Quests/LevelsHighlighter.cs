namespace TavinWendle;

/// <summary>Lights the pins of the levels that give what the object waits for.</summary>
[ContentName("Light")]
public class LevelsHighlighter : Component, IQuestStatePart
{
    [Doc("The states in which the object waits.")]
    public List<FsmState> AffectedStates { get; set; } = [];

    [Doc("Also while a map loads.")]
    public bool AllowOnLoad { get; set; } = true;

    public void Join(FsmState state) => AffectedStates = [.. AffectedStates, state];

    public virtual void Highlight(
        bool animated, bool noScroll, bool inverseOrder, bool allowCancelBulbForLastUnlockedLevel, bool allowCompletedStages, LevelDef? levelToFocusCamera)
    {
    }
}
