using System.Diagnostics;
using TavinWendle.Engine;

namespace TavinWendle.Tests;

/// <summary>The whole program in its real window, on a virtual screen where there is no other.</summary>
public sealed class WindowTests : IDisposable
{
    private const string ProgressFile = "progress%2exml.pref";
    private const int Patience = 60;

    /// <summary>A sound file says first what it holds.</summary>
    private const int SignsAhead = 100;

    /// <summary>Under nohup a program hears of no hung-up line, and a sound driver that is asked for counts more than that of a file.</summary>
    private const string OwnSurroundings = "--default-signal=HUP -u ALSOFT_DRIVERS";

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
        Process screen = Start();
        string progress = Path.Combine(m_folder, "preferences", ProgressFile);
        WaitFor(() => File.Exists(progress) && File.ReadAllText(progress).Contains("InstallId"));
        Assert.DoesNotContain("LastSessionDate", File.ReadAllText(progress));

        using Process end = Process.Start("/bin/sh", ["-c", $"kill -{signal} $(cat '{m_folder}/id')"]);
        bool hasEnded = screen.WaitForExit(TimeSpan.FromSeconds(Patience));
        Assert.True(hasEnded, "the game goes on");

        Assert.Equal("0", File.ReadAllText(Path.Combine(m_folder, "end")).Trim());
        Assert.Contains("LastSessionDate", File.ReadAllText(progress));
        Assert.DoesNotContain(File.ReadLines(Said), static line => line.StartsWith("Error"));
    }

    [Fact]
    public void A_game_started_without_a_sound_device_is_heard_as_soon_as_there_is_one()
    {
        // The device is a file, and its folder is missing.
        string device = Path.Combine(m_folder, "device", "heard");
        string settings = Path.Combine(m_folder, "settings");
        File.WriteAllText(settings, $"[general]\ndrivers=wave\n[wave]\nfile={device}\n");
        Start($"ALSOFT_CONF='{settings}'");
        WaitFor(() => File.Exists(Said) && File.ReadAllText(Said).Contains("no sound device"));

        Directory.CreateDirectory(Path.GetDirectoryName(device)!);
        WaitFor(() => File.Exists(device) && File.ReadAllBytes(device).Skip(SignsAhead).Any(static sample => sample != 0));
    }

    [Fact]
    public void Without_a_graphics_driver_the_game_says_what_it_needs()
    {
        Start("LIBGL_DRIVERS_PATH=/nowhere");
        WaitFor(() => File.Exists(Said) && File.ReadAllText(Said).Contains("The game needs a screen with OpenGL"));
    }

    /// <summary>Its sentence waits for a click. Meanwhile that version can start.</summary>
    [Fact]
    public void A_game_that_a_later_version_has_saved_stays_as_it_is()
    {
        string progress = Path.Combine(Directory.CreateDirectory(Path.Combine(m_folder, "preferences")).FullName, ProgressFile);
        string saved = $"<item name=\"config\" ><item name=\"Version\" value=\"{Versions.USER_PROGRESS + 1}\" type=\"Config.IntValue\" /></item>";
        File.WriteAllText(progress, saved);
        Start("", "--developer on");
        WaitFor(() => File.Exists(Said) && File.ReadAllText(Said).Contains(PlayerNotice.GameIsOlder));
        Assert.Equal(saved, File.ReadAllText(progress));
        Assert.Equal(
            ["id", $"preferences/{ProgressFile}", "running.lock", "said"],
            Directory.GetFiles(m_folder, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(m_folder, file)).Order(StringComparer.Ordinal));
        using DataFolder later = DataFolder.Open(m_folder);
        Assert.False(later.IsTaken);
    }

    private string Said => Path.Combine(m_folder, "said");

    private Process Start(string settings = "", string options = "")
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && File.Exists("/usr/bin/xvfb-run"), "needs a virtual screen");
        string program = Path.Combine(AppContext.BaseDirectory, "TavinWendle.dll");
        return m_screen = Process.Start("/usr/bin/xvfb-run", ["-a", "sh", "-c",
            $"env {OwnSurroundings} {settings} dotnet \"$0\" --data '{m_folder}' {options} 2>'{Said}' & echo $! >'{m_folder}/id'; wait $!; echo $? >'{m_folder}/end'", program]);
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
