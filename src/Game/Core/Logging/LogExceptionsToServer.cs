using System.Text;

namespace TavinWendle;

/// <summary>Collects each error of this run once, with its place and the scene that was open. Nothing is sent anywhere.</summary>
public sealed class LogExceptionsToServer : Component
{
    private const int MinHeaderLen = 10;
    private const int MaxHeaderLen = 50;

    private readonly StringBuilder m_log = new();
    private readonly HashSet<string> m_sendedHeadersInSession = [];

    public string CollectedText => m_log.ToString();

    protected override void OnCreated()
    {
        Host.Keep();
        Log.Written += Collect;
    }

    protected override void OnDestroyed() => Log.Written -= Collect;

    private void Collect(LogEntry entry)
    {
        string shortText = entry.Origin.Length <= MinHeaderLen ? entry.Text : entry.Origin.Split('\n')[0];
        if (entry.Level == LogLevel.Error && m_sendedHeadersInSession.Add($"{entry.Level}: {shortText[..Math.Min(MaxHeaderLen, shortText.Length)]}"))
        {
            m_log.AppendLine($"{Clock.LocalNow} : Scene: {Scene.Name}\n\n Log: \n{entry.Text}\n\n StackTrace: \n{entry.Origin}\n\n");
        }
    }
}
