namespace TavinWendle;

/// <summary>Shows the last entries of the log over all scenes.</summary>
public sealed class LogsViewer : Component
{
    private const int MostLines = 50;
    private const int MostSigns = 10_000;

    private readonly List<string> m_logs = [];

    [Required, Doc("Scrolls the text.")] public ScrollView ScrollRect { get; set; } = null!;
    [Required, Doc("Shown or hidden as a whole.")] public SceneObject View { get; set; } = null!;
    [Required, Doc("Shows the lines.")] public Text LogLabel { get; set; } = null!;

    public void UpdateState(bool isEnabled)
    {
        View.Active = isEnabled;
        UpdateView();
    }

    public void UpdateView()
    {
        if (View.Active)
        {
            string lines = string.Join('\n', m_logs);
            LogLabel.Value = lines[Math.Max(0, lines.Length - MostSigns)..];
            ScrollRect.Position = Vector2.UnitY;
        }
    }

    public void ClearLogs()
    {
        m_logs.Clear();
        UpdateView();
    }

    protected override void OnStarted()
    {
        Log.Written += OnWritten;
        UntilGone(() => Log.Written -= OnWritten);
        Host.Keep();
        UpdateState(false);
    }

    private void OnWritten(LogEntry entry)
    {
        m_logs.Add($"{entry.Text}:{entry.Type} => {entry.Origin}");
        if (m_logs.Count > MostLines)
        {
            m_logs.RemoveAt(0);
        }
        UpdateView();
    }
}

/// <summary>Brings the view of the log along, once, and opens and closes it.</summary>
public sealed class LogsSwitch : Component
{
    private LogsViewer? m_viewer;

    [Required, Doc("The view of the log.")] public SceneObject Viewer { get; set; } = null!;

    public void OnClick() => m_viewer?.UpdateState(!m_viewer.View.Active);

    protected override void OnStarted()
    {
        if (DeveloperSwitch.IsOn)
        {
            m_viewer = Scene.Find<LogsViewer>() ?? Viewer.Copy().GetComponent<LogsViewer>();
        }
    }
}
