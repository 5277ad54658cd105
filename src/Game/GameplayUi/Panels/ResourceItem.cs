/*
 * Shows the balance of one currency as a number and, where the currency has a limit, as a bar. At
 * its start it subscribes to events, loads the icon and reads the balance. UpdateValueLabel then
 * writes new values and keeps the exact number from which a later count sets out. UpdateAccordance
 * puts the number back to before a reward, and SetVisableState fades the counter in or out.
 */
namespace TavinWendle;

/// <summary>
/// Counts one currency. What is won flies here: the number first goes back to what was there before, then counts up as the
/// icons land.
/// </summary>
public partial class ResourceItem : Component
{
    private const int LargestFullNumber = 999999;

    private bool m_isBulbInProgress;

    [Doc("Fades when the counter is shown or hidden.")]
    public CanvasGroup? RootCanvasGroup { get; set; }

    [Doc("What it counts.")]
    public CurrencyType CurrentCurrencyType { get; set; }

    [Doc("The icon of the currency.")]
    public Image? Image { get; set; }

    [Doc("The number.")]
    public Text? TextMesh { get; set; }

    [Doc("Shows and hides the coins together with the shop drawer.")]
    public Animator? Animator { get; set; }

    [Doc("Shown when something flies to it, and hidden afterwards.")]
    public bool IsAutoShowHide { get; set; } = true;

    [Doc("Reward boxes and purchases may show it.")]
    public bool IsAutoShow { get; set; }

    [Doc("Belongs to the panel above the board.")]
    public bool IsMainPanel { get; set; } = true;

    [Doc("Goes back to the amount before a reward.")]
    public bool IsUseFallback { get; set; }

    [Doc("Stays away until something flies to it.")]
    public bool IsHideOnStart { get; set; }

    [Doc("Icons of its currency land here.")]
    public bool IsAutoRegisterToShopAnimationTarget { get; set; }

    [Doc("Shows the number against the most that is possible.")]
    public TargetUIObjectCommon? ValueProgressBar { get; set; }

    /// <summary>The number that it shows.</summary>
    protected int CachedCurrentValue { get; private set; }

    /// <summary>
    /// Up to 999999 the number is written in full; above that in thousands with at most one
    /// decimal, so 1000000 becomes "1000K".
    /// </summary>
    public static string GetStringResourceCount(int value) => value <= LargestFullNumber ? $"{value}" : $"{value / 1000f:#.#}K";

    public void SetupGraphics() =>
        Image?.GetComponent<ImageLoader>()?.TexturePath = CurrencyHelper.GetCurrencyTextureByType(CurrentCurrencyType, WantFromResourceTexture.Bonus);

    public void Refresh() => UpdateValueLabel(CurrencyHelper.GetResourceAmount(CurrentCurrencyType));

    public void UpdateValueLabel(int value)
    {
        // Kept exact, because the text may be shortened and cannot serve as the start of a count.
        CachedCurrentValue = value;
        TextMesh?.Value = GetStringResourceCount(value);
        if (Most is { } most)
        {
            ValueProgressBar?.Init(value, most);
        }
    }

    /// <summary>A reward was booked while its icons still fly.</summary>
    public virtual void UpdateAccordance(CurrencyType type, int fallBackAmount)
    {
        if (IsUseFallback && type == CurrentCurrencyType)
        {
            // A stored earlier amount is preferred. Without one the reward is subtracted: a
            // balance of 500 after a reward of 50 shows 450.
            UpdateValueLabel(CurrencyHelper.IsStorePreviousResourceAmount(type)
                ? CurrencyHelper.GetPreviousResourceAmount(type)
                : CurrencyHelper.GetResourceAmount(type) - fallBackAmount);
        }
    }

    /// <summary>With the automatic change it goes back by itself after a while.</summary>
    public virtual void SetVisableState(
        bool state, bool isAnimate, float duration, float delayBeforeAnimate, bool isAutoChangeState, float delayBeforeChangeState)
    {
        // Without animation, or without a group to fade, the state changes at once. The delays,
        // the duration and the automatic change back are then ignored.
        if (!isAnimate || RootCanvasGroup is not { } group)
        {
            Host.Active = state;
            return;
        }
        if (Host.Active == state)
        {
            return;
        }
        // The object must be active for the fade to be seen, even when it is being hidden. It is
        // switched off only when the fade has ended.
        Host.Active = true;
        group.Alpha = state ? 0 : 1;
        // A fade that still runs on the group is stopped first, or both would pull at the same
        // opacity.
        Tweens.Kill(group);
        Sequence fade = Tweens.Sequence(group)
            .Delay(delayBeforeAnimate)
            .Then(group.FadeTo(state ? 1 : 0, duration))
            .Then(() => this.OrNone()?.Host.Active = state);
        if (isAutoChangeState)
        {
            // The call back passes false for the automatic change, so the counter returns once and
            // does not swing to and fro. The check before it covers a counter destroyed during the
            // wait.
            fade.Delay(delayBeforeChangeState).Then(() => this.OrNone()?.SetVisableState(!state, isAnimate, duration, 0, false, 0));
        }
    }

    protected override void OnStarted()
    {
        Subscribe();
        SetupGraphics();
        Refresh();
        // Comes after Refresh, so the counter already holds its number when it is shown later.
        if (IsHideOnStart)
        {
            Host.Active = false;
        }
        if (IsAutoRegisterToShopAnimationTarget)
        {
            ShopAnimationTarget.Instance?.Register(new ResourceAnimationTarget { Key = CurrentCurrencyType, Target = Host }, true);
        }
    }

    /// <summary>
    /// The limit is found by clamping the largest int: a limit of 5 gives 5, while an unchanged
    /// value means there is none. Null, also without a bar, tells callers to leave the bar alone.
    /// </summary>
    private int? Most => ValueProgressBar is not null && CurrencyHelper.TryClampValue(CurrentCurrencyType, int.MaxValue) is var most and < int.MaxValue ? most : null;

    private void OnBagBulb(BagBulbEvent e)
    {
        // A pulse that arrives while one runs is dropped, so the scales do not overlap. The flag
        // falls when the sequence ends, after 0.1 seconds of growing and 0.2 of shrinking.
        if (e.type != CurrentCurrencyType || m_isBulbInProgress)
        {
            return;
        }
        m_isBulbInProgress = true;
        Tweens.Sequence().Then(Host.ScaleTo(1.3f, 0.1f)).Then(Host.ScaleTo(1, 0.2f)).OnEnd(() => m_isBulbInProgress = false);
    }
}
