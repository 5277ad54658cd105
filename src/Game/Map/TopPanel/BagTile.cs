namespace TavinWendle;

/// <summary>A booster in the bag: how many there are, or a padlock while none can be had.</summary>
public sealed class BagTile : Component
{
    [Doc("The booster.")] public CurrencyType Booster { get; set; }
    [Required, Doc("Counts them.")] public SceneObject Badge { get; set; } = null!;
    [Required, Doc("Shows in its place.")] public SceneObject Padlock { get; set; } = null!;

    /// <summary>There is none, and none can be had yet.</summary>
    public static bool IsLocked(CurrencyType booster) =>
        CurrencyHelper.GetResourceAmount(booster) == 0 && GameData.Instanse.ProductByType(booster) is not { IsActive: true };

    protected override void OnStarted()
    {
        Show();
        this.Hear<UpdateResourceValueEvent>(_ => Show());
    }

    private void Show()
    {
        Padlock.Active = IsLocked(Booster);
        Badge.Active = !Padlock.Active;
    }
}
