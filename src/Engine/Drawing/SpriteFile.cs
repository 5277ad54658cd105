using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Takes a sprite off its sheet, as a picture file of its own.</summary>
public static class SpriteFile
{
    /// <summary>A PNG of the sprite as the sheet holds it; empty where nothing is drawn.</summary>
    public static byte[] ToPng(Sprite sprite)
    {
        (int width, int height) = ((int)sprite.Source.Width, (int)sprite.Source.Height);
        Rect area = new(0, 0, width, height);
        Quads quads = new();
        quads.Begin(Matrix3x2.Identity, Color.White, 0, Color.White, isAdditive: false);
        quads.Add(sprite.Page, sprite.Source, area);
        FrameBuilder frame = new();
        frame.Add(quads, area);
        frame.Finish();

        IDisplay display = Screen.Display;
        Page target = display.NewPage(width, height, target: true);
        Painter.Draw(target, frame);
        byte[] pixels = display.Read(target);
        display.Drop(target);
        if (pixels.Length == 0)
        {
            return [];
        }
        using MemoryStream file = new();
        Png.Write(file, width, height, pixels);
        return file.ToArray();
    }
}
