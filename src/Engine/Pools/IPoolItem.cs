namespace TavinWendle.Engine;

/// <summary>A component whose object comes from a pool: it hears when the object is taken and given back.</summary>
public interface IPoolItem
{
    void OnFastInstantiate();

    void OnFastDestroy();
}
