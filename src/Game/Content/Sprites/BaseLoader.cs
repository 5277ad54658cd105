namespace TavinWendle;

/// <summary>Gives an object its pictures by their icon ids when it starts, and again when an id changes.</summary>
public abstract class BaseLoader : Component
{
    /// <summary>The picture that was found last.</summary>
    protected Sprite? Found { get; private set; }

    /// <summary>False leaves the object as it is.</summary>
    public bool LoadSprite(string? id)
    {
        if (string.IsNullOrEmpty(id) || IconManager.Instance.GetSpriteById(id) is not { } sprite)
        {
            return false;
        }
        Found = sprite;
        return true;
    }

    public abstract void Refresh();

    protected override void OnStarted() => Refresh();
}
