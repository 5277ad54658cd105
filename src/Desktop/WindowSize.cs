using System.Globalization;
using Microsoft.Xna.Framework.Graphics;

namespace TavinWendle.Desktop;

/// <summary>The size in which the window opens: upright, 9 to 16, and as high as the monitor comfortably allows.</summary>
internal readonly record struct WindowSize(int Width, int Height)
{
    private const int SmallestHeight = 1024;
    private const float ShareOfMonitor = 0.86f;

    public static WindowSize ForMonitor()
    {
        int monitor = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Height;
        int height = (int)(monitor * ShareOfMonitor);
        height = monitor >= SmallestHeight ? Math.Max(height, SmallestHeight) : height;
        return new WindowSize(height * 9 / 16, height);
    }

    /// <summary>Reads "576x1024".</summary>
    public static WindowSize? Parse(string text) =>
        text.Split('x') is [var width, var height]
        && int.TryParse(width, NumberStyles.None, CultureInfo.InvariantCulture, out int x)
        && int.TryParse(height, NumberStyles.None, CultureInfo.InvariantCulture, out int y)
        && x is > 0 and < 20000 && y is > 0 and < 20000 ? new WindowSize(x, y) : null;
}
