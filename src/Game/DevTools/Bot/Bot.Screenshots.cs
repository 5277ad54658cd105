using System.Globalization;
using TavinWendle;

namespace Automator;

// Each run has a folder of pictures below the data folder.
public sealed partial class Bot
{
    private string? m_shotsPath;
    private int m_shotNum = 1;

    /// <summary>The next frame, as a numbered picture. Before the first run there is nowhere to put it.</summary>
    public void CaptureScreenshot(string? comment)
    {
        if (m_shotsPath is null)
        {
            return;
        }
        string name = $"shot_{m_shotNum:0000}{(string.IsNullOrEmpty(comment) ? "" : $"_{comment}")}.png";
        m_shotNum++;
        if (Files.FullPath($"{m_shotsPath}/{name}") is { } file)
        {
            Screen.Capture(file);
        }
    }

    private void BeginScreenshots()
    {
        m_shotsPath = string.Format(CultureInfo.InvariantCulture, "BotScreenshots/{0:u}", Clock.LocalNow).Replace(':', '-').Replace(' ', '_').Replace("Z", "", StringComparison.Ordinal);
        Files.MakeFolder(m_shotsPath);
    }
}
