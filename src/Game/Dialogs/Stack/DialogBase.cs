using System.Text;

namespace TavinWendle;

/// <summary>
/// The life of a dialog: its state, which everybody hears of, and one callback for each state. When it may show or hide
/// is up to <see cref="DialogsController"/>.
/// </summary>
public abstract class DialogBase : Component, IDialogSystem
{
    // Late enough that whoever changed the state has finished, and that the stack has reacted.
    private const float CallbackDelay = 0.01f;
    private const float DestroyDelay = 0.4f;

    private readonly Dictionary<DialogState, Action?> m_callbacks = [];
    private readonly Sight m_sight = new();
    private DialogState m_dialogState;
    private bool m_ignoreShadow;
    private string m_callbackSequenceId = "";

    /// <summary>The back key doesn't close it.</summary>
    public bool IgnoreBackKey { get; set; }

    /// <summary>Only its own buttons close it: by a stray tap the player would give something up.</summary>
    public bool IgnoreTapBeside { get; set; }

    /// <summary>The scene isn't dimmed for its sake. Whoever opens the dialog can still say so right after.</summary>
    public bool IgnoreShadow
    {
        get => m_ignoreShadow;
        set
        {
            m_ignoreShadow = value;
            DialogsController.Instance.DropNeedlessShadow();
        }
    }

    public DialogState CurrentDialogState
    {
        get => m_dialogState;
        set
        {
            m_dialogState = value;
            FollowMove(value);
            if (value is DialogState.StartShowAnimation or DialogState.Displayed)
            {
                m_sight.Begin();
            }
            OnStateSet(value);
            EventDispatcher.Instance.Raise(new DialogChangedStateEvent { Self = this });
        }
    }

    /// <summary>What it speaks of must be free. While anything else is open, it waits below that.</summary>
    internal virtual bool LetsOthersGoFirst => false;

    /// <summary>The scene to which it belongs.</summary>
    internal string OpenedIn { get; private set; } = "";

    /// <summary>It has begun to show; before that it only waits above the screen.</summary>
    internal bool IsOnScreen { get; private set; }

    /// <summary>It slides or fades in or out, also once somebody has asked it to close meanwhile.</summary>
    internal bool IsMoving { get; private set; }

    /// <summary>It is not there yet, or since so short a time that nobody can have seen it.</summary>
    internal bool IsComing => !IsOnScreen || (m_dialogState == DialogState.StartShowAnimation && !m_sight.Lasts(Sight.OfThing));

    internal bool IsOnWayOut => m_dialogState is DialogState.StartHideAnimation or DialogState.StartHideAnimationWaiting;

    /// <summary>When the present move has begun, in seconds of game time.</summary>
    internal double MovesSince { get; private set; }

    /// <summary>It has stood long enough that a tap beside it is meant for it, not for what lay there before.</summary>
    internal bool IsNoticed => m_dialogState == DialogState.Displayed && m_sight.WasSeen(Sight.OfThing);

    /// <summary>Nobody still taps the button that opened it.</summary>
    internal bool IsOld => m_dialogState == DialogState.Displayed && m_sight.WasSeen(Sight.OfHaste);

    /// <summary>It shows something for a moment, and whoever taps there means that, not the field behind it.</summary>
    internal virtual bool IsMeantBy(Vector2 pixel) => false;

    /// <summary>Calls back 0.01 s after each time that the state is set. A state has one callback at most.</summary>
    public void SetCallbackOnEvent(DialogState state, Action? callback)
    {
        Log.Check(callback is not null, "DialogBase::SetCallbackAnEvent() - callback = null");
        Log.Check(state != DialogState.None, "DialogBase::SetCallbackAnEvent() - state == DialogState.None");
        m_callbacks.Add(state, callback);
    }

    public void RemoveAllCallbackAnEvent(DialogState state) => m_callbacks.Remove(state);

    public virtual void UpdateOrderInCanvas(int order)
    {
    }

    /// <summary>DialogShop becomes Dialog_Shop.</summary>
    public virtual string CreateDialogNameForAnalytics(int startIndex, string dName)
    {
        StringBuilder name = new();
        for (int i = 0; i < dName.Length; i++)
        {
            if (i >= startIndex && char.IsUpper(dName[i]))
            {
                name.Append('_');
            }
            name.Append(dName[i]);
        }
        return name.ToString();
    }

    public virtual void SendAnalyticsShowed()
    {
    }

    public virtual void SendAnalyticsClosed()
    {
    }

    public virtual void StartShowAnimation()
    {
        CurrentDialogState = DialogState.StartShowAnimation;
        GameSoundManager.PlayUIDialoguesEffect(GetType(), true);
        SendAnalyticsShowed();
    }

    public virtual void StartHideAnimation()
    {
        CurrentDialogState = DialogState.StartHideAnimation;
        GameSoundManager.PlayUIDialoguesEffect(GetType(), false);
        SendAnalyticsClosed();
    }

    /// <summary>With the canvas on which it lies.</summary>
    public virtual void DestroyCurrentDialog() => Host.Parent?.Destroy(DestroyDelay);

    public virtual void OnButtonClose() => CloseDialog();

    public virtual void CloseDialog() => DialogsController.Instance.CloseDialog(this);

    /// <summary>Puts the dialog where it waits for its turn.</summary>
    public virtual void UpdateStartPosition() => throw new NotImplementedException($"{GetType().Name} has no place to wait at");

    protected override void OnCreated()
    {
        m_callbackSequenceId = UniqueAnimationId.Get();
        OpenedIn = Scene.Name;
        // The stack must hear of each state before the dialog itself does.
        _ = DialogsController.Instance;
        this.Hear<DialogChangedStateEvent>(OnDialogChangedState);
        CurrentDialogState = DialogState.Began;
    }

    protected override void OnDestroyed()
    {
        Tweens.Complete(m_callbackSequenceId);
    }

    private protected virtual void OnStateSet(DialogState state)
    {
    }

    private void FollowMove(DialogState state)
    {
        if (state is DialogState.StartShowAnimation or DialogState.StartHideAnimation)
        {
            IsOnScreen |= state == DialogState.StartShowAnimation;
            (IsMoving, MovesSince) = (true, Clock.Time);
        }
        else if (state is DialogState.EndShowAnimation or DialogState.Displayed or DialogState.EndHideAnimation)
        {
            IsMoving = false;
        }
    }

    private void OnDialogChangedState(DialogChangedStateEvent changed)
    {
        if (changed.Self == this && m_callbacks.GetValueOrDefault(m_dialogState) is { } callback)
        {
            Tweens.After(CallbackDelay, callback).Id(m_callbackSequenceId);
        }
    }
}

/// <summary>Callbacks in a chain of calls.</summary>
public static class DialogBaseHelper
{
    public static T AddCallbackOnEvent<T>(this T dialog, DialogState state, Action? callback) where T : DialogBase
    {
        dialog.SetCallbackOnEvent(state, callback);
        return dialog;
    }

    public static T RemoveCallbackAnEvent<T>(this T dialog, DialogState state) where T : DialogBase
    {
        dialog.RemoveAllCallbackAnEvent(state);
        return dialog;
    }
}
