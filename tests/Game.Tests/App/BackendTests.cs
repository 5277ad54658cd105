using Backend;

namespace TavinWendle.Tests;

public sealed class BackendTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<LogEntry> m_log = [];

    public BackendTests()
    {
        UserManagerInitializer.Execute();
        Log.Written += m_log.Add;
    }

    public void Dispose()
    {
        Log.Written -= m_log.Add;
        m_game.Dispose();
    }

    [Fact]
    public void Without_a_network_the_program_answers_itself()
    {
        Device.HasNetwork = false;
        LocalBackend.Open();
        NetworkUtils.Instance.Init(new BackendSettings { Host = LocalBackend.Address, Protocol = Versions.PROTOCOL });

        List<string> answers = [];
        TimeController.Instance.GetServerUtcNow((isOk, now) => answers.Add($"time {isOk} {Math.Abs((now - Clock.UtcNow).TotalSeconds) < 2}"));
        ClientUpdate.GetUpdatesList("", updates => answers.Add($"updates {updates?.Count}"));
        ForcedUpdate.Get(rule => answers.Add($"version {rule?.Action}"));
        ClientSupport.Get("somebody", repair => answers.Add($"repair {repair is not null}"));
        m_game.Frame();
        m_game.Frame();

        Assert.Equal(["time True True", "updates 0", "version Skip", "repair False"], answers);
        Assert.DoesNotContain(m_log, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void A_backend_that_is_not_there_is_noted_once()
    {
        NetworkUtils.Instance.Init(new BackendSettings { Host = "http://127.0.0.1:1", Protocol = Versions.PROTOCOL });
        for (int asked = 0, answered = 0; asked < 3; asked++)
        {
            NetworkUtils.Instance.PostToBackend("any", null, answer => answered += answer.IsConnectionError ? 1 : 0, 10);
            m_game.WaitFor(() => answered > asked);
        }
        Assert.Equal(LogLevel.Info, Assert.Single(m_log, static entry => entry.Text.Contains("backend")).Level);
    }
}
