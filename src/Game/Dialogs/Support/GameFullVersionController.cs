using System.Globalization;

namespace TavinWendle;

/// <summary>Taps on it, fast enough, open a box with everything that has a version.</summary>
[Needs(typeof(EachClick))]
public class GameFullVersionController : Component
{
    private const float RequestSeconds = 10;
    private const int MostUpdateLetters = 10000;
    private const int ShortestUpdates = 5;
    private const float Margin = 50;

    private int m_clickCounts;
    private float m_currentTime;
    private DialogExtendableMessageBox? m_messageBox;
    private string? m_serverVersionFromRequest;

    [Doc("So many taps open it.")] public int TargetClickCount { get; set; } = 1;
    [Doc("Within so many seconds.")] public float TargetTimeRange { get; set; } = 1;

    public virtual void OnClick()
    {
        if (++m_clickCounts >= TargetClickCount)
        {
            OnSuccess();
        }
    }

    protected override void OnFrame()
    {
        if (m_clickCounts >= 1)
        {
            m_currentTime += Clock.Step;
            if (m_currentTime >= TargetTimeRange)
            {
                m_clickCounts = 0;
                m_currentTime = 0;
            }
        }
    }

    protected virtual void OnSuccess()
    {
        if (m_serverVersionFromRequest is null)
        {
            AskServer();
        }
        if (!m_messageBox.Exists())
        {
            m_messageBox = CreateBox();
        }
        m_messageBox.SetMessage(FindMessage());
    }

    private DialogExtendableMessageBox CreateBox()
    {
        DialogExtendableMessageBox box = DialogExtendableMessageBox.CreateAndShow().AddTitle("Versions")
            .AddCallbackOnEvent(DialogState.EndHideAnimation, () =>
            {
                m_messageBox = null;
                m_serverVersionFromRequest = null;
            });
        Text message = box.Message;
        message.AutoSize = true;
        message.Wrap = false;
        message.FontSize = 26;
        message.Align = Align.TopLeft;
        message.Host.FindParent<Layout>()!.Padding = new Padding(Margin);
        return box;
    }

    private void AskServer() => Request.Get($"{NetworkUtils.Instance.Settings.Host}/").Timeout(RequestSeconds).Send(answer =>
    {
        if (!m_messageBox.Exists())
        {
            return;
        }
        m_serverVersionFromRequest = answer is { IsOk: true, Status: 200 }
            ? answer.Text.ToLowerInvariant().Replace("-", "", StringComparison.Ordinal).Replace("ok", "", StringComparison.Ordinal).Trim()
            : "v: N/A [check internet connection]";
        m_messageBox.SetMessage(FindMessage());
    });

    private string FindMessage()
    {
        string updates = "\n" + Config.UserManager.Instance.GetValue(UMFields.APPLIED_UPDATE_IDS, "-").Replace(',', '\n');
        updates = updates.Length <= ShortestUpdates ? "N/A" : updates[..Math.Min(updates.Length, MostUpdateLetters)];
        string server = string.Format(CultureInfo.InvariantCulture, "{2} API {0} ({1})",
            Versions.PROTOCOL, ZQVersion.Get?.Tag, m_serverVersionFromRequest ?? "v: [loading...]");
        return $"<b>Game:</b> v{ZQVersion.Get?.CurrentVersion}\n<b>Server:</b> {server}\n<b>User profile:</b> v{Versions.USER_PROGRESS}\n<b>Updates:</b> {updates}";
    }
}
