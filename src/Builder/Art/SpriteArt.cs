/*
 * Renders one SVG sprite to raw pixels and carries along what its root element says for later use.
 * Render is the only way in: it loads the source, lets the constructor read the root's attributes,
 * and then paints the shadow, and for each layer its dark line and the layer itself, onto one
 * canvas. Pixels are copied out at the end, and only then can the edge be checked and the grey be
 * made. Sizes in the SVG are design units; Render multiplies them by the pixels per unit.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace TavinWendle.Builder.Art;

/// <summary>A drawn sprite: its pixels and what its root element says about it.</summary>
public sealed class SpriteArt
{
    /// <summary>
    /// In design units, for each layer or root without a data-line of its own; a data-line of 0
    /// turns the line off.
    /// </summary>
    private const double LineWidth = 2.2;

    private SpriteArt(SvgSource source)
    {
        XElement root = source.Root;
        double[] box = Numbers(root, "viewBox") ?? throw new FormatException($"{source.Files[0]}: no viewBox");
        (UnitsWide, UnitsHigh) = ((float)box[2], (float)box[3]);
        // Without an anchor the sprite stands on its centre.
        double[] anchor = Numbers(root, "data-anchor") ?? [box[2] / 2, box[3] / 2];
        (AnchorX, AnchorY) = ((float)anchor[0], (float)anchor[1]);
        Slices = [.. (Numbers(root, "data-slice") ?? [0, 0, 0, 0]).Select(side => (float)side)];
        TextName = root.Attribute("data-text")?.Value;
        MoreIds = root.Attribute("data-ids")?.Value.Split(' ') ?? [];
        // The mere presence of the attribute counts, whatever its value.
        WantsGrey = root.Attribute("data-grey") is not null;
        Files = source.Files;
    }

    /// <summary>Size of the picture in pixels.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>Red, green, blue, alpha; premultiplied; rows from the top.</summary>
    public byte[] Pixels { get; private set; } = [];

    /// <summary>Size in design units.</summary>
    public float UnitsWide { get; }

    public float UnitsHigh { get; }

    /// <summary>The point that stands on the object's place, in units from the upper left corner.</summary>
    public float AnchorX { get; }

    public float AnchorY { get; }

    /// <summary>Borders that keep their size when the picture is stretched: left, top, right, bottom; all 0 without.</summary>
    public IReadOnlyList<float> Slices { get; }

    /// <summary>The name under which texts show this sprite, if they may.</summary>
    public string? TextName { get; }

    /// <summary>Further icon ids of the same picture.</summary>
    public IReadOnlyList<string> MoreIds { get; }

    /// <summary>A grey picture is wanted beside this one.</summary>
    public bool WantsGrey { get; }

    /// <summary>All files that the picture is made of.</summary>
    public IReadOnlyList<string> Files { get; }

    /// <summary>Something that should have a line all around reaches the edge of the picture.</summary>
    public bool IsCutOff { get; private set; }

    /// <param name="svgFile">A file, perhaps with swapped materials behind it: "tent.svg~red=blue".</param>
    public static SpriteArt Render(string svgFile, float pixelsPerUnit, bool grey = false)
    {
        SvgSource source = SvgSource.Load(svgFile);
        SpriteArt art = new(source);
        // A sprite can ask for a finer picture than the rest: data-detail 2 doubles its pixels,
        // while its units stay the same.
        pixelsPerUnit *= (float)(Numbers(source.Root, "data-detail")?[0] ?? 1);
        // Rounded up, so that a broken last pixel is not lost: 33.3 units at 2 pixels each give
        // 67.
        art.Width = (int)MathF.Ceiling(art.UnitsWide * pixelsPerUnit);
        art.Height = (int)MathF.Ceiling(art.UnitsHigh * pixelsPerUnit);
        SKImageInfo format = new(art.Width, art.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKBitmap result = new(format);
        using SKCanvas canvas = new(result);
        canvas.Clear(SKColors.Transparent);
        if (Numbers(source.Root, "data-shadow") is { } shadow)
        {
            DrawShadow(canvas, shadow, pixelsPerUnit);
        }

        // Each layer gets its line before the next one is drawn, so an upper layer's line also
        // shows on top of the layers below it.
        foreach (XElement layer in source.Layers())
        {
            using SKBitmap drawing = Draw(layer, format, pixelsPerUnit);
            double line = Numbers(layer, "data-line")?[0] ?? LineWidth;
            SKRectI drawn = line > 0 ? Drawn(drawing) : SKRectI.Empty;
            if (!drawn.IsEmpty)
            {
                float width = (float)line * pixelsPerUnit;
                // Room for the blur, which would otherwise be cut off straight. At 2 pixels per
                // unit the usual line is 4.4 wide and the part grows by 14 on each side. It may
                // pass the picture's border; the canvas clips it when it is drawn back.
                drawn.Inflate((int)(3 * width) + 1, (int)(3 * width) + 1);
                using SKBitmap silhouette = Silhouette(drawing, drawn, width);
                canvas.DrawBitmap(silhouette, drawn.Left, drawn.Top, SKSamplingOptions.Default);
            }

            canvas.DrawBitmap(drawing, 0, 0, SKSamplingOptions.Default);
        }

        canvas.Flush();
        // A copy, because the bitmap is disposed when the method ends.
        art.Pixels = result.GetPixelSpan().ToArray();
        // Here the root's data-line decides, not that of the layers, and ReachesEdge needs the
        // pixels set just before.
        art.IsCutOff = (Numbers(source.Root, "data-line")?[0] ?? LineWidth) > 0 && art.ReachesEdge();
        if (grey)
        {
            MakeGrey(art.Pixels);
        }

        return art;
    }

    private bool ReachesEdge()
    {
        for (int y = 0; y < Height; y++)
        {
            // The top and bottom rows are looked through entirely, the others only at both ends:
            // with a width of 100, x is 0 and then 99. The inner Max keeps the step from being 0
            // in a picture one pixel wide.
            int step = y == 0 || y == Height - 1 ? 1 : Math.Max(1, Width - 1);
            for (int x = 0; x < Width; x += step)
            {
                // The fourth byte is alpha; up to 60 of 255 counts as a faint fringe and is let
                // pass.
                if (Pixels[(((y * Width) + x) * 4) + 3] > 60)
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>
    /// The caller owns the bitmap returned. The layer must have a viewBox, and its width and height
    /// are overwritten.
    /// </summary>
    private static SKBitmap Draw(XElement drawn, SKImageInfo format, float scale)
    {
        double[] box = Numbers(drawn, "viewBox")!;
        // With the size equal to the viewBox one SVG unit is drawn as one unit, so the canvas
        // scale alone decides the pixels.
        drawn.SetAttributeValue("width", box[2]);
        drawn.SetAttributeValue("height", box[3]);
        using SKSvg svg = new();
        SKPicture picture = svg.FromSvg(drawn.ToString(SaveOptions.DisableFormatting))
            ?? throw new FormatException("the drawing is empty");
        SKBitmap drawing = new(format);
        using SKCanvas canvas = new(drawing);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return drawing;
    }

    private static void DrawShadow(SKCanvas canvas, double[] shadow, float scale)
    {
        // Centre x and y, then the two radii, all in units, and perhaps an opacity from 0 to 1.
        // The blur follows the vertical radius, so a flatter shadow has a sharper rim.
        float[] s = [.. shadow.Select(number => (float)number)];
        using SKMaskFilter soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .28f * s[3] * scale);
        using SKPaint paint = new()
        {
            Color = new SKColor(0x2A, 0x18, 0x40, (byte)(255 * (s.Length > 4 ? s[4] : .42f))),
            MaskFilter = soft,
            IsAntialias = true,
        };
        canvas.DrawOval(s[0] * scale, s[1] * scale, s[2] * scale, s[3] * scale, paint);
    }

    /// <summary>The part of the picture in which anything is drawn.</summary>
    private static SKRectI Drawn(SKBitmap picture)
    {
        // One number per pixel, so a single comparison tells whether any of its four bytes is set.
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        (int width, int first) = (picture.Width, pixels.IndexOfAnyExcept(0u));
        if (first < 0)
        {
            return SKRectI.Empty;
        }

        (int top, int bottom) = (first / width, pixels.LastIndexOfAnyExcept(0u) / width);
        (int left, int right) = (width, 0);
        // Top and bottom are known from the first and last pixel set; left and right need each row
        // between them. Empty rows in between yield -1 and are passed over.
        for (int y = top; y <= bottom; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * width, width);
            int start = row.IndexOfAnyExcept(0u);
            if (start >= 0)
            {
                left = Math.Min(left, start);
                right = Math.Max(right, row.LastIndexOfAnyExcept(0u));
            }
        }

        // Right and bottom lie one past the last pixel, as the rectangle excludes them.
        return new SKRectI(left, top, right + 1, bottom + 1);
    }

    // One dark line around the whole: the blurred picture in dark, cut off where it is still a tenth there.
    private static SKBitmap Silhouette(SKBitmap drawing, SKRectI part, float width)
    {
        // Beside a straight edge a blur falls to a tenth at about 1.28 sigma, and 1.28 x .78 is 1,
        // so the line comes out as wide as asked.
        float sigma = .78f * width;
        SKBitmap line = new(drawing.Info.WithSize(part.Width, part.Height));
        using (SKCanvas canvas = new(line))
        using (SKImageFilter blur = SKImageFilter.CreateBlur(sigma, sigma))
        using (SKPaint paint = new() { ImageFilter = blur })
        {
            canvas.Clear(SKColors.Transparent);
            // Shifted so that the part's corner lands on 0, 0; Render puts the result back at the
            // same corner.
            canvas.DrawBitmap(drawing, -part.Left, -part.Top, SKSamplingOptions.Default, paint);
            canvas.Flush();
        }

        // At a tenth, the blur of a straight edge falls by about .175 / sigma per pixel. This
        // factor makes that 1 per pixel, so the line ends smoothly within about one pixel at any
        // width.
        float steepness = sigma / .175f;
        Span<byte> pixels = line.GetPixelSpan();
        for (int i = 0; i < pixels.Length; i += 4)
        {
            float there = pixels[i + 3] / 255f;
            float alpha = there <= 0 ? 0 : Math.Clamp(((there - .1f) * steepness) + .5f, 0, 1);
            // The colours are premultiplied, so they must grow with the alpha. Where .2 was there
            // and alpha becomes 1, a red of 40 turns into 40 x 5 x .34 = 68. Nothing there means
            // 0, which also avoids the division.
            float strength = there <= 0 ? 0 : alpha / there;
            pixels[i] = (byte)Math.Min(255, pixels[i] * strength * .34f);
            pixels[i + 1] = (byte)Math.Min(255, pixels[i + 1] * strength * .22f);
            pixels[i + 2] = (byte)Math.Min(255, pixels[i + 2] * strength * .28f);
            pixels[i + 3] = (byte)(255 * alpha);
        }

        return line;
    }

    private static void MakeGrey(byte[] pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            // The weights add up to 1, so the grey never exceeds the premultiplied alpha, which
            // stays as it is.
            byte light = (byte)((pixels[i] * .3f) + (pixels[i + 1] * .59f) + (pixels[i + 2] * .11f));
            pixels[i] = pixels[i + 1] = pixels[i + 2] = light;
        }
    }

    /// <summary>
    /// Null means that the attribute is missing, so callers can put their own default behind it.
    /// Spaces and commas both separate, and the point is the decimal sign in any culture.
    /// </summary>
    private static double[]? Numbers(XElement root, string attribute) =>
        root.Attribute(attribute)?.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(number => double.Parse(number, CultureInfo.InvariantCulture)).ToArray();
}
