/*
 * Keeps the publisher's corner button in step with a list of blockers. Callers add or remove a
 * blocker through ToggleButton, which picks Show or Hide and hands it to SetNextAction; that
 * starts a delayed tween under the key m_tick, and Tick then calls qvnManager. Open dialogs take
 * the same path, driven both by an event and by a repeated count. The first controller registers
 * itself in Holder, where Instance finds it.
 */
using QVNSDK;

namespace TavinWendle;

public enum CornerCrossSellAction { None, Show, Hide }

/// <summary>Somebody who forbids the corner button. Blockers made from objects of one type are the same.</summary>
public sealed class CornerCrossSellBlocker
{
    private readonly string m_id;

    public CornerCrossSellBlocker(string id) => m_id = id;

    public CornerCrossSellBlocker(object who) => m_id = who.GetType().FullName!;

    /// <summary>
    /// The controller stores and compares this text, not the object, so two blockers with one id
    /// can stand in for each other.
    /// </summary>
    public override string ToString() => $"[CornerCrossSellBlocker]: {m_id}";
}

/// <summary>Shows the publisher's corner button on maps, a second after the last blocker has gone.</summary>
public sealed class CornerCrossSellController : Component
{
    private const float ShowDelay = 1;
    private const float HideDelay = 0.1f;
    private const float DialogCheckSeconds = 0.2f;

    private static readonly CornerCrossSellBlocker s_dialogBlocker = new("DialogBlocker");

    private readonly object m_tick = UniqueAnimationId.Get();
    /// <summary>
    /// May hold the same blocker several times: each forbidding adds one entry and each allowing
    /// removes one, so they must come in pairs.
    /// </summary>
    private readonly List<string> m_blockers = [];
    private int m_lastDialogsCount;
    /// <summary>
    /// The action last asked for. It keeps its value after Tick, which lets SetNextAction drop a
    /// repeated request.
    /// </summary>
    private CornerCrossSellAction m_pendingAction;
    private bool m_isInited;

    public static CornerCrossSellController? Instance => RunningGame.Single<Holder>().Controller.OrNone();

    public IReadOnlyList<string> Blockers => m_blockers;

    /// <summary>The place that the map's top panel leaves free, in pixels of the picture.</summary>
    public Rect ButtonRect { get; set; }

    public bool ButtonEnabled => ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene) && m_isInited && m_blockers.Count == 0;

    public bool IsBlockedBy(CornerCrossSellBlocker who) => m_blockers.Contains($"{who}");

    public void ToggleButton(bool allowed, CornerCrossSellBlocker who)
    {
        // Stays true after the first call that allows the button; until then nothing can show it.
        m_isInited |= allowed;
        if (!allowed)
        {
            m_blockers.Add($"{who}");
        }
        else if (m_blockers.LastIndexOf($"{who}") is var last and >= 0)
        {
            m_blockers.RemoveAt(last);
        }
        // Allowing is not enough: with two blockers, removing one still leaves a count of 1, so
        // the choice is Hide.
        SetNextAction(allowed && ButtonEnabled ? CornerCrossSellAction.Show : CornerCrossSellAction.Hide);
    }

    /// <summary>A show that has not happened yet never will.</summary>
    public void OnSceneChange()
    {
        if (m_pendingAction == CornerCrossSellAction.Show && Tweens.IsRunning(m_tick))
        {
            Tweens.Kill(m_tick);
            // Without this reset the next Show would look like a repeat and be dropped.
            m_pendingAction = CornerCrossSellAction.None;
        }
    }

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Host.Active = false;
            Host.Destroy();
            return;
        }
        Host.Keep();
        Host.Name = "[CornerCrossSellController]";
        RunningGame.Single<Holder>().Controller = this;
    }

    protected override void OnStarted()
    {
        this.Hear<DialogChangedStateEvent>(OnDialogChangedState, ListnerPriority.Low);
        // Looks at the count again and again, so a change is followed even when no event tells of
        // it.
        InTurn().Delay(DialogCheckSeconds).Then(() =>
        {
            int count = DialogsController.Instance.GetCountDialogs();
            if (count != m_lastDialogsCount)
            {
                FollowDialogs(count);
            }
            m_lastDialogsCount = count;
        }).Loops(Tween.Endless);
    }

    private void OnDialogChangedState(DialogChangedStateEvent changed) => FollowDialogs(DialogsController.Instance.GetCountDialogs());

    private void FollowDialogs(int count)
    {
        if (count < 1)
        {
            ToggleButton(true, s_dialogBlocker);
        }
        else if (!IsBlockedBy(s_dialogBlocker))
        {
            ToggleButton(false, s_dialogBlocker);
        }
    }

    private void SetNextAction(CornerCrossSellAction action)
    {
        if (action == m_pendingAction)
        {
            return;
        }
        m_pendingAction = action;
        // Only one action may wait; a Hide within the second before a Show replaces it.
        Tweens.Kill(m_tick);
        Tweens.After(action == CornerCrossSellAction.Hide ? HideDelay : ShowDelay, Tick).Id(m_tick);
    }

    private void Tick()
    {
        if (m_pendingAction == CornerCrossSellAction.Hide)
        {
            qvnManager.hideCcsButton();
        }
        else if (m_pendingAction == CornerCrossSellAction.Show)
        {
            // The rectangle is read now, so one set during the delay still counts.
            qvnManager.showCcsButton(new qvnUtils.qvnRect(ButtonRect.X, ButtonRect.Y, ButtonRect.Width, ButtonRect.Height));
        }
    }

    private sealed class Holder
    {
        public CornerCrossSellController? Controller { get; set; }
    }
}
