namespace TavinWendle;

/// <summary>
/// The open dialogs of the scene, lowest first. One at a time slides in or out while the others wait; the scene below
/// the top one is dimmed.
/// </summary>
public sealed partial class DialogsController
{
    private readonly List<DialogBase> m_dialogStack = [];

    public DialogsController()
    {
        EventDispatcher.Instance.AddListener<DialogChangedStateEvent>(OnDialogChangedState);
        EventDispatcher.Instance.AddListener<SceneChangedEvent>(OnSceneChanged);
        m_watch = Tweens.Sequence().Delay(SecondsBetweenLooks).Then(LookAfterAll).Loops(Tween.Endless);
    }

    public static DialogsController Instance => RunningGame.Single<DialogsController>();

    private bool IsAnyMoving => m_dialogStack.Exists(static one => one.IsMoving);

    public void UnSubscribeEvents()
    {
        EventDispatcher.Instance.RemoveListener<DialogChangedStateEvent>(OnDialogChangedState);
        EventDispatcher.Instance.RemoveListener<SceneChangedEvent>(OnSceneChanged);
        m_watch.Kill();
    }

    public void AddDialogToStack(DialogGeneric2 dialog)
    {
        m_dialogStack.Insert(dialog.LetsOthersGoFirst ? 0 : m_dialogStack.Count, dialog);
        UpdateDialogsState();
    }

    /// <summary>Hides the dialog at once, or as soon as no other one moves.</summary>
    public void CloseDialog<T>(T dialog) where T : DialogBase
    {
        if (!m_dialogStack.Contains(dialog))
        {
            return;
        }
        if (!IsAnyMoving && dialog.CurrentDialogState == DialogState.Displayed)
        {
            Move(dialog, dialog.StartHideAnimation);
        }
        else
        {
            dialog.CurrentDialogState = DialogState.StartHideAnimationWaiting;
        }
    }

    /// <summary>Those that wait or leave count too.</summary>
    public int GetCountDialogs() => m_dialogStack.Count;

    public DialogBase? GetLastDialog() => m_dialogStack.LastOrDefault();

    /// <summary>The lowest dialog of exactly this class.</summary>
    public DialogBase? GetFirstDialogOfType(Type type) => m_dialogStack.Find(one => one.GetType() == type);

    public DialogBase? GetDialog(Type type) => GetFirstDialogOfType(type);

    public List<T> GetDialogs<T>() where T : DialogBase => [.. m_dialogStack.OfType<T>()];

    public void MoveDialogToForeground(DialogBase dialog)
    {
        int index = m_dialogStack.IndexOf(dialog);
        if (index < 0 || index == m_dialogStack.Count - 1)
        {
            return;
        }
        m_dialogStack.RemoveAt(index);
        m_dialogStack.Add(dialog);
        // One that waited below may yet show with the same order; the tree then decides.
        dialog.Host.Parent?.Index = int.MaxValue;
        PlaceShadow("CreateShadow");
        dialog.UpdateOrderInCanvas(m_dialogStack.Count);
    }

    /// <summary>It goes away, and what the player taps from now on is meant for what lies below it.</summary>
    internal void PassTapsOn(DialogBase leaving)
    {
        if (GetLastDialog() == leaving)
        {
            Camera.Main.Perform(TapWhileWindowsMove.KeepWhileLeaving(leaving, m_dialogStack.ElementAtOrDefault(m_dialogStack.Count - 2)));
        }
    }

    /// <summary>The new scene has stood for a moment, and what has opened there already stays.</summary>
    private void OnSceneChanged(SceneChangedEvent changed) => m_dialogStack.RemoveAll(one => !one.Exists() || one.OpenedIn != $"{changed.Scene}");

    private void OnDialogChangedState(DialogChangedStateEvent changed)
    {
        DialogBase dialog = changed.Self;
        if (!dialog.Exists())
        {
            // Its scene is gone, and with it everything that could be done about it.
            return;
        }
        DropDestroyed();
        DialogState state = dialog.CurrentDialogState;
        if (state is DialogState.StartShowAnimation or DialogState.EndHideAnimation && !m_dialogStack.Contains(dialog))
        {
            Log.Check(false, "DialogController::OnDialogChangedStateEvent() - m_dialogStack.BinarySearch(e.Self) - dialog = null");
            return;
        }
        switch (state)
        {
            case DialogState.Began:
                return;
            case DialogState.StartShowAnimation:
                Number(dialog, m_dialogStack.Count);
                break;
            case DialogState.EndShowAnimation:
                UpdateDialogsState();
                break;
            case DialogState.StartHideAnimation when dialog is not DialogLoading:
                PassTapsOn(dialog);
                break;
            case DialogState.EndHideAnimation:
                m_dialogStack.Remove(dialog);
                dialog.DestroyCurrentDialog();
                for (int i = 0; i < m_dialogStack.Count; i++)
                {
                    Number(m_dialogStack[i], i + 1);
                }
                UpdateDialogsState();
                break;
        }
        UpdateShadow(state);
    }

    private static void Number(DialogBase dialog, int number)
    {
        dialog.Host.Name = $"dialog_{number}";
        dialog.UpdateOrderInCanvas(number);
    }

    /// <summary>Lets the lowest dialog that waits have its turn. Each state that is set calls back into the stack.</summary>
    internal void UpdateDialogsState()
    {
        DropDestroyed();
        bool isAllowed = !IsAnyMoving;
        if (FindWaiting() is not { } next)
        {
            return;
        }
        bool leaves = next.CurrentDialogState == DialogState.StartHideAnimationWaiting;
        if (!isAllowed)
        {
            next.CurrentDialogState = leaves ? DialogState.StartHideAnimationWaiting : DialogState.BeganWaiting;
        }
        else
        {
            Move(next, leaves ? next.StartHideAnimation : next.StartShowAnimation);
        }
    }

    /// <summary>A search with a closure would make garbage in every second of play.</summary>
    private DialogBase? FindWaiting()
    {
        foreach (DialogBase one in m_dialogStack)
        {
            bool isWaiting = one.CurrentDialogState switch
            {
                DialogState.Began or DialogState.BeganWaiting => !one.LetsOthersGoFirst || (m_dialogStack.Count == 1 && !SceneTransition.IsUp),
                DialogState.StartHideAnimationWaiting => true,
                _ => false,
            };
            if (isWaiting && !one.IsMoving)
            {
                return one;
            }
        }
        return null;
    }

    private void DropDestroyed() => m_dialogStack.RemoveAll(static one => !one.Exists());
}
