using System.Globalization;

namespace TavinWendle;

public enum DailyBonusItemMode
{
    /// <summary>A day to come.</summary>
    Normal = 0,

    /// <summary>Today.</summary>
    Active = 1,

    /// <summary>A day gone by.</summary>
    Claimed = 2,
}

/// <summary>The gift of one day.</summary>
public class DailyBonusItem : Component
{
    private const float ACTIVE_SCALE = 1.1f;
    private const string Source = "daily_reward";

    private Action? m_clickAction;

    [Doc("Which day it is.")]
    public Text? LblHeader { get; set; }

    [Doc("The gift.")]
    public Image? Icon { get; set; }

    [Doc("How many of it.")]
    public Text? LblMultiplier { get; set; }

    [Doc("Takes the gift.")]
    public Button? Button { get; set; }

    [Doc("Turns behind today's gift.")]
    public Image? Shine { get; set; }

    protected DialogDailyBonus Dialog { get; private set; } = null!;

    protected DailyBonusData Data { get; private set; } = new();

    protected DailyBonusItemMode Mode { get; private set; }

    public virtual void Init(DialogDailyBonus dialogDailyBonus, DailyBonusData data, DailyBonusItemMode mode, bool isLastDay)
    {
        Dialog = dialogDailyBonus;
        Data = data;
        Mode = mode;
        if (data.Rewards.Count > 1 && !isLastDay)
        {
            Log.Error("DailyBonusItem: Init: Only one reward for day is supported for all days except chest");
        }
        switch (mode)
        {
            case DailyBonusItemMode.Claimed:
                DecorationClaimed();
                break;
            case DailyBonusItemMode.Active:
                DecorationActive();
                break;
            default:
                DecorationNormal();
                break;
        }
    }

    public void SetOnClickAction(Action action) => m_clickAction = action;

    public virtual void OnClick() => m_clickAction?.Invoke();

    /// <summary>Books the gift. It is shown a moment later.</summary>
    public virtual void Pay()
    {
        Data.Rewards.ForEach(static reward => CurrencyHelper.AddReward(reward.Currency, reward.Amount, Source, isUseFallback: false));
        Social.SyncController.Instance.OnImportantEvent(true);
    }

    /// <summary>Shows what the player got.</summary>
    public virtual void ProvideReward()
    {
        Dialog.OnCloseDialog();
        ApplicationController.Instance?.PurchaseService?.UpdateGameInventory(Data.Rewards[0].Currency, Data.Rewards[0].Amount, static () => { });
    }

    protected virtual void DecorationClaimed() => LblHeader?.Value = Translate("dialog.daily.reward.item.header.claimed");

    protected virtual void DecorationNormal()
    {
        SetDayHeaderText();
        SetMultiplier();
        SetIcon();
    }

    protected virtual void DecorationActive()
    {
        SetDayHeaderText();
        SetMultiplier();
        SetIcon();
        Activate();
    }

    protected virtual void Activate()
    {
        // It is larger than its neighbours, so it lies above them.
        Host.Parent?.Index = int.MaxValue;
        Host.Scale = new Vector3(ACTIVE_SCALE);
        StartShineAnimation();
        StartBulbAnimation();
    }

    protected virtual void StartShineAnimation() => Shine?.Host.TurnBy(-360, 30).Ease(Ease.Linear).Loops(Tween.Endless);

    protected virtual void StartBulbAnimation()
    {
        const float Up = 0.2f;
        const float Down = 2 / 15f;
        if (Button?.Host is { } button)
        {
            Tweens.Sequence()
                .Delay(1)
                .Then(button.ScaleTo(1.1f, Up).Ease(Ease.OutBack)).Then(button.ScaleTo(1, Down).Ease(Ease.Linear))
                .Then(button.ScaleTo(1.11f, Up).Ease(Ease.OutBack)).Then(button.ScaleTo(1, Down).Ease(Ease.Linear))
                .Delay(2.5f)
                .Loops(Tween.Endless);
        }
    }

    protected virtual void SetDayHeaderText() =>
        LblHeader?.Value = string.Format(CultureInfo.InvariantCulture, Translate("dialog.daily.reward.item.header.day.mask"), Data.Day);

    protected virtual void SetIcon()
    {
        if (Icon is { } icon)
        {
            icon.Sprite = IconManager.Instance.GetSpriteById(Data.Icon);
            icon.Host.Scale = new Vector3(Data.IconScale);
        }
    }

    protected virtual void SetMultiplier() => LblMultiplier?.Value = $"x{Data.Rewards[0].Amount}";
}
