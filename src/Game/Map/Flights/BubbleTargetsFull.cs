namespace TavinWendle;

/// <summary>
/// The bubble over an object of the map that tells what it wants and how much of it is there. What the player has won
/// flies here.
/// </summary>
public sealed class BubbleTargetsFull : Component, IResourceEndPosition
{
    private const string PrefabPath = "Map/BubbleBonusMapObjects/BubbleTargetsFull";
    private const float GrowSeconds = 0.2f;

    [Required, Doc("The rows hang here.")]
    public SceneObject Items { get; set; } = null!;

    [Required, Doc("Points down to the object.")]
    public SceneObject Pointer { get; set; } = null!;

    public List<ItemResourceFull> ListItems { get; } = [];

    /// <summary>Whose wish it is.</summary>
    public MapFsmObject? Owner { get; set; }

    /// <summary>Where icons land, if not in the bubble.</summary>
    public SceneObject? ResourceFlyTarget { get; set; }

    /// <summary>The place that it takes once it has grown, with its pointer.</summary>
    public Rect Box => new(Host.Position.X - (Host.Rect!.Pivot.X * Host.Rect.FullSize.X), Host.Position.Y, Host.Rect.FullSize.X, Host.Rect.FullSize.Y);

    public static BubbleTargetsFull CreateAndShow() =>
        ResourcesManager.Instance.Load<SceneObject>(PrefabPath)!.Copy().GetComponent<BubbleTargetsFull>()!;

    public BubbleTargetsFull AddItems(IEnumerable<Price> prices)
    {
        foreach (Price price in prices)
        {
            AddItem(price);
        }
        return this;
    }

    public BubbleTargetsFull AddItem(Price price)
    {
        ListItems.Add(ItemResourceFull.Create(Items, price));
        return this;
    }

    /// <summary>Also shows what it is for. That needs a single row.</summary>
    public BubbleTargetsFull AddTarget(Price target)
    {
        if (target.Currency != CurrencyType.Unknown)
        {
            Log.Check(ListItems.Count == 1, "BubbleTargetsFull::AddTarget() - ListItems.Count != 1, target.Currency != CurrencyType.Unknown");
            ListItems.FirstOrDefault()?.AddTarget(target);
        }
        return this;
    }

    /// <summary>Extends to one side of its point only.</summary>
    public void ExtendTo(Align side)
    {
        const float FromCorner = 44;
        float pivot = 1 - side.ToShare().X;
        UiRect pointer = Pointer.Rect!;
        Host.Rect!.Pivot = Host.Rect.Pivot with { X = pivot };
        pointer.AnchorMin = pointer.AnchorMax = new Vector2(pivot, 0);
        pointer.AnchoredPosition = pointer.AnchoredPosition with { X = (0.5f - pivot) * 2 * FromCorner };
    }

    public bool Covers(Vector2 place) => Host.Rect!.Box.Contains(Host.ToOwn(new Vector3(place, Host.Position.Z)).AsVector2());

    public void Refresh() => ListItems.ForEach(static row => row.UpdateData());

    public SceneObject GetResourceEndGameObject() => ResourceFlyTarget.OrNone() ?? Host;

    public bool IsCurrencyExist(CurrencyType currency) => ListItems.Exists(row => row.CurrentType == currency);

    protected override void OnCreated() => Host.Add<WholeInView>().Box = () => Host.Rect!.WorldBox;

    protected override void OnStarted()
    {
        Host.Scale = Vector3.Zero;
        Host.ScaleTo(1, GrowSeconds);
        this.Hear<UpdateResourceAnimationEvent>(OnResourcesFly);
        this.Hear<UpdateAccordanceWithMapDefEvent>(OnUpdateAccordance);
    }

    /// <summary>The reward is booked, but is yet to arrive.</summary>
    private void OnUpdateAccordance(UpdateAccordanceWithMapDefEvent e)
    {
        if (!e.MapDef.IsCompleted)
        {
            return;
        }
        foreach (ItemResourceFull row in ListItems)
        {
            foreach (Price reward in (e.MapDef.Rewards ?? []).Where(reward => reward.Currency == row.CurrentType))
            {
                row.UpdateTextData(row.Amount - reward.Amount, row.AmountMax);
            }
        }
    }

    private void OnResourcesFly(UpdateResourceAnimationEvent e)
    {
        foreach (Price price in e.ListItems)
        {
            ListItems.Find(row => row.CurrentType == price.Currency)?.UpdateTextDataWithAnimation(price.Amount, e.DelayStart);
        }
    }
}
