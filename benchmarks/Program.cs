using BenchmarkDotNet.Running;

namespace TavinWendle.Benchmarks;

/// <summary>
/// Speed, always measured side by side with a bare loop. "drawing" and "drawing map" compare the engine's frames with a
/// SpriteBatch, with "wide" those of a wide window; "scenes" tells how long a player waits for a map or a level; "taps" after
/// how many frames he sees a tap; "crowd" how many players one server holds; "games" whether the rules stay fast over
/// thousands of games; all other arguments go to the other measurements, see --help.
/// </summary>
public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is ["drawing", ..])
        {
            using DrawingComparison comparison = new(isMap: arguments.Contains("map"), isWide: arguments.Contains("wide"));
            comparison.Run();
            return;
        }
        if (arguments is ["scenes"])
        {
            new SceneChangeTimes().Run();
            return;
        }
        if (arguments is ["taps"])
        {
            using TapTimes taps = new();
            taps.Run();
            return;
        }
        if (arguments is ["crowd"])
        {
            using CrowdTimes crowd = new();
            crowd.Run().GetAwaiter().GetResult();
            return;
        }
        if (arguments is ["games"])
        {
            ManyGames.Run();
            return;
        }
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(arguments);
    }
}
