/*
 * Waits for dialogs and answers them as steps of a scenario. The waits hand a condition to
 * CompleteWhen, which looks every tenth of a second with no time limit, so a dialog that never
 * comes holds the scenario up. The steps that close or answer poll first where the dialog may not
 * be ready, then act, and only then complete.
 */
using TavinWendle;

namespace Automator;

/// <summary>The dialog of exactly this class stands on the screen.</summary>
public sealed class BotActionWaitForDialogDisplayed(Type type) : BotAction
{
    public override void Execute() =>
        CompleteWhen(() => DialogsController.Instance.GetFirstDialogOfType(type) is { CurrentDialogState: DialogState.Displayed });
}

/// <summary>No dialog of exactly this class is open, or another one than before.</summary>
public sealed class BotActionWaitForDialogClosed(Type type) : BotAction
{
    private DialogBase? m_seen;

    public override void Execute() => CompleteWhen(() =>
    {
        DialogBase? dialog = DialogsController.Instance.GetFirstDialogOfType(type).OrNone();
        // The first look has nothing to compare with, so it passes only if no dialog is open.
        // Later looks also pass when dialog B stands where the look before saw A.
        bool isGone = dialog is null || (m_seen is not null && m_seen != dialog);
        m_seen = dialog;
        return isGone;
    });
}

public sealed class BotActionWaitForDialogShareImage : BotAction
{
    public override void Execute() =>
        CompleteWhen(static () => DialogsController.Instance.GetFirstDialogOfType(typeof(DialogShare)) is DialogShare { ImageRequestCompleted: true });
}

/// <summary>Whoever speaks is heard out first.</summary>
public sealed class BotActionCloseCurrentDialog : BotAction
{
    public override void Execute()
    {
        if (DialogsController.Instance.GetLastDialog() is TextBober speech)
        {
            Poll(() => speech.AllowClose, Close);
        }
        else
        {
            Close();
        }
    }

    private void Close()
    {
        DialogsController.Instance.CloseLastDialog();
        Complete();
    }
}

/// <summary>Answers the one bubble on the map. None is answered twice.</summary>
public sealed class BotActionCloseDialogRebuild(DialogResult dialogResult) : BotAction
{
    private static HashSet<string> Answered => RunningGame.Single<AnsweredBubbles>().Ids;

    public override void Execute()
    {
        TouchCameraControl? camera = MapController.Instance.OrNone()?.TouchCameraControl;
        // The bubble is looked up again for the answer, as the poll hands over no result. Two
        // bubbles at once match nothing, and the poll goes on.
        Poll(() => !(camera.Exists() && camera.IsAutoFocus) && FindBubble() is not null, () => Answer(FindBubble()!));
    }

    private static DialogRebuild? FindBubble() =>
        Scene.FindAll<DialogRebuild>() is [{ IsShowAnimationCompleted: true, IsClosed: false } bubble] && !Answered.Contains(bubble.DialogId) ? bubble : null;

    private void Answer(DialogRebuild bubble)
    {
        Bot.Instance.CaptureScreenshot(bubble.Def.Mode == DialogRebuildMode.Claim ? "BubbleClaim" : "BubbleDialog");
        // Noted before the answer, so a later action that still finds this bubble in the scene
        // passes over it.
        Answered.Add(bubble.DialogId);
        if (dialogResult == DialogResult.Cancel)
        {
            bubble.OnClose(DialogResult.Cancel, isFromButton: false);
        }
        else
        {
            bubble.Answer();
        }
        CompleteWhen(static () => true);
    }

    private sealed class AnsweredBubbles
    {
        public HashSet<string> Ids { get; } = [];
    }
}
