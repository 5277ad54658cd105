using Social;

namespace TavinWendle;

/// <summary>Asks whether to leave the game. A player with a cloud save leaves once his progress is there.</summary>
public sealed class DialogExit : DialogGeneric2
{
    [Required, Doc("The question.")]
    public Text Message { get; set; } = null!;

    public static DialogExit CreateAndShow()
    {
        DialogExit dialog = CreateCanvasAndCreateDialog("Dialogs/DialogExit").Find<DialogExit>()!;
        dialog.SetTitle(Translate("quit.dialog.title"));
        dialog.Message.Value = Translate("quit.dialog.message");
        return dialog;
    }

    protected override void OnStarted() => this
        .AddButton(new DialogButtonDef { Text = Translate("common.btn.cancel") })
        .AddButton(new DialogButtonDef { ButtonType = DialogButtonType.Blue }, static () => new Quitting().Begin());

    /// <summary>Outlives the dialog.</summary>
    private sealed class Quitting
    {
        private const float MostSeconds = 15;

        private readonly string m_watchdogId = UniqueAnimationId.Get();

        public void Begin()
        {
            if (!SocialUtils.IsLoggedInRave)
            {
                End();
                return;
            }
            SyncStatus before = SyncController.Instance.GetSyncStatus();
            EventDispatcher.Instance.AddListener<SyncStatusChangedEvent>(OnSyncStatusChanged);
            SyncController.Instance.OnGoToBackground();
            if (SyncController.Instance.GetSyncStatus() == before)
            {
                End();
                return;
            }
            DialogLoading.CreateAndShow();
            Tweens.After(MostSeconds, () =>
            {
                DialogLoading.Hide();
                End();
            }).Id(m_watchdogId);
        }

        private void OnSyncStatusChanged(SyncStatusChangedEvent changed)
        {
            if (changed.SyncStatus != SyncStatus.Loading)
            {
                End();
            }
        }

        private void End()
        {
            EventDispatcher.Instance.RemoveListener<SyncStatusChangedEvent>(OnSyncStatusChanged);
            Tweens.Kill(m_watchdogId);
            Device.Quit();
        }
    }
}
