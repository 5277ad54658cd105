using System.Buffers;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// A page on the graphics card. One that is written whole gets smaller levels too, so that its pictures stay smooth in a
/// small window; one that is filled bit by bit, such as letters, is drawn at its own size.
/// </summary>
internal sealed class TexturePage : Page, IDisposable
{
    private readonly GraphicsDevice m_device;
    private readonly SpareRoom m_room;
    private Texture2D? m_coming;
    private int m_largestLevel;
    private bool m_isDropped;

    public TexturePage(GraphicsDevice device, SpareRoom room, int width, int height, bool target, bool hasLevels = false) : base(width, height)
    {
        (m_device, m_room) = (device, room);
        if (target)
        {
            Texture = new RenderTarget2D(device, width, height, hasLevels, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        }
    }

    public Texture2D? Texture { get; private set; }

    public void Write(Rect area, byte[] pixels)
    {
        bool isWhole = area.Width == Width && area.Height == Height;
        Texture ??= new Texture2D(m_device, Width, Height, isWhole, SurfaceFormat.Color);
        if (!isWhole || Texture.LevelCount == 1)
        {
            Texture.SetData(0, new Rectangle((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height), pixels, 0, pixels.Length);
            return;
        }
        (int width, int height) = (Width, Height);
        for (int level = 0; level < Texture.LevelCount; level++)
        {
            Texture.SetData(level, null, pixels, 0, width * height * 4);
            if (level + 1 < Texture.LevelCount)
            {
                pixels = Halve(pixels, ref width, ref height);
            }
        }
    }

    public void WriteRows(int level, int firstRow, int rows, ReadOnlySpan<byte> pixels)
    {
        if (m_isDropped)
        {
            return;
        }
        (int width, int height) = (Math.Max(1, Width >> level), Math.Max(1, Height >> level));
        if (rows == 0)
        {
            m_room.Leave(m_coming);
            (m_coming, m_largestLevel) = (m_room.Take(width, height), level);
            return;
        }
        if (m_coming is null)
        {
            // The whole sheet came another way meanwhile.
            return;
        }
        int length = rows * width * 4;
        byte[] strip = ArrayPool<byte>.Shared.Rent(length);
        pixels[..length].CopyTo(strip);
        m_coming.SetData(level - m_largestLevel, new Rectangle(0, firstRow, width, rows), strip, 0, length);
        ArrayPool<byte>.Shared.Return(strip);
        if (width == 1 && height == 1)
        {
            m_room.Leave(Texture);
            (Texture, m_coming) = (m_coming, null);
        }
    }

    /// <summary>Takes the pixels of another page in place of its own.</summary>
    public void Take(TexturePage other)
    {
        m_room.Leave(Texture);
        (Texture, other.Texture) = (other.Texture, null);
    }

    /// <summary>Whatever still lies on it is no longer drawn.</summary>
    public void Dispose()
    {
        m_room.Leave(Texture);
        m_room.Leave(m_coming);
        (Texture, m_coming) = (null, null);
        m_isDropped = true;
    }

    private static byte[] Halve(byte[] pixels, ref int width, ref int height)
    {
        (int oldWidth, int oldHeight) = (width, height);
        (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        byte[] half = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
        {
            int upper = Math.Min(2 * y, oldHeight - 1) * oldWidth;
            int lower = Math.Min(2 * y + 1, oldHeight - 1) * oldWidth;
            for (int x = 0; x < width; x++)
            {
                int left = Math.Min(2 * x, oldWidth - 1);
                int right = Math.Min(2 * x + 1, oldWidth - 1);
                for (int channel = 0; channel < 4; channel++)
                {
                    int sum = pixels[(upper + left) * 4 + channel] + pixels[(upper + right) * 4 + channel]
                        + pixels[(lower + left) * 4 + channel] + pixels[(lower + right) * 4 + channel];
                    half[(y * width + x) * 4 + channel] = (byte)((sum + 2) / 4);
                }
            }
        }
        return half;
    }
}
