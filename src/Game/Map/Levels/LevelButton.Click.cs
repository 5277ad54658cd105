namespace TavinWendle;

// What a click on a pin does.
public sealed partial class LevelButton
{
    private const string JohnsLevel = "13";

    private bool m_isLeaving;

    /// <summary>Nobody plays this level before John is free.</summary>
    public bool IsJohnInTheWay => Level == JohnsLevel && FsmController.Instance.GetFsmObject("John2") is { } john
        && john.CurrentState != FsmStateJohn2.Rebuilded && john.CurrentState != FsmStateJohn2.Disabled;

    /// <summary>Nothing comes first: no reward that waits to be taken, no dialog, no step of the story, and no house that was tapped before.</summary>
    public bool HearsTaps => !m_isLeaving && !DialogRebuild.IsAnyLeaving && MapController.Instance is not { IsClaimOpen: true }
        && DialogsController.Instance.GetCountDialogs() == 0 && !FsmController.Instance.IsNextStepCauseTransition()
        && EarlyTap.Waiting is not TapOnBusyMap { Level: null, OutlastsWords: true };

    public void OnClick()
    {
        if (DialogRebuild.Open is { } speech)
        {
            speech.TapBeside();
            return;
        }
        if (!HearsTaps)
        {
            Input.RefuseClick();
            if (MapController.Instance is { IsClaimOpen: false } map && !m_isLeaving && DialogsController.Instance.GetCountDialogs() == 0)
            {
                // Somebody has yet to speak. The level opens afterwards, and no other one that was tapped before.
                TapOnBusyMap.KeepIfMeant(Host.Position.AsVector2(), map);
            }
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        TaskService.Current?.MarkAsViewedAll();
        if (IsJohnInTheWay)
        {
            // He asks for help before anybody can pass.
            FsmController.Instance.GetFsmObject("John2")!.GetComponent<MapFsmObject>()?.OnClick();
            return;
        }
        if (Level == FirstLevel && m_stageToPlay == 1)
        {
            // A second click must not start it twice.
            m_isLeaving = true;
            ScenesManager.Instance.LoadScene(Scenes.Game, new() { [GlobalParams.Level] = FirstLevel, [GlobalParams.Stage] = "1" });
            return;
        }
        if (m_stageToPlay == 1 && PiggyService.Current is { IsPiggyReady: true } piggy && piggy.LevelIsContains(Level))
        {
            piggy.CreateDialog();
            return;
        }
        CreateAndShowDialog();
    }

    /// <summary>Opens the dialog with which the level starts.</summary>
    public void CreateAndShowDialog()
    {
        int stage = HasNoStages ? 1 : m_stageToPlay;
        if (MapController.Instance?.SpecialLevelsHighlighter is { } highlighter
            && highlighter.IsLevelHighlightedNow(Level, CurrencyType.InfiniteGameEnergy, out int lit))
        {
            stage = lit;
        }
        DialogLoadLevel.CreateAndShow().SetLevel(Level, stage);
    }
}
