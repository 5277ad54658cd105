using Config;

namespace TavinWendle;

/// <summary>Puts one object of the map back to a state of its story, and its levels with it, to see that step again.</summary>
public class ResetMapObject : Component
{
    [Doc("The state that the object gets. Without one it keeps its own."), ContentName("state")]
    public string SetState { get; set; } = "";

    [Doc("From this level on, everything is to be won again."), ContentName("level")]
    public string SetLastLevel { get; set; } = "";

    [Doc("Then jumps to that level, with all stories of the map.")]
    public bool IsUnlockLevelsOnReset { get; set; }

    [Doc("First levels of side roads that are closed again.")]
    public List<string> SideQuest { get; set; } = [];

    [Doc("Levels of side roads that are opened.")]
    public List<string> SideQuestToUnlock { get; set; } = [];

    [Doc("What the player then has nothing of.")]
    public List<CurrencyType> ZeroResources { get; set; } = [];

    [Doc("Later stages that the object lights up are to be won again.")]
    public bool ResetLevelsWithResourses { get; set; } = true;

    public virtual void DoIt()
    {
        Container progress = UserManager.Instance;
        progress.Remove(UMFields.FSM_PAYMENTS);
        ZeroResources.ForEach(currency => progress.SetValue(UMFields.Balance(currency), 0));
        if (SetLastLevel.Length > 0)
        {
            LevelsController.Instance.LockLevelsFrom(SetLastLevel, 1);
            CheatSheetLevelsController.PlaceHero(LevelsController.Instance.Levels[SetLastLevel]);
        }
        if (SetState.Length > 0 && GetComponent<FsmObject>() is { } story)
        {
            FsmController.Instance.SetStateForObject(story, new FsmState(story.Name, SetState));
        }
        ResetLevels();
        foreach (BuildingController house in Host.FindAll<BuildingController>(inactive: true))
        {
            progress.Remove($"Map/Building/{house.Desc.Guid}");
            progress.Remove($"{UMFields.CURRENT_MAP_BUILDINGS().Path}/Building_{house.Desc.Guid}");
        }
        if (IsUnlockLevelsOnReset)
        {
            CheatSheetLevelsController.ForceUnlockLevel(SetLastLevel);
        }
        ScenesManager.Instance.ClearSceneParams();
        ScenesManager.Instance.ReloadCurrentScene();
    }

    private void ResetLevels()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (ResetLevelsWithResourses)
        {
            foreach (LevelDef level in GetComponents<LevelsHighlighter>().SelectMany(static one => one.Levels.Concat(one.Levels2)).Where(static level => level.Stage != 1))
            {
                levels.LockStage(level.Id, level.Stage);
            }
        }
        foreach (string first in SideQuest.Where(first => levels.SideQuests.Values.Any(branch => branch[0].Id == first)))
        {
            levels.LockLevelsFrom(first, 1);
            levels.LockLevel(first);
        }
        SideQuestToUnlock.ForEach(static level => MapController.Instance?.UnlockSideQuest(level));
    }
}
