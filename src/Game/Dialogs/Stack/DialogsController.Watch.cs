namespace TavinWendle;

// Nobody stands before a dark scene: a dialog that fails on its way in or out is let go, and what waits for it goes on.
public sealed partial class DialogsController
{
    private const float SecondsBetweenLooks = 1;

    /// <summary>The longest move, that of a reward which flies to its counter, takes half of it.</summary>
    private const double LongestMove = 12;

    private readonly Tween m_watch;
    private bool m_wasDarkWithoutDialog;

    private static void Move(DialogBase dialog, Action begin)
    {
        try
        {
            begin();
        }
        catch (Exception error)
        {
            LetGo(dialog, $"fails: {error}");
        }
    }

    /// <summary>Whoever waits for the end of the dialog hears of it.</summary>
    private static void LetGo(DialogBase dialog, string why)
    {
        Log.Error($"{dialog.GetType().Name} {why}", $"{dialog.CurrentDialogState}");
        dialog.CurrentDialogState = DialogState.EndHideAnimation;
    }

    /// <summary>The present frame doesn't count, however long it is: whoever moves may yet arrive in it.</summary>
    private void LookAfterAll()
    {
        DropDestroyed();
        if (m_dialogStack.Find(static one => one.IsMoving) is not { } moving)
        {
            UpdateDialogsState();
        }
        else if (Clock.Time - Clock.Step - moving.MovesSince > LongestMove)
        {
            LetGo(moving, "never arrives");
        }
        bool isDark = m_dialogStack.Count == 0 && m_shadow is { Exists: true, IsFading: false };
        if (isDark && m_wasDarkWithoutDialog)
        {
            Log.Error("the scene is dark, and no dialog is open");
            m_shadow.Drop();
        }
        m_wasDarkWithoutDialog = isDark;
    }
}
