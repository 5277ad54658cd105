using System.IO.Compression;
using System.Numerics;
using TavinWendle.Builder.Art;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>A sprite drawn in one quality, with what its file says about it. Measures are units.</summary>
internal sealed record Picture(int Width, int Height, Vector2 Size, Vector2 Pivot, Borders Borders, string? TextName, string[] MoreIds, byte[] Pixels, byte[]? Grey)
{
    public static Picture Draw(string file, float pixelsPerUnit)
    {
        SpriteArt art = SpriteArt.Render(file, pixelsPerUnit);
        return new Picture(art.Width, art.Height, new Vector2(art.UnitsWide, art.UnitsHigh),
            new Vector2(art.AnchorX / art.UnitsWide, 1 - art.AnchorY / art.UnitsHigh),
            new Borders(art.Slices[0], art.Slices[1], art.Slices[2], art.Slices[3]), art.TextName, [.. art.MoreIds], art.Pixels,
            art.WantsGrey ? SpriteArt.Render(file, pixelsPerUnit, grey: true).Pixels : null);
    }

    /// <summary>A piece that rises too high above its foot is shown smaller, or it would hide the one on the cell above.</summary>
    public Picture KeepLow()
    {
        const float highest = 119;
        if (Size != new Vector2(128, 160) || MathF.Abs(Pivot.Y - (22f / 160)) > 0.001f)
        {
            return this;
        }
        float height = Size.Y * (1 - Pivot.Y - ((float)FirstDrawnRow() / Height));
        return height > highest ? this with { Size = Size * highest / height } : this;
    }

    private int FirstDrawnRow()
    {
        const byte drawn = 128;
        for (int i = 3; i < Pixels.Length; i += 4)
        {
            if (Pixels[i] > drawn)
            {
                return i / 4 / Width;
            }
        }
        return Height;
    }

    public byte[] ToBytes()
    {
        using MemoryStream bytes = new();
        using (DeflateStream packed = new(bytes, CompressionLevel.Fastest))
        using (BinaryWriter writer = new(packed))
        {
            writer.Write(Width);
            writer.Write(Height);
            foreach (float number in new[] { Size.X, Size.Y, Pivot.X, Pivot.Y, Borders.Left, Borders.Top, Borders.Right, Borders.Bottom })
            {
                writer.Write(number);
            }
            writer.Write(TextName ?? "");
            writer.Write(string.Join(' ', MoreIds));
            writer.Write(Grey is not null);
            writer.Write(Pixels);
            writer.Write(Grey ?? []);
        }
        return bytes.ToArray();
    }

    public static Picture FromBytes(byte[] bytes)
    {
        using BinaryReader reader = new(new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress));
        int width = reader.ReadInt32();
        int height = reader.ReadInt32();
        float Next() => reader.ReadSingle();
        Vector2 size = new(Next(), Next());
        Vector2 pivot = new(Next(), Next());
        Borders borders = new(Next(), Next(), Next(), Next());
        string textName = reader.ReadString();
        string[] moreIds = reader.ReadString().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        bool hasGrey = reader.ReadBoolean();
        int length = width * height * 4;
        return new Picture(width, height, size, pivot, borders, textName.Length == 0 ? null : textName, moreIds,
            reader.ReadBytes(length), hasGrey ? reader.ReadBytes(length) : null);
    }
}
