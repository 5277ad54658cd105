/*
 * Base of the offer buttons beside the board. Subclasses choose the boosters, draw their icons and
 * open the dialog, while this class animates the button and its countdown label. Showing and
 * hiding share one tween owner, so each cancels the other; the label's pulse runs under its own
 * id.
 */
namespace TavinWendle;

/// <summary>The button beside the board that an offer shows itself by.</summary>
public abstract class UpSellViewBase : Component
{
    private const float SecondsBeforeShown = 2;
    private const float SecondsToHide = 0.8f;

    /// <summary>
    /// A separate id lets the pulse of the label run without being cut off by the tweens of the
    /// whole button.
    /// </summary>
    private readonly string SCALE_ID = UniqueAnimationId.Get();

    [Required, Doc("The whole button.")] public Button Button { get; set; } = null!;
    [Required, Doc("Counts down.")] public BaseTimerViewController Timer { get; set; } = null!;
    [Doc("Shines while the button pops in.")] public ParticleSystem? FlashFx { get; set; }

    /// <summary>The boosters that are offered in this level.</summary>
    public abstract List<CurrencyType> GetUpSellCurrencyTypes();

    public abstract void SetIcons(IReadOnlyList<CurrencyType> boosters);

    /// <summary>Opens what the offer is about.</summary>
    public abstract void ShowUpSell(string uid);

    public virtual void SetActive(bool value) => Button.Host.Active = value;

    /// <summary>
    /// Hides the button at once, waits two seconds, then lets it grow from nothing. onShown runs
    /// when the button is switched on, before it has grown.
    /// </summary>
    public void OnUpdateVisibility(bool visible, Action onShown)
    {
        SetActive(false);
        Button.Host.Scale = Vector3.Zero;
        Tweens.Kill(this);
        Tweens.Sequence(this).Delay(SecondsBeforeShown).Then(() =>
        {
            FlashFx?.Play();
            SetActive(visible);
            onShown();
        }).Then(Button.Host.ScaleTo(1, SecondsToShow).Ease(Ease.OutBack));
    }

    /// <summary>
    /// Stops the pulse and any pending entrance first. The button stays active until it has shrunk,
    /// and onHidden runs last.
    /// </summary>
    public void OnTimerFinished(Action onHidden)
    {
        Tweens.Kill(SCALE_ID);
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(Button.Host.ScaleTo(0, SecondsToHide).Ease(Ease.InBack)).OnEnd(() =>
        {
            FlashFx?.Stop();
            SetActive(false);
            onHidden();
        });
    }

    /// <summary>
    /// Takes 0.15 + 0.1 = 0.25 seconds, so a pulse is over before the next second ticks.
    /// </summary>
    public void BulbTimerLabel() => Tweens.Sequence(SCALE_ID)
        .Then(Timer.TimerLabel.Host.ScaleTo(1.25f, 0.15f).Ease(Ease.OutBack))
        .Then(Timer.TimerLabel.Host.ScaleTo(1, 0.1f));

    protected abstract float SecondsToShow { get; }

    /// <summary>
    /// Apart from VazaJohn, which has a fixed icon, a booster needs a first pack in GameData, or
    /// this throws.
    /// </summary>
    protected static void ShowIcon(ImageLoader icon, CurrencyType booster) =>
        icon.TexturePath = booster == CurrencyType.VazaJohn ? "Gameboard/Bonuses/iconJohn_gs" : GameData.Instanse.GetFirstPack(booster)!.Icon;

    protected static bool IsLacking(CurrencyType booster) => CurrencyHelper.GetResourceAmount(booster) < 1;
}
