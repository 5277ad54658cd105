namespace TavinWendle.Journey;

/// <summary>Watches what one click does. The player means what lies there before it.</summary>
internal sealed class ClickWatch
{
    private readonly List<(Button Button, Action Hear)> m_heard = [];
    private readonly List<DialogBase> m_new = [];
    private readonly HashSet<Button> m_clicked = [];
    private SceneObject? m_meant;
    private DialogRebuild? m_bubble;
    private DialogRebuild? m_newBubble;

    /// <summary>Whoever has just heard the click has not refused it.</summary>
    public static bool WasTaken => RunningGame.Single<InputState>().LatestClick is not { IsInVain: true };

    public void Begin(Vector2 pixel)
    {
        m_meant = Pointing.At(pixel)?.Host;
        m_bubble = DialogRebuild.Open;
        EventDispatcher.Instance.AddListener<DialogChangedStateEvent>(OnDialogChangedState);
    }

    /// <summary>To be called after each frame of the click.</summary>
    public void Look()
    {
        if (Pointing.Record.Pressed.OrNone()?.GetComponent<Button>() is { } button && Counts(button) && !m_heard.Exists(one => one.Button == button))
        {
            string path = button.Host.Path;
            bool isMeant = m_meant is not null && (m_meant == button.Host || m_meant.OrNone()?.IsBelow(button.Host) == true);
            m_heard.Add((button, Hear));
            button.Clicked.Add(Hear);

            void Hear()
            {
                if (WasTaken && (!isMeant || !m_clicked.Add(button)))
                {
                    Mishaps.Add(Mishap.Press, $"{path} was pressed {(isMeant ? "twice" : $"instead of {m_meant?.OrNone()?.Path}")}");
                }
            }
        }
        if (m_newBubble is not null && DialogRebuild.Open != m_newBubble)
        {
            Mishaps.Add(Mishap.Unread, "a bubble on the map");
        }
        m_newBubble = DialogRebuild.Open is { } bubble && bubble != m_bubble ? bubble : null;
    }

    public void End()
    {
        EventDispatcher.Instance.RemoveListener<DialogChangedStateEvent>(OnDialogChangedState);
        m_heard.ForEach(static one => one.Button.Clicked.Remove(one.Hear));
        m_heard.Clear();
        m_new.Clear();
        m_clicked.Clear();
        m_newBubble = null;
    }

    /// <summary>The dark beside a window is no button to anybody, and what leaves by itself may be hurried as often as he likes.</summary>
    public static bool Counts(Button button) => button.Host.Parent?.Name != "ShadowDialog(Clone)" && button.Host.FindParent<PassingDialog>() is null;

    private void OnDialogChangedState(DialogChangedStateEvent changed)
    {
        DialogBase dialog = changed.Self;
        if (dialog.CurrentDialogState == DialogState.Began)
        {
            m_new.Add(dialog);
        }
        else if (dialog.CurrentDialogState is DialogState.StartHideAnimation or DialogState.StartHideAnimationWaiting && dialog is not (PassingDialog or DialogBuyInventory) && m_new.Remove(dialog))
        {
            Mishaps.Add(Mishap.Unread, dialog.GetType().Name);
        }
    }
}
