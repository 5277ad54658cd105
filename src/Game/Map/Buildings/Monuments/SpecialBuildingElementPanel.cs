/*
 * Shows the price board of a monument and counts newly won currency up to the full amount. The
 * level, price and amount properties must be set before UpdatePanel, which draws what has already
 * landed and starts CountUp for the rest. Landed, the amount without what still flies, decides on
 * the hammer's picture and on whether the next part can be paid. When the count ends, an event
 * tells SpecialBuildingUI if it can.
 */
namespace TavinWendle;

public enum BuildingPanelState
{
    None = 0,
    LacksResource = 1,
    EnoughResource = 2,
}

/// <summary>
/// The builders' board in front of a monument: how many parts stand, what the next one costs, and a hammer. What flies in
/// is counted up.
/// </summary>
public sealed class SpecialBuildingElementPanel : Component
{
    private const string Template = "Map/Buildings/SpecialBuilding/BuildingElementPanel";
    /// <summary>
    /// ValueRewardResource takes this value once a count has ended. Landed cuts it to 0, so the
    /// marker is not mistaken for an amount.
    /// </summary>
    private const int NothingFlies = -1;

    private static readonly Color s_red = Color.Bytes(244, 0, 0);
    private static readonly Color s_brown = Color.Bytes(88, 49, 10);

    private readonly string ANIMATION_ID_BULB = UniqueAnimationId.Get();
    private readonly string m_counting = UniqueAnimationId.Get();

    [Required, Doc("The icon of what the parts cost. What is won lands here.")]
    public ImageLoader LoaderImageResource { get; set; } = null!;

    [Required, Doc("What the player has.")]
    public Text TextCurrentValue { get; set; } = null!;

    [Required, Doc("What the next part costs.")]
    public Text TextMaxValue { get; set; } = null!;

    [Required, Doc("How many parts stand.")]
    public Text TextLevel { get; set; } = null!;

    [Required, Doc("The hammer's picture.")]
    public ButtonLoader ButtonLoader { get; set; } = null!;

    [Required, Doc("The hammer.")]
    public Button Button { get; set; } = null!;

    public SpecialBuildingType BuildingType { get; set; }

    public CurrencyType ResourceType { get; set; }

    /// <summary>What the player has, together with what still flies in.</summary>
    public int CurrentValueResource { get; set; }

    public int ValueRewardResource { get; set; }

    /// <summary>The price; -1 when all stands.</summary>
    public int MaxValueResource { get; set; }

    public int CurrentBuildingLevel { get; set; }

    public int MaxBuildingLevel { get; set; }

    public Rect Box => Rect.Around(Host.Position.AsVector2(), new Vector2(228, 104));

    /// <summary>The next part can be paid.</summary>
    public bool IsReady => CurrentBuildingLevel <= MaxBuildingLevel && Button.Host.Active && Landed >= MaxValueResource;

    /// <summary>
    /// What has really arrived: with 30 in all and 12 still flying it is 18. Once nothing flies,
    /// the marker -1 counts as 0 and it is 30.
    /// </summary>
    private int Landed => CurrentValueResource - Math.Max(0, ValueRewardResource);

    public static SpecialBuildingElementPanel Create() => ResourcesManager.Instance.Load<SceneObject>(Template)!.Copy().GetComponent<SpecialBuildingElementPanel>()!;

    /// <summary>
    /// The price of -1, when all stands, gives EnoughResource too, so a caller must look at the
    /// level as well.
    /// </summary>
    public BuildingPanelState PossibleBuildingNextElement() => Landed < MaxValueResource ? BuildingPanelState.LacksResource : BuildingPanelState.EnoughResource;

    public SceneObject GetGameObjectImage()
    {
        Log.Check(LoaderImageResource is not null, "SpecialBuildingElementPanel::GetGameObjectImage() - m_loaderImageResource = null");
        return LoaderImageResource!.Host;
    }

    /// <summary>Draws it anew. What still flies in is counted up once it arrives.</summary>
    public void UpdatePanel(float startDelay)
    {
        LoaderImageResource.TexturePath = CurrencyHelper.GetCurrencyTextureByType(ResourceType, WantFromResourceTexture.Bonus);
        UpdateTextData(Landed, MaxValueResource);
        UpdateButtonState();
        TextLevel.Value = $"{CurrentBuildingLevel}/{MaxBuildingLevel}";
        // An older count is stopped first, or two of them would write to the same text.
        Tweens.Kill(m_counting);
        Perform(CountUp(Landed, startDelay), m_counting);
    }

    public void UpdateTextData(int current, int max)
    {
        TextCurrentValue.Value = ResourceItem.GetStringResourceCount(current);
        TextMaxValue.Value = $"/{max}";
        UpdateColorText(current, max);
    }

    public void UpdateColorText(int current, int max)
    {
        TextCurrentValue.Color = current < max ? s_red : s_brown;
        TextMaxValue.Color = s_brown;
    }

    public void UpdateButtonState()
    {
        bool isEnough = Landed >= MaxValueResource;
        string picture = isEnough ? "btnRebuildCastle2" : "btnRebuildCastle1";
        if (ButtonLoader.SourceImage != picture)
        {
            ButtonLoader.SourceImage = picture;
            ButtonLoader.Refresh();
        }
        BulbAnimationButton(isEnough);
    }

    public void BulbAnimationButton(bool start)
    {
        const float Shrunk = 0.95f;
        const float Grown = 1.1f;
        Tweens.Kill(ANIMATION_ID_BULB);
        // The stopped movement may leave the hammer at a size between 0.95 and 1.1, so it goes
        // back to 1 before a new one starts, and stays there if the amount is too small.
        Button.Host.Scale = Vector3.One;
        if (start)
        {
            Tweens.Sequence(ANIMATION_ID_BULB)
                .Then(Button.Host.ScaleTo(Shrunk, 1).Ease(Ease.InOutCubic))
                .Then(Button.Host.ScaleTo(Grown, 0.4f).Ease(Ease.InOutCubic))
                .Loops(Tween.Endless);
        }
    }

    /// <summary>Tells that the next part can be paid.</summary>
    public void SendEventBuildingNextElement()
    {
        if (IsReady)
        {
            EventDispatcher.Instance.Raise(new SpeacialBuildingUIEvent { BuildingTypeLevelUp = BuildingType });
        }
    }

    protected override void OnCreated() => Host.Add<WholeInView>().Box = () => Box;

    /// <summary>Large amounts are counted in larger steps.</summary>
    private IEnumerable<Wait> CountUp(int shown, float startDelay)
    {
        if (startDelay > 0)
        {
            yield return Wait.Seconds(startDelay);
        }
        float first = Math.Max(1, shown);
        // A step is one hundredth of the starting amount, rounded up: 250 gives steps of 3, so the
        // way to 260 shows 253, 256, 259 and 260, the last cut by Min. Starting from 0 counts as
        // 1, so the step is at least 1.
        int step = (int)MathF.Ceiling(first / 100);
        while (shown < CurrentValueResource)
        {
            shown = Math.Min(shown + step, CurrentValueResource);
            UpdateTextData(shown, MaxValueResource);
            // The pause depends on both ends of the count: from 18 to 30 it is 18 * 100 / 30 *
            // 0.02 * 1 / 30 = 0.04 seconds, so the twelve steps take about half a second.
            yield return Wait.Seconds(first * 100 / CurrentValueResource * 0.02f * step / CurrentValueResource);
        }
        UpdateTextData(CurrentValueResource, MaxValueResource);
        // This must come before the two calls below, since both read Landed and would otherwise
        // still take off the amount that has just arrived.
        ValueRewardResource = NothingFlies;
        SendEventBuildingNextElement();
        UpdateButtonState();
        if (CurrentBuildingLevel > MaxBuildingLevel)
        {
            Host.Active = false;
        }
    }
}
