namespace TavinWendle;

/// <summary>The button of the offer: two boosters and the time that is left.</summary>
public class UpSellViewInapp : Component
{
    private const int BoostersOfOffer = 2;
    private const float SecondsBeforeShown = 2;
    private const float SecondsToShow = 0.8f;

    private static readonly CurrencyType[] s_boosters = [CurrencyType.VazaCrystal, CurrencyType.VazaJohn, CurrencyType.VazaSaw, CurrencyType.BoosterClonePiece];

    private bool m_isOver;

    [Required, Doc("The whole button.")]
    public Button Button { get; set; } = null!;

    [Required, Doc("The time that is left.")]
    public Text TimerLabel { get; set; } = null!;

    [Doc("The boosters.")]
    public List<ImageLoader> Icons { get; set; } = [];

    /// <summary>First what the player lacks, then what he could have more of.</summary>
    public static List<CurrencyType> GetUpSellCurrencyTypes() =>
        [.. s_boosters.Where(IsUnlocked).OrderBy(static booster => IsLacking(booster) ? 0 : 1).Take(BoostersOfOffer)];

    public static bool IsAnyNeeded() => s_boosters.Any(static booster => IsLacking(booster) && IsUnlocked(booster));

    public void SetActive(bool value) => Button.Host.Active = value && !m_isOver;

    public void SetIcons(IReadOnlyList<CurrencyType> boosters)
    {
        if (Icons.Count != boosters.Count)
        {
            return;
        }
        for (int i = 0; i < boosters.Count; i++)
        {
            Icons[i].TexturePath = CurrencyHelper.GetCurrencyTextureByType(boosters[i], WantFromResourceTexture.Bonus);
        }
    }

    public void Appear()
    {
        Button.Host.Scale = Vector3.Zero;
        Tweens.Sequence(this).Delay(SecondsBeforeShown).Then(() => this.OrNone()?.SetActive(true)).Then(Button.Host.ScaleTo(1, SecondsToShow).Ease(Ease.OutBack));
    }

    public void OnTimerFinished()
    {
        m_isOver = true;
        Tweens.Kill(this);
        Button.Host.ScaleTo(0, SecondsToShow).Ease(Ease.InBack).OnEnd(() => this.OrNone()?.SetActive(false));
    }

    public void BulbTimerLabel() => Tweens.Sequence()
        .Then(TimerLabel.Host.ScaleTo(1.25f, 0.15f).Ease(Ease.OutBack))
        .Then(TimerLabel.Host.ScaleTo(1, 0.1f));

    private static bool IsLacking(CurrencyType booster) => CurrencyHelper.GetResourceAmount(booster) < 1;

    // The mirror comes late; the others are sold from the first level on.
    private static bool IsUnlocked(CurrencyType booster) =>
        booster != CurrencyType.BoosterClonePiece || BoostersUtils.IsBoosterUnlockedAtLevel(booster);
}
