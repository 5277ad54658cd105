namespace TavinWendle;

/// <summary>Where the flying icons of a currency land.</summary>
public sealed class ResourceAnimationTarget
{
    [Doc("What lands there.")]
    public CurrencyType Key { get; set; }

    [Required, Doc("The counter or its icon.")]
    public SceneObject Target { get; set; } = null!;
}

/// <summary>Tells flying icons where the counter of their currency is.</summary>
public class ShopAnimationTarget : Component
{
    /// <summary>The one of the present scene.</summary>
    public static ShopAnimationTarget? Instance => RunningGame.Single<Latest>().Registry.OrNone();

    [Doc("Those that are known from the beginning.")]
    public List<ResourceAnimationTarget> Targets { get; set; } = [];

    public virtual ResourceAnimationTarget? GetTarget(CurrencyType currency)
    {
        ResourceAnimationTarget? found = Find(currency);
        return currency == CurrencyType.Life && found is { Target.IsActive: false } && Find(CurrencyType.InfiniteLives) is { Target.IsActive: true } infinite
            ? infinite
            : found;
    }

    /// <summary>Takes the place of earlier ones, or comes after them.</summary>
    public virtual void Register(ResourceAnimationTarget target, bool isReplace)
    {
        if (!isReplace || !Targets.Exists(known => known.Key == target.Key))
        {
            Targets.Add(target);
            return;
        }
        for (int i = 0; i < Targets.Count; i++)
        {
            Targets[i] = Targets[i].Key == target.Key ? target : Targets[i];
        }
    }

    public virtual void UnRegister(CurrencyType currency)
    {
        if (Targets.FindLastIndex(known => known.Key == currency) is >= 0 and int last)
        {
            Targets.RemoveAt(last);
        }
    }

    protected override void OnCreated() => RunningGame.Single<Latest>().Registry = this;

    private ResourceAnimationTarget? Find(CurrencyType currency) =>
        Targets.Find(known => known.Key == currency && !known.Target.IsDestroyed);

    private sealed class Latest
    {
        public ShopAnimationTarget? Registry;
    }
}
