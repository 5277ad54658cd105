using System.Globalization;

namespace TavinWendle;

/// <summary>A piggy that shows the countdown of the challenge. A tap on it claims the coins, or says what is to be done.</summary>
public abstract class MapPiggy : Component
{
    private BaseTimerViewController? m_timer;

    [Doc("Seen only while the countdown runs.")]
    public List<SceneObject> TimerView { get; set; } = [];

    [Doc("Seen while the coins wait for the player.")]
    public SceneObject? Call { get; set; }

    /// <summary>None while somebody only looks at the map.</summary>
    protected static PiggyManager? Piggy => PiggyService.Current;

    public virtual void ShowFirstTutorial()
    {
    }

    public virtual void OnClick()
    {
        if (Piggy is not { } piggy)
        {
            return;
        }
        piggy.CheckStates();
        if (piggy.IsOffered)
        {
            DialogPiggyBank.CreateAndShow(piggy.GetPiggyDef());
            return;
        }
        string text = Translate(piggy.IsOnMap ? "dialog.piggybank.message" : "dialog.piggybank.message2");
        TextBober.CreateAndShow(text.Replace("{0}", piggy.GetPiggyLevel().ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal));
    }

    public virtual void UpdateVisibility() => throw new NotImplementedException("Override me!");

    protected override void OnStarted()
    {
        m_timer = Host.Find<BaseTimerViewController>(inactive: true);
        ShowCountdown();
        CheckRun();
        InTurn().Delay(1).Then(CheckRun).Loops(Tween.Endless);
        this.Hear<StartPigiTimerEvent>(_ => ShowCountdown());
        this.Hear<UpdatePiggyIndexEvent>(OnUpdatePiggyIndexEvent);
    }

    protected virtual void OnUpdatePiggyIndexEvent(UpdatePiggyIndexEvent e)
    {
        TimerView.ForEach(static view => view.Active = false);
        m_timer?.Init(null);
    }

    /// <summary>The time may run out, or the last level be won, while nobody asks.</summary>
    private void CheckRun()
    {
        Piggy?.CheckStates();
        bool isOver = Piggy is { IsOnMap: true, PiggyState: PiggyStateType.Win or PiggyStateType.Failed };
        Call?.Active = isOver;
        if (isOver)
        {
            TimerView.ForEach(static view => view.Active = false);
        }
    }

    private void ShowCountdown()
    {
        bool isRunning = Piggy is { PiggyState: PiggyStateType.InProgress };
        TimerView.ForEach(view => view.Active = isRunning);
        if (isRunning && m_timer is not null)
        {
            m_timer.IsOnlyTextFormater = true;
            m_timer.Init(Piggy!.GetTimer());
        }
    }
}
