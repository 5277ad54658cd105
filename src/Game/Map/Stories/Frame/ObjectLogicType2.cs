using Config;

namespace TavinWendle;

/// <summary>Something that is mended on a field, and stands mended on the map when that level is won.</summary>
public class ObjectLogicType2 : StoryLogic
{
    [Doc("First level of the side quest that opens when it is mended.")]
    public string LevelToUnlockOnRebuild { get; set; } = "";

    protected IObjectGraphicsType2 Graphics => field ??= GetComponent<IObjectGraphicsType2>()!;

    /// <summary>The thanks have been heard.</summary>
    public virtual void OnRebuildedDlgCancel() => ReleaseBlocker();

    public void ReleaseBlocker()
    {
        if (LevelToUnlockOnRebuild.Length > 0)
        {
            MapController.Instance?.UnlockSideQuest(LevelToUnlockOnRebuild);
        }
        StoryVerbs.FreeRoad();
    }

    /// <summary>Once it is mended it has nothing more to say.</summary>
    public override void OnClick(string? tag = null)
    {
        if (!IsMended(FsmObject.CurrentState))
        {
            base.OnClick(tag);
        }
    }

    protected override void ShowState(FsmState state, bool animated)
    {
        if (state.GetStateName() == "Rebuilding")
        {
            Graphics.SetGraphicsFixed(state, animated);
            Graphics.ShowEffects();
        }
        else if (IsMended(state))
        {
            Graphics.SetGraphicsFixed(state, animated);
        }
        else
        {
            Graphics.SetGraphicsBroken(state, animated);
        }
    }

    /// <summary>The game ended before the thanks were heard: the side quest must open all the same.</summary>
    protected override void OnLoaded(FsmState state)
    {
        if (state.GetStateName() == "Rebuilded" && LevelToUnlockOnRebuild.Length > 0 && !LevelsController.Instance.IsLevelUnlocked(LevelToUnlockOnRebuild))
        {
            Log.Warning($"ObjectLogicType2: ChangeState: '{FsmObject.Name}' recovery: Force unlock level: {LevelToUnlockOnRebuild}");
            ReleaseBlocker();
        }
    }

    protected virtual bool IsMended(FsmState state) => state.GetStateName() is "Rebuilded" or "Disabled";
}
