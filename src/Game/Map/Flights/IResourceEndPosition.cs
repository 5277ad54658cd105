namespace TavinWendle;

/// <summary>A place of the map to which rewards can fly.</summary>
public interface IResourceEndPosition
{
    /// <summary>Where the icons land; nothing while it is not shown.</summary>
    SceneObject? GetResourceEndGameObject();

    bool IsCurrencyExist(CurrencyType currency);
}

/// <summary>A counter of the top panel: takes its own currency.</summary>
public sealed class ResourceGameObject : Component, IResourceEndPosition
{
    [Doc("The currency that it counts.")]
    public CurrencyType TypeResource { get; set; }

    public CurrencyType Type
    {
        get => TypeResource;
        set => TypeResource = value;
    }

    public SceneObject GetResourceEndGameObject() => Host;

    public bool IsCurrencyExist(CurrencyType currency) => currency == TypeResource;
}
