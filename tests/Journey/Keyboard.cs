namespace TavinWendle.Journey;

/// <summary>The player's keys.</summary>
public static class Keyboard
{
    /// <summary>The next frame hears them.</summary>
    public static void Type(string signs) => RunningGame.Single<InputState>().Type(signs);
}
