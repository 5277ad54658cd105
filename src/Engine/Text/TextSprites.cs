namespace TavinWendle.Engine;

/// <summary>Finds the pictures that texts show by name, as in &lt;sprite name=coin&gt;.</summary>
public sealed class TextSprites
{
    public static TextSprites Instance => RunningGame.Single<TextSprites>();

    public Func<string, Sprite?> Find { get; set; } = static name => Library.Current.TextSprite(name);
}
