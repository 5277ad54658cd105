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

    [Fact]
    public void Half_an_answer_is_none()
    {
        m_other.BreaksOff = true;
        m_other.Gate.Reset();
        Request request = Request.Get(m_other.Address + "page").Send();
        m_disk.WaitFor(() => request.ReceivedBytes > 0);
        m_other.Gate.Set();
        m_disk.WaitFor(() => request.IsDone);

        AssertIsNone(request);
    }

    [Fact]
    public void An_answer_that_stops_half_way_is_none_once_its_time_is_over()
    {
        m_other.Gate.Reset();
        Request request;
        // On a busy machine the first half takes longer, and he has more patience there.
        float patience = 0.3f;
        do
        {
            request = Request.Get(m_other.Address + "page").Timeout(patience).Send();
            m_disk.WaitFor(() => request.IsDone);
            patience *= 2;
        }
        while (request.ReceivedBytes == 0);

        AssertIsNone(request);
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

    private static void AssertIsNone(Request request)
    {
        Assert.Equal((false, ""), (request.IsOk, request.Text));
        Assert.NotEmpty(request.Error!);
    }
}
