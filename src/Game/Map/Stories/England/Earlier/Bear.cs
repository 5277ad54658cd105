using static TavinWendle.FsmStateBear;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Out of honey she makes porridge.</summary>
public sealed class Bear : Manufacturer;

/// <summary>A lady in a shawl would like honey, and honey comes from an apiary that still stands.</summary>
public sealed class BearLogic : ObjectLogicType1<FsmStateBear>
{
    private static bool IsApiaryMended => IsIn(FsmStateApiary.Rebuilded, FsmStateApiary.Disabled);

    [Forces(nameof(QuestBober)), Forces(nameof(QuestBoberNoApiary))]
    public override void OnWantResourcesCancel()
    {
        if (IsIn(QuestBubble) && !IsApiaryMended)
        {
            Next(QuestBoberNoApiary);
            UpdateTargetBubleStateIfExists();
            UpdateMapObjectQuestButtonIfExists();
        }
        else
        {
            base.OnWantResourcesCancel();
        }
    }

    /// <summary>Tavin has said that the bees come first.</summary>
    public void OnBoberNoApiaryClosed() => HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
}

/// <summary>An empty table, and a laid one.</summary>
public sealed class BearGraphics : ObjectGraphicsType1;
