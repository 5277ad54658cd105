namespace TavinWendle;

/// <summary>The bubble over an object of the map that tells what it wants and how much of it is there.</summary>
public sealed class BubbleTargetsFull : Component, IResourceEndPosition
{
    public SceneObject GetResourceEndGameObject() => Host;

    public bool IsCurrencyExist(CurrencyType currency) => false;
}
