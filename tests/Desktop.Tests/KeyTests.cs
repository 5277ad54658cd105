using Microsoft.Xna.Framework.Input;
using TavinWendle.Desktop;
using TavinWendle.Engine;

namespace TavinWendle.Tests;

public sealed class KeyTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    /// <summary>What MonoGame makes of a key is not always what stands on it.</summary>
    [Theory]
    [InlineData(Keys.A, "a", "a")]
    [InlineData(Keys.Enter, "\r", "\r")]
    [InlineData(Keys.Enter, "", "\r")]
    [InlineData(Keys.Back, "\b", "\b")]
    [InlineData(Keys.VolumeUp, "\u0080", "")]
    public void A_key_writes_what_stands_on_it(Keys key, string told, string written)
    {
        foreach (char sign in told)
        {
            InputFeed.Type(sign);
        }
        InputFeed.SetKey(key, isDown: true);
        m_game.Frame();
        Assert.Equal(written, RunningGame.Single<InputState>().Typed);
    }
}
