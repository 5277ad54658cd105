using Config;

namespace TavinWendle;

/// <summary>Seven gifts side by side: those of past days, today's, and those to come. The last one is a chest.</summary>
public sealed class DialogDailyBonus : DialogGeneric2
{
    private const string Folder = "Dialogs/DialogDailyBonus/";
    private const float SecondsToFade = 1;
    private const float SecondsToPay = 0.1f;

    private DailyBonusController m_dailyBonusController = null!;
    private DailyBonusItem? m_activeItem;
    private bool m_isClaimed;

    [Required, Doc("Places of the first six days.")]
    public List<SceneObject> ItemsHost { get; set; } = [];

    [Required, Doc("The chest.")]
    public DailyBonusLastItem LastDayItem { get; set; } = null!;

    [Required, Doc("Fades the whole dialog.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    [Required, Doc("The words above the gifts.")]
    public Text Message { get; set; } = null!;

    /// <summary>1 to 7.</summary>
    public int CurrentDay { get; private set; }

    /// <summary>The row began anew while the dialog lay open, and all gifts of the new one are still to come.</summary>
    private bool IsRowOver => m_dailyBonusController.GetStateOfDay(CurrentDay) == DailyBonusState.None;

    public static DialogDailyBonus CreateAndShow(int currentDay, DailyBonusController dailyBonusController)
    {
        DialogDailyBonus dialog = CreateCanvasAndCreateDialog(Folder + nameof(DialogDailyBonus)).Find<DialogDailyBonus>()!;
        dialog.IgnoreBackKey = true;
        dialog.CurrentDay = currentDay;
        dialog.m_dailyBonusController = dailyBonusController;
        dialog.SetTitle(Translate("dialog.daily.reward.title"));
        dialog.Message.Value = Translate("dialog.daily.reward.message");
        dialog.BuildItems();
        TimeController.Instance.GetServerUtcNow(static (_, _) => { });
        return dialog;
    }

    /// <summary>The gift is the player's once the server has told the time.</summary>
    public void OnClaim()
    {
        if (m_isClaimed)
        {
            return;
        }
        if (TimeController.Instance.IsServerTimeExpired)
        {
            DialogLoading.CreateAndShow();
        }
        TimeController.Instance.GetServerUtcNow((isOk, _) =>
        {
            DialogLoading.Hide();
            if (isOk && !m_isClaimed)
            {
                m_isClaimed = true;
                Claim();
            }
            else if (!isOk)
            {
                AskAgain();
            }
        });
    }

    /// <summary>The gift comes again once there is a connection.</summary>
    public void OnDiscard()
    {
        UserManager.Instance.SetValue(UMFields.DAILY_BONUS_SKIPPED_BY_NO_CONNECTION, true);
        OnCloseWithoutClaim();
        OnCloseDialog();
    }

    public void OnCloseWithoutClaim()
    {
        if (!IsRowOver)
        {
            m_dailyBonusController.SetStateOfDay(CurrentDay, DailyBonusState.Showed);
        }
    }

    public override void OnButtonClose()
    {
        GameSoundManager.PlayButtonClickEffect();
        OnCloseDialog();
        ActionAfterClosedDialogOnButton();
        if (!m_isClaimed)
        {
            OnCloseWithoutClaim();
        }
    }

    public void FadeOut() => CanvasGroup.FadeTo(0, SecondsToFade);

    private void BuildItems()
    {
        for (int day = 1; day < DailyBonusController.SEQUENS_LENGTH; day++)
        {
            DailyBonusItemMode mode = day == CurrentDay ? DailyBonusItemMode.Active : day < CurrentDay ? DailyBonusItemMode.Claimed : DailyBonusItemMode.Normal;
            bool isLastDay = day == DailyBonusController.SEQUENS_LENGTH - 1;
            DailyBonusItem item = isLastDay
                ? LastDayItem
                : ResourcesManager.Instance.Load<SceneObject>($"{Folder}Item{mode}")!.Copy(ItemsHost[day - 1]).GetComponent<DailyBonusItem>()!;
            item.Init(this, GameData.Instanse.DailyBonusDatas[day - 1], mode, isLastDay);
            if (mode == DailyBonusItemMode.Active)
            {
                m_activeItem = item;
                item.SetOnClickAction(OnClaim);
            }
        }
        // Today's gift shines, but not over the words.
        Message.Host.Index = int.MaxValue;
    }

    private void Claim()
    {
        if (IsRowOver)
        {
            m_dailyBonusController.ForgetRowBefore();
        }
        else
        {
            BookDay();
        }
        m_activeItem!.Pay();
        UserManager.ForceSave();
        IDisposable held = this.HoldInput();
        Later(SecondsToPay, () =>
        {
            m_activeItem.ProvideReward();
            held.Dispose();
            RateAppService.Current?.InitStep(RateAppManager.Step.Second, forse: false);
        });
    }

    private void BookDay()
    {
        for (int day = CurrentDay; day > 0; day--)
        {
            m_dailyBonusController.SetStateOfDay(day, DailyBonusState.Claimed);
        }
        if (CurrentDay + 1 == DailyBonusController.SEQUENS_LENGTH)
        {
            m_dailyBonusController.ResetSequenceToStart();
        }
    }

    private void AskAgain()
    {
        DialogMessageBox.CreateAndShow()
            .SetMessage(Translate("dialog.daily.reward.error.cant.sync.time.message"))
            .AddTitle(Translate("dialog.daily.reward.error.cant.sync.time.title"))
            .AddButton(new DialogButtonDef { Text = Translate("dialog.daily.reward.error.cant.sync.time.retry.btn") }, OnClaim)
            .AddButton(new DialogButtonDef { Text = Translate("dialog.daily.reward.error.cant.sync.time.discard.btn"), ButtonType = DialogButtonType.Blue }, OnDiscard);
    }
}
