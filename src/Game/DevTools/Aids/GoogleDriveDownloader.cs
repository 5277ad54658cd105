namespace TavinWendle;

public enum GoogleDriveDownloadType
{
    SpreadsheetAsTsv = 0,
    Text = 1,
}

/// <summary>Fetches tables and texts that are written together in the cloud. Where that is, the settings say.</summary>
public static class GoogleDriveDownloader
{
    private const float SecondsOfPatience = 10;

    public delegate void GoogleDriveDownloaderCallback(bool isOk, string data);

    public static void Get(string googleId, GoogleDriveDownloadType downloadType, GoogleDriveDownloaderCallback onComplete) => DownloadFile(
        downloadType switch
        {
            GoogleDriveDownloadType.SpreadsheetAsTsv => $"{Host("Tables")}/spreadsheets/d/{googleId}/export?format=tsv&id={googleId}&gid=0",
            GoogleDriveDownloadType.Text => $"{Host("Files")}/uc?export=download&id={googleId}",
            _ => throw new ArgumentOutOfRangeException(nameof(downloadType)),
        },
        onComplete);

    /// <summary>The game goes on meanwhile.</summary>
    public static void DownloadFile(string url, GoogleDriveDownloaderCallback onCompleted) =>
        Request.Get(url).Timeout(SecondsOfPatience).Send(answer => onCompleted(answer.IsOk, answer.IsOk ? answer.Text : answer.Error ?? $"status {answer.Status}"));

    private static string Host(string kind) => ConfigsCache.Instance.GetConfigData("MainConfig").GetValue($"CloudDocuments/{kind}", "");
}
