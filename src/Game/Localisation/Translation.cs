namespace TavinWendle;

/// <summary>The one short way to a text in the player's language; every file of the game knows it.</summary>
public static class Translation
{
    public static string Translate(string key) => Localizator.Instance.Get(key);
}
