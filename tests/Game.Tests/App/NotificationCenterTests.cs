using System.Text;
using QVNSDK;

namespace TavinWendle.Tests;

public sealed class NotificationCenterTests : IDisposable
{
    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };
    private readonly List<string> m_device = [];
    private readonly List<string> m_heard = [];

    public NotificationCenterTests() => DeviceBridge.Recorder = (string _, string method, object?[] arguments, out object? result) =>
    {
        m_device.Add($"{method} {string.Join(' ', arguments)}");
        result = null;
        return true;
    };

    public void Dispose() => m_game.Dispose();

    private void Hear(string arg) => m_heard.Add(arg);

    private void HearOnceAndFail(string arg)
    {
        NotificationCenter.Instance.RemoveObserver(HearOnceAndFail, "N");
        throw new InvalidOperationException("oh");
    }

    [Fact]
    public void A_handler_may_leave_and_fail_in_its_own_call()
    {
        NotificationCenter center = NotificationCenter.Instance;
        center.AddObserver(HearOnceAndFail, "N");
        center.AddObserver(Hear, "N");
        center.AddObserver(Hear, "N");
        center.RaiseNativeMessageToHandlerSet("""{"name":"N","arg":"1"}""");
        center.RaiseNativeMessageToHandlerSet("""{"name":"N","arg":"2"}""");
        center.RemoveObserver(Hear, "N");
        center.RaiseNativeMessageToHandlerSet("""{"name":"N","arg":"3"}""");
        Assert.Equal(["1", "2"], m_heard);
        Assert.Equal(["AddObserver N", "RemoveObserver N"], m_device);
        Assert.Single(m_game.TakeErrors());
    }

    [Theory]
    [InlineData("""{"name":"N"}""", "")]
    [InlineData("""{"name":"N","arg": { "a" : "}{\"" , "b":{}} }""", """{ "a" : "}{\"" , "b":{}}""")]
    [InlineData("""{"name":"N","arg":"plain"}""", "plain")]
    public void Arguments_arrive_letter_for_letter(string message, string arg)
    {
        NotificationCenter.Instance.AddObserver(Hear, "N");
        NotificationCenter.Instance.RaiseNativeMessageToHandlerSet(message);
        Assert.Equal([arg], m_heard);
    }

    [Fact]
    public void A_receipt_is_unwrapped()
    {
        const string Name = "NOTIFICATION_PURCHASE_SUCCEEDED_WITH_RECEIPT";
        NotificationCenter.Instance.AddObserver(Hear, Name);
        string wrapped = Convert.ToBase64String(Encoding.UTF8.GetBytes("""{"id":"münze"}"""));
        NotificationCenter.Instance.RaiseNativeMessageToHandlerSet($$"""{"name":"{{Name}}","arg":"{{wrapped}}"}""");
        Assert.Equal(["""{"id":"münze"}"""], m_heard);
    }
}
