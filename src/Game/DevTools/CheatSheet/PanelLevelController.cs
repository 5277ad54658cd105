/*
 * Shows one level as a row of three stage switches and writes clicks back to the levels engine.
 * Setting Level draws the row. OnToggleClick first raises the event that
 * CheatSheetLevelsController answers by moving the player, then evens out the switches, stores all
 * three stages and redraws each row in the scene.
 */
namespace TavinWendle;

/// <summary>A level and which of its stages are won. Each can be switched.</summary>
public sealed class PanelLevelController : Component
{
    private const float PaddingOfSideRoad = 131;

    /// <summary>
    /// False while code moves the switches itself, so that those changes are not taken for clicks
    /// and stored.
    /// </summary>
    private bool m_toogleClickEnabled = true;

    [Required, Doc("Names the level.")] public Text LblLevel { get; set; } = null!;
    [Required, Doc("The first stage is won.")] public Toggle Toggle1 { get; set; } = null!;
    [Required, Doc("The second one.")] public Toggle Toggle2 { get; set; } = null!;
    [Required, Doc("The third one.")] public Toggle Toggle3 { get; set; } = null!;

    public bool IsSideQuest { get; set; }

    public string Level
    {
        get;
        set
        {
            field = value;
            Refresh();
            UpdateHorizontalPosition();
        }
    } = "";

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    public void Refresh()
    {
        m_toogleClickEnabled = false;
        LblLevel.Value = Level;
        Toggle[] toggles = [Toggle1, Toggle2, Toggle3];
        for (int stage = 1; stage <= toggles.Length; stage++)
        {
            bool exists = Levels.IsStageExist(Level, stage);
            // A stage that the level lacks is shown as off and cannot be switched.
            toggles[stage - 1].IsOn = exists && Levels.IsStageCompleted(Level, stage);
            // On a side level only the first stage can be switched.
            toggles[stage - 1].Interactable = exists && (stage == 1 || !IsSideQuest);
        }
        m_toogleClickEnabled = true;
    }

    public void UpdateHorizontalPosition()
    {
        if (!IsSideQuest)
        {
            return;
        }
        Row? layout = GetComponent<Row>();
        Log.Check(layout is not null, "PanelLevelController::UpdateHorizontalPosition() - horizonlatGroup = null");
        if (layout is not null)
        {
            layout.Padding = layout.Padding with { Left = PaddingOfSideRoad };
        }
    }

    /// <summary>A later stage needs those before it.</summary>
    public void OnToggleClick()
    {
        if (!m_toogleClickEnabled)
        {
            return;
        }
        // Raised before the switches are evened out, so it carries them as clicked: T1 can be off
        // while T2 is still on.
        EventDispatcher.Instance.Raise(new CheatSheetLevelToggleClickEvent { T1 = Toggle1.IsOn, T2 = Toggle2.IsOn, T3 = Toggle3.IsOn, Level = Level });
        m_toogleClickEnabled = false;
        // The order matters, since the third switch follows the corrected second one. With 1 off
        // and 2 and 3 on, 2 goes off first and then takes 3 with it.
        Toggle2.IsOn &= Toggle1.IsOn;
        Toggle3.IsOn &= Toggle2.IsOn;
        // Without its first stage the level is not passed, so the levels from here on are locked
        // before the stages are stored.
        if (!Toggle1.IsOn)
        {
            Levels.LockLevelsFrom(Level, 1);
        }
        // All three are stored whichever was clicked, in rising order, so a stage is handled after
        // those it needs.
        Store(1, Toggle1.IsOn);
        Store(2, Toggle2.IsOn);
        Store(3, Toggle3.IsOn);
        m_toogleClickEnabled = true;

        // One stage may open or close others.
        foreach (PanelLevelController row in Scene.FindAll<PanelLevelController>())
        {
            // Redraws this row too, from what the engine now holds and not from what was clicked.
            row.Refresh();
        }
    }

    protected override void OnStarted()
    {
        Host.Tag = "CheatSheetPanelLevel";
        Refresh();
    }

    private void Store(int stage, bool isWon)
    {
        if (!Levels.IsStageExist(Level, stage))
        {
            return;
        }
        if (!isWon)
        {
            Levels.LockStage(Level, stage);
            return;
        }
        if (stage == 1)
        {
            Levels.UnlockLevel(Level);
        }
        else
        {
            Levels.UnlockLevel(Level, stage);
        }
        Levels.SetStageCompleted(Level, stage, 0);
        // Any won stage, not only the first, opens stage 1 of the next level; the last level has
        // none to open.
        if (Levels.Levels[Level].Next is { } next)
        {
            Levels.UnlockLevel(next.Id, 1);
        }
    }
}
