using System.Runtime.InteropServices;
using System.Text;
using TavinWendle.Desktop;

namespace TavinWendle.Tests;

public sealed class KeyTests
{
    private const int Enter = '\r';
    private const int EnterBesideDigits = 0x40000058;
    private const int Louder = 0x40000080;

    private readonly PlayerEvents m_events = new();
    private string m_written = "";

    public KeyTests() => m_events.Typed += text => m_written += text;

    [Theory]
    [InlineData(Enter, "\r")]
    [InlineData(EnterBesideDigits, "\r")]
    [InlineData('\b', "\b")]
    [InlineData('a', "")]
    [InlineData(Louder, "")]
    public void Only_keys_without_a_sign_write_by_themselves(int key, string written)
    {
        Press(key);
        Assert.Equal(written, m_written);
    }

    [Fact]
    public void Enter_ends_a_word_that_is_put_together_before_it_ends_the_line()
    {
        Send(PlayerEvents.EventType.Composed, 12, Encoding.UTF8.GetBytes("たう"));
        Press('\b');
        Send(PlayerEvents.EventType.Composed, 12, Encoding.UTF8.GetBytes("た"));
        Press(Enter);
        Send(PlayerEvents.EventType.Composed, 12, []);
        Send(PlayerEvents.EventType.Typed, 12, Encoding.UTF8.GetBytes("田"));
        Press(Enter);
        Assert.Equal("田\r", m_written);
    }

    private void Press(int key) => Send(PlayerEvents.EventType.Key, 20, BitConverter.GetBytes(key));

    private void Send(PlayerEvents.EventType type, int place, byte[] what)
    {
        byte[] news = new byte[PlayerEvents.Length];
        BitConverter.GetBytes((uint)type).CopyTo(news, 0);
        what.CopyTo(news, place);
        m_events.Take(0, MemoryMarshal.AsRef<PlayerEvents.PlayerEvent>(news));
    }
}
