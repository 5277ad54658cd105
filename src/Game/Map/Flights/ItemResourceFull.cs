namespace TavinWendle;

/// <summary>One row of such a bubble: the icon, how many there are, and how many are wanted.</summary>
public sealed class ItemResourceFull : Component
{
    private const string PrefabPath = "Map/BubbleBonusMapObjects/PrefabResourceItemFull";
    private const float StepsOfCount = 100;

    private static readonly Color s_short = Color.Bytes(244, 0, 0);
    private static readonly Color s_enough = Color.Bytes(88, 49, 10);

    [Required, Doc("Shows what is wanted.")]
    public ImageLoader ImageLoader { get; set; } = null!;

    [Required, Doc("How many there are.")]
    public Text Held { get; set; } = null!;

    [Required, Doc("How many are wanted.")]
    public Text Wanted { get; set; } = null!;

    [Required, Doc("What it is for. Around it stands something that is off until there is such a thing.")]
    public ImageLoader ImageTarget { get; set; } = null!;

    public CurrencyType CurrentType { get; private set; }

    public int AmountMax { get; private set; }

    public int Amount => CurrencyHelper.GetResourceAmount(CurrentType);

    public static ItemResourceFull Create(SceneObject parent, Price price)
    {
        ItemResourceFull row = ResourcesManager.Instance.Load<SceneObject>(PrefabPath)!.Copy(parent).GetComponent<ItemResourceFull>()!;
        row.CurrentType = price.Currency;
        row.AmountMax = price.Amount;
        row.UpdateData();
        return row;
    }

    public void UpdateData()
    {
        ImageLoader.TexturePath = CurrencyHelper.GetCurrencyTextureByType(CurrentType, WantFromResourceTexture.Bonus);
        UpdateTextData(Amount, AmountMax);
    }

    public void UpdateTextData(int current, int max)
    {
        Held.Value = $"{current}";
        Wanted.Value = $"/{max}";
        UpdateColorText(current, max);
    }

    public void UpdateColorText(int current, int max) => (Held.Color, Wanted.Color) = (current < max ? s_short : s_enough, s_enough);

    public void AddTarget(Price target)
    {
        if (target.Currency != CurrencyType.Unknown)
        {
            ImageTarget.Host.Parent!.Active = true;
            ImageTarget.TexturePath = CurrencyHelper.GetCurrencyTextureByType(target.Currency, WantFromResourceTexture.Bonus);
        }
    }

    /// <summary>Counts up to what is there now, beginning when the first icon lands.</summary>
    public void UpdateTextDataWithAnimation(int rewardValue, float startDelay)
    {
        int held = Amount;
        int shown = held - rewardValue;
        UpdateTextData(shown, AmountMax);
        int step = Math.Max(1, (int)MathF.Ceiling(held / StepsOfCount));
        float pause = rewardValue > 0 && held > 0 ? (shown != 0 ? shown : 1) * step / ((float)held * held) : 0;
        Perform(CountUp(shown, step, pause, startDelay));
    }

    private IEnumerable<Wait> CountUp(int shown, int step, float pause, float startDelay)
    {
        yield return Wait.Seconds(startDelay);
        while (shown >= 0)
        {
            shown += step;
            if (shown >= Amount)
            {
                UpdateTextData(Amount, AmountMax);
                yield break;
            }
            UpdateTextData(shown, AmountMax);
            yield return Wait.Seconds(pause);
        }
    }
}
