using System.Globalization;
using Microsoft.Xna.Framework.Graphics;

namespace TavinWendle.Desktop;

/// <summary>Width and height of a window or a screen, in pixels.</summary>
internal readonly record struct WindowSize(int Width, int Height)
{
    private const float Shape = 1.6f;
    private const float ShareOfHeight = 0.86f;
    private const float ShareOfWidth = 0.96f;

    // In a smaller one nobody could read or hit anything.
    private const int Least = 200;

    /// <summary>The size in which the window opens for the first time: wide, and as high as is comfortable.</summary>
    public static WindowSize ForScreen()
    {
        WindowSize free = Free;
        int height = (int)(free.Height * ShareOfHeight);
        return new WindowSize((int)MathF.Min(height * Shape, free.Width * ShareOfWidth), height);
    }

    /// <summary>Reads "576x1024".</summary>
    public static WindowSize? Parse(string text) =>
        text.Split('x') is [var width, var height]
        && int.TryParse(width, NumberStyles.None, CultureInfo.InvariantCulture, out int x)
        && int.TryParse(height, NumberStyles.None, CultureInfo.InvariantCulture, out int y)
        && x is >= Least and < 20000 && y is >= Least and < 20000 ? new WindowSize(x, y) : null;

    /// <summary>No larger than the screen, which may be another one than the last time.</summary>
    public WindowSize Fit() => new(Math.Min(Width, Free.Width), Math.Min(Height, Free.Height));

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Width}x{Height}");

    private static WindowSize Free =>
        Sdl.FreeScreen() ?? new WindowSize(GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Width, GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Height);
}
