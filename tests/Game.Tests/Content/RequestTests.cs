namespace TavinWendle.Tests.Content;

public sealed class RequestTests : IDisposable
{
    private readonly LoopbackServer m_ours = new();
    private readonly LoopbackServer m_other = new();
    private readonly TestInstallation m_disk = new();

    public RequestTests()
    {
        m_disk.Start();
        m_other.Put("page", "hello");
    }

    public void Dispose()
    {
        m_disk.Dispose();
        m_ours.Dispose();
        m_other.Dispose();
    }

    [Theory]
    [InlineData(false, "hello")]
    [InlineData(true, "")]
    public void Another_server_answers_only_who_tells_it_nothing(bool hasToken, string expected)
    {
        m_ours.MovedTo = m_other.Address;
        Request request = Request.Get(m_ours.Address + "page");
        if (hasToken)
        {
            request.Header("X-User-Token", "secret");
        }
        request.Send();
        m_disk.WaitFor(() => request.IsDone);

        Assert.Equal((expected, hasToken ? 0 : 1), (request.Text, m_other.Asked.Count));
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(4, false)]
    public void An_answer_that_is_too_long_is_none(int most, bool isOk)
    {
        Request request = Request.Get(m_other.Address + "page").AtMost(most).Send();
        m_disk.WaitFor(() => request.IsDone);

        Assert.Equal(isOk, request.IsOk);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Half_an_answer_is_none(bool breaksOff)
    {
        m_other.BreaksOff = breaksOff;
        m_other.Gate.Reset();
        Request request = Request.Get(m_other.Address + "page").Timeout(breaksOff ? 30 : 0.3f).Send();
        m_disk.WaitFor(() => request.ReceivedBytes > 0);
        if (breaksOff)
        {
            m_other.Gate.Set();
        }
        m_disk.WaitFor(() => request.IsDone);

        Assert.Equal((false, ""), (request.IsOk, request.Text));
        Assert.NotEmpty(request.Error!);
    }

    [Fact]
    public void Items_inside_each_other_without_end_are_refused()
    {
        const int Levels = 20_000;
        string text = string.Concat(Enumerable.Repeat("<item name=\"a\" >", Levels)) + string.Concat(Enumerable.Repeat("</item>", Levels));
        Assert.False(new Config.ConfigHandler(encoded: false, Config.AutoSaveMode.Disabled).LoadFromString(text));

        Preferences.SetText(Config.UserManager.DEFAULT_FILE_PATH, text);
        UserManagerInitializer.Execute();
        Assert.True(Config.UserManager.Instance.IsValueExists(UMFields.FIRST_RUN));
        Config.UserManager.ForceSave();
    }
}
