using System.Globalization;
using TavinWendle;

namespace Social;

// The two questions to the backend. Each calls back exactly once.
public sealed partial class SyncController
{
    private const int TimeOut = 30;
    private const string WrongAnswer = "sync.error.wrong.server.response";

    private readonly float MIN_DELAY_BEETWEEN_UPLOADS = Setting("MinDelayBeetweenUploads");
    private readonly float MIN_DELAY_BEETWEEN_DOWNLOADS = Setting("MinDelayBeetweenDownloads");

    private DateTime m_lastUploadTime;
    private DateTime m_lastDownloadTime;

    public void DownloadProgress(DownloadProgressCallback callback)
    {
        PendingProgress progress = new();
        if (SecondsSince(m_lastDownloadTime) < MIN_DELAY_BEETWEEN_DOWNLOADS || !SocialUtils.IsLoggedInRave)
        {
            callback(SyncControllerDownloadRequestStatus.Cancelled, progress);
            return;
        }
        m_lastDownloadTime = TavinWendle.Engine.Clock.UtcNow;
        Ask("cloud-string/get", null, new() { ["seen"] = KnownCopy.Mark, ["sending"] = KnownCopy.Unanswered }, answer =>
        {
            progress.Mark = $"{MemberOf(answer, "mark")}";
            SyncControllerDownloadRequestStatus status = StatusOf(answer) switch
            {
                "ok empty" => SyncControllerDownloadRequestStatus.Empty,
                "ok same" => SyncControllerDownloadRequestStatus.Same,
                "ok available" when FillPendingProcessFromResponse(answer, progress) => SyncControllerDownloadRequestStatus.Available,
                _ => SyncControllerDownloadRequestStatus.Fail,
            };
            callback(status, progress);
            LastError = !answer.IsOk ? answer.ReasonKey : status == SyncControllerDownloadRequestStatus.Fail ? WrongAnswer : null;
        });
    }

    /// <summary>Only what the player has chosen writes over the copy of another installation, and only over the one that he has seen.</summary>
    private void UploadProgress(bool force, bool isChosen, UploadProgressCallback callback)
    {
        PendingProgress progress = new();
        if (!force && SecondsSince(m_lastUploadTime) < MIN_DELAY_BEETWEEN_UPLOADS)
        {
            callback(SyncControllerUploadRequestStatus.Cancelled, progress);
            return;
        }
        m_lastUploadTime = TavinWendle.Engine.Clock.UtcNow;
        string text = Config.UserManager.Instance.Serialize("config");
        Dictionary<string, string?> fields = new()
        {
            ["force"] = isChosen ? "true" : "false", ["seen"] = m_declinedCopy?.Mark ?? KnownCopy.Mark, ["sending"] = KnownCopy.Send(),
        };
        Ask("cloud-string/set", text, fields, answer =>
        {
            progress.Mark = $"{MemberOf(answer, "mark")}";
            SyncControllerUploadRequestStatus status = StatusOf(answer) switch
            {
                "ok created" or "ok updated" => SyncControllerUploadRequestStatus.Ok,
                "conflict" when FillPendingProcessFromResponse(answer, progress) => SyncControllerUploadRequestStatus.Conflict,
                _ => SyncControllerUploadRequestStatus.Fail,
            };
            callback(status, progress);
            LastError = !answer.IsOk ? answer.ReasonKey : status == SyncControllerUploadRequestStatus.Fail ? WrongAnswer : null;
        });
    }

    private static string StatusOf(BackendResponse answer) => answer.IsOk ? $"{MemberOf(answer, "status")}" : "";

    private static System.Text.Json.Nodes.JsonNode? MemberOf(BackendResponse answer, string name) =>
        answer.ResultAsJson is System.Text.Json.Nodes.JsonObject result ? result[name] : null;

    /// <summary>False if the answer holds no copy. One whose age can't be read counts as new.</summary>
    private static bool FillPendingProcessFromResponse(BackendResponse answer, PendingProgress progress)
    {
        if (int.TryParse($"{MemberOf(answer, "timestamp")}", NumberStyles.Integer, CultureInfo.InvariantCulture, out int seconds))
        {
            progress.TimeSpan = TimeSpan.FromSeconds(seconds);
        }
        progress.ConfigText = $"{MemberOf(answer, "data")}";
        return progress.ConfigText.Length > 0;
    }

    private void Ask(string endpoint, string? body, Dictionary<string, string?> fields, PostToBackendCallback callback)
    {
        string installId = Config.UserManager.Instance.GetValue(UMFields.INSTALL_ID, "");
        m_player = (SocialUtils.SessionUser!.UserId, installId);
        fields["install_id"] = installId;
        fields["key"] = "progress";
        SocialUtils.AskAsPlayer(answered => NetworkUtils.Instance.RequestToBackend(endpoint, body, fields, answered, TimeOut), callback);
    }
}
