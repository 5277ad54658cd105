using System.Diagnostics;

namespace TavinWendle.Tests;

/// <summary>The whole program in its real window, on a virtual screen where there is no other.</summary>
public sealed class WindowTests : IDisposable
{
    private const string ProgressFile = "progress%2exml.pref";
    private const int Patience = 60;

    private readonly string m_folder = Directory.CreateTempSubdirectory("tavin").FullName;
    private Process? m_screen;

    /// <summary>A program that hangs must not outlive its test: whatever the test run has locked would stay locked.</summary>
    public void Dispose()
    {
        if (m_screen is { HasExited: false })
        {
            m_screen.Kill(entireProcessTree: true);
        }
        m_screen?.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    /// <summary>The date of a session is the last thing that changes, when the game is already ending.</summary>
    [Theory]
    [InlineData("TERM")]
    [InlineData("HUP")]
    public void Whoever_ends_the_game_keeps_the_last_change(string signal)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && File.Exists("/usr/bin/xvfb-run"), "needs a virtual screen");
        string program = Path.Combine(AppContext.BaseDirectory, "TavinWendle.dll");
        Process screen = m_screen = Process.Start("/usr/bin/xvfb-run", ["-a", "sh", "-c",
            $"dotnet '{program}' --data '{m_folder}' 2>'{m_folder}/said' & echo $! >'{m_folder}/id'; wait $!; echo $? >'{m_folder}/end'"]);
        string progress = Path.Combine(m_folder, "preferences", ProgressFile);
        WaitFor(() => File.Exists(progress) && File.ReadAllText(progress).Contains("InstallId"));
        Assert.DoesNotContain("LastSessionDate", File.ReadAllText(progress));

        using Process end = Process.Start("/bin/sh", ["-c", $"kill -{signal} $(cat '{m_folder}/id')"]);
        bool hasEnded = screen.WaitForExit(TimeSpan.FromSeconds(Patience));
        Assert.True(hasEnded, "the game goes on");

        Assert.Equal("0", File.ReadAllText(Path.Combine(m_folder, "end")).Trim());
        Assert.Contains("LastSessionDate", File.ReadAllText(progress));
        Assert.DoesNotContain(File.ReadLines(Path.Combine(m_folder, "said")), static line => line.StartsWith("Error"));
    }

    private static void WaitFor(Func<bool> condition)
    {
        for (int left = Patience * 10; !condition(); left--)
        {
            Assert.True(left > 0, "nothing came of it");
            Thread.Sleep(100);
        }
    }
}
