using System.Numerics;
using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>
/// The only door to the graphics card. Everything is drawn as quads of four vertices: upper left, upper right,
/// lower left, lower right. Places are pixels of the picture or target from its lower left corner.
/// </summary>
public interface IDisplay
{
    /// <summary>A page of pixels that can be drawn. A target can also be drawn into.</summary>
    Page NewPage(int width, int height, bool target);

    /// <summary>Whether its largest picture shows more than about one pixel a unit.</summary>
    bool ShowsFineDetail => true;

    /// <summary>Nobody looks for now: targets are drawn, frames are not.</summary>
    bool IsAsleep => false;

    /// <summary>
    /// Writes whole rows of one level, with which the bytes begin. Each level is half as wide and high as the one before.
    /// Without rows it makes room for this level and all smaller ones. They show in place of what was there once the last
    /// of them is written.
    /// </summary>
    void WriteRows(Page sheet, int level, int firstRow, int rows, ReadOnlySpan<byte> pixels)
    {
        if (level == 0 && rows > 0)
        {
            Write(sheet, new Rect(0, firstRow, sheet.Width, rows), pixels[..(rows * sheet.Width * 4)].ToArray());
        }
    }

    /// <summary>Writes premultiplied red, green, blue, alpha; rows go down from the upper left corner.</summary>
    void Write(Page page, Rect area, byte[] pixels);

    /// <summary>Empties the target, or the picture in the window, and draws the calls in their order.</summary>
    void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls);

    /// <summary>Gives a target that will stay as it is smaller levels, so that it looks calm when it is drawn small.</summary>
    void Smooth(Page target)
    {
    }

    /// <summary>The page is no longer used.</summary>
    void Drop(Page page);

    /// <summary>The pixels of a target, or of the picture as it was drawn last: as in <see cref="Write"/>. Slow.</summary>
    byte[] Read(Page? target);
}

/// <summary>A sheet of pixels that sprites, letters or targets lie on. Displays derive their own from it.</summary>
public class Page(int width, int height)
{
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Where its pixels come from, if they lie in a pack.</summary>
    internal PackedSheet? Sheet { get; set; }
}

public enum Blend
{
    /// <summary>Premultiplied colours; a vertex alpha of 0 adds light.</summary>
    Normal,

    /// <summary>Takes away what is there, by the alpha of what is drawn.</summary>
    Erase,
}

/// <summary>A run of quads of one page. The crop is in pixels like the vertices.</summary>
public readonly record struct DrawCall(Page Page, int FirstQuad, int Quads, Rect Crop, Blend Blend, uint Flash = 0xffffffff);

/// <summary>
/// One corner of a quad: x and y in pixels; z is the share of the flash colour, 0 to 1, that covers the picture.
/// The colour is premultiplied, red in the lowest byte; u and v go from 0 to 1, v downwards.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct Vertex
{
    public Vector3 At;
    public uint Color;
    public Vector2 Uv;
}
