/*
 * Shows one stage of a level as a tab and passes a click on to the dialog, or tells why the stage
 * is locked. Init is called once, right after the tab is copied; it works out the state, sets the
 * signs and starts MoveBack, which at the end of the frame hangs the tab's back further up, behind
 * the panel. The dialog later calls ToggleActive, which still reaches the moved back through
 * BackNormal.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>
/// The numbers are positions in Icons, so the order here and in that list must agree.
/// </summary>
public enum DialogLoadLevelStageTabIcon
{
    None = 0,
    Completed = 1,
    Energy = 2,
    Lock = 3,
}

/// <summary>Chooses one stage of a level.</summary>
public sealed class DialogLoadLevelStageTab : Component
{
    // The tabs stand in front of the panel's edge, their backs behind it.
    private const int LevelsUpToBack = 4;

    private string m_currentLevel = "";
    private int m_currentStage;
    private bool m_isLocked;
    private DialogLoadLevel m_dlgLoadLevel = null!;

    [Required, Doc("The back of a tab that isn't chosen.")] public Image BackNormal { get; set; } = null!;
    [Required, Doc("The back of the chosen tab.")] public SceneObject BackActive { get; set; } = null!;
    [Required, Doc("The shield.")] public CanvasGroup ShieldHost { get; set; } = null!;
    [Doc("Signs: none, completed, energy, lock.")] public List<SceneObject> Icons { get; set; } = [];
    [Doc("Marks for the stages after the first, by the number of the stage.")] public List<SceneObject> Arrows { get; set; } = [];
    [Required, Doc("The number of the stage.")] public Text StageNumText { get; set; } = null!;
    [Doc("How much of the back shows.")] public float NormalBackDeafultOpacity { get; set; } = 1;
    [Doc("The same while the stage is locked.")] public float NormalBackLockedOpacity { get; set; } = 0.6f;
    [Doc("How much of the number shows while the stage is locked.")] public float StageNumTextLockedOpacity { get; set; } = 0.6f;
    [Doc("How much of the shield shows while the stage is locked.")] public float ShieldLockedOpacity { get; set; } = 0.6f;

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    private static bool AreStagesOpen => Levels.IsStageCompleted(LevelsController.STAGES_UNLOCK_LEVEL, 1);

    public void Init(DialogLoadLevel dialog, string level, int stage, bool isActive)
    {
        (m_dlgLoadLevel, m_currentLevel, m_currentStage) = (dialog, level, stage);
        // Energy outweighs the lock: while an event is active, a stage that pays endless energy
        // shows that sign and takes clicks, even if it isn't unlocked.
        bool hasEnergy = SpecialEventsUtils.GetDataForActiveEvent() is not null
            && Levels.GetRewardForLevel(level, stage).Exists(static price => price.Currency == CurrencyType.InfiniteGameEnergy);
        // The first stage doesn't depend on the unlock level; later ones need both conditions.
        bool isUnlocked = (stage == 1 || AreStagesOpen) && Levels.IsStageUnlocked(level, stage);
        StageNumText.Value = stage.ToString(CultureInfo.InvariantCulture);
        // Places 0 and 1 are skipped: stage 1 shows no mark, stage 3 shows those at 2 and 3.
        for (int i = 2; i < Arrows.Count; i++)
        {
            Arrows[i].Active = i <= stage;
        }
        SetIcon(hasEnergy ? DialogLoadLevelStageTabIcon.Energy
            : !isUnlocked ? DialogLoadLevelStageTabIcon.Lock
            : Levels.IsStageCompleted(level, stage) ? DialogLoadLevelStageTabIcon.Completed
            : DialogLoadLevelStageTabIcon.None);
        ToggleLock(!hasEnergy && !isUnlocked);
        ToggleActive(isActive);
        Run(MoveBack());
    }

    public void ToggleActive(bool isActive)
    {
        BackActive.Active = isActive;
        BackNormal.Host.Active = !isActive;
    }

    public void ToggleLock(bool isLocked)
    {
        m_isLocked = isLocked;
        ShieldHost.Alpha = isLocked ? ShieldLockedOpacity : 1;
        BackNormal.Alpha = isLocked ? NormalBackLockedOpacity : NormalBackDeafultOpacity;
        StageNumText.Alpha = isLocked ? StageNumTextLockedOpacity : 1;
    }

    public void OnClick()
    {
        if (!m_isLocked)
        {
            m_dlgLoadLevel.TabClick(m_currentStage);
        }
        else if (!AreStagesOpen)
        {
            Refuse("load.level.dialog.stage.locked.by.level.text.mask", LevelsController.STAGES_UNLOCK_LEVEL);
        }
        else if (m_currentStage == 1)
        {
            // The first stage has none before it that could be named as the reason.
            Log.Error("Unknown reason for locked stage!");
        }
        else
        {
            // Names the stage before: a locked stage 3 asks for stage 2.
            Refuse("load.level.dialog.stage.locked.by.stage.text.mask", m_currentStage - 1);
        }
    }

    private static void Refuse(string key, object what) => StandardDialogsFactory.ShowWithTitleMessageAndOk(
        Translate("load.level.dialog.stage.locked.title"),
        string.Format(CultureInfo.InvariantCulture, Translate(key), what));

    private void SetIcon(DialogLoadLevelStageTabIcon icon)
    {
        // Place 0 is left alone, and None switches off all the other signs.
        for (int i = 1; i < Icons.Count; i++)
        {
            Icons[i].Active = i == (int)icon;
        }
    }

    private IEnumerable<Wait> MoveBack()
    {
        yield return Wait.EndOfFrame;
        SceneObject behind = Host;
        // The tab needs four ancestors; with a changed hierarchy the back would land elsewhere or
        // a parent would be missing.
        for (int i = 0; i < LevelsUpToBack; i++)
        {
            behind = behind.Parent!;
        }
        SceneObject back = BackNormal.Host;
        back.SetParent(behind, keepPlace: true);
        back.Index = 1;
        if (Levels.GetLevelById(m_currentLevel)?.StagesCount == 1)
        {
            FrameLonelyTab(back, behind);
        }
    }

    /// <summary>Above and below the only stage there is an empty place.</summary>
    private void FrameLonelyTab(SceneObject back, SceneObject behind)
    {
        // The distance from one tab to the next in the column, brought to the units of the new
        // parent by the back's scale: height 100, spacing 10 and scale 0.5 give 55.
        float step = (GetComponent<LayoutItem>()!.Preferred.Y + Host.Parent!.GetComponent<Column>()!.Spacing) * back.Scale.Y;
        SceneObject above = back.Copy(behind);
        above.Index = 1;
        // This must come before the back itself moves, since both places count from its old
        // position.
        above.LocalPosition = back.LocalPosition + new Vector3(0, step, 0);
        back.LocalPosition -= new Vector3(0, step, 0);
        foreach (SceneObject place in (SceneObject[])[above, back])
        {
            // The only tab is the chosen one, so ToggleActive has hidden its back, and the copy is
            // hidden too. TabClick ignores the stage that already shows, so a click doesn't hide
            // the back again.
            place.Active = true;
            place.GetComponent<Image>()!.Alpha = NormalBackLockedOpacity;
        }
    }
}
