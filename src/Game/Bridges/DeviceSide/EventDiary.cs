namespace TavinWendle;

/// <summary>
/// What the game reports about itself stays on this machine: a diary of the last events, for whoever looks into it. Nothing
/// is written unless the player has agreed.
/// </summary>
internal sealed class EventDiary(PublisherDesk publisher) : IAnswersByName
{
    public const string Path = "GameLogs/Events.log";

    private const int MostLines = 2000;

    private int m_lines = MostLines;

    public object? Answer(string method, object?[] arguments) => method switch
    {
        "logCustomEvent" => Write(string.Join(' ', arguments)),
        "logCustomPlacement" => Write($"placement {arguments[0]}"),
        "preloadCustomPlacement" => null,
        "logRewardedVideoSeenWithProvider" => Write($"video {string.Join(' ', arguments)}"),
        _ => Write(string.Join(' ', [method, .. arguments])),
    };

    private bool Write(string line)
    {
        if (!publisher.HasConsent)
        {
            return false;
        }
        try
        {
            if (m_lines >= MostLines)
            {
                Shorten();
            }
            m_lines++;
            return Files.WriteText(Path, $"{line}\n", append: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A full disk loses an event, not the game.
            return false;
        }
    }

    /// <summary>Keeps the newer half; nothing of a diary that can't be read.</summary>
    private void Shorten()
    {
        string text = "";
        try
        {
            text = Files.ReadText(Path) ?? "";
        }
        catch (IOException)
        {
            Files.Delete(Path);
        }
        string[] lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        m_lines = Math.Min(lines.Length, MostLines / 2);
        if (lines.Length > m_lines)
        {
            Files.WriteText(Path, string.Concat(lines[^m_lines..].Select(static line => $"{line}\n")));
        }
    }
}
