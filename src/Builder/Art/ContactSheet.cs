/*
 * Turns a list of SVG sprites into one PNG for judging by eye. Draw splits the arguments into
 * options, sources and the target, lets Picture make one labelled cell per file in parallel, and
 * hands the finished cells to Save, which lays them out in rows. Picture renders through SpriteArt
 * and reports a failing file on the error stream, so the sheet is still made from the rest.
 */
using SkiaSharp;

namespace TavinWendle.Builder.Art;

/// <summary>Draws sprites side by side, to look at them: large, at game size, small, and small in grey.</summary>
public static class ContactSheet
{
    private const int Margin = 12;
    private const int MaxWidth = 1500;

    /// <param name="arguments">SVG files or folders, then the PNG file; "ground=#8CCC58" sets the ground, "scale=2" shows only that size.</param>
    public static void Draw(IReadOnlyList<string> arguments)
    {
        string ground = Option(arguments, "ground") ?? "#8CCC58";
        float? scale = Option(arguments, "scale") is { } text ? float.Parse(text) : null;
        // What is left after the options is positional: the last name is the PNG to write, the
        // ones before it are sources. At least one name must remain, or the range below throws.
        string[] names = [.. arguments.Where(a => !a.StartsWith("ground=") && !a.StartsWith("scale="))];
        string[] files = [.. names[..^1].SelectMany(FilesOf)];
        SKBitmap?[] pictures = new SKBitmap?[files.Length];
        // Each run writes only the slot of its own index, so the sheet keeps the order of the
        // files whichever is done first. Failed files leave null there, which OfType drops below.
        Parallel.For(0, files.Length, i => pictures[i] = Picture(files[i], scale));
        Save([.. pictures.OfType<SKBitmap>()], SKColor.Parse(ground), names[^1]);
    }

    /// <summary>
    /// A folder is searched with its subfolders and sorted by ordinal order, so the sheet looks
    /// alike on each run. Any other name passes unchanged, which lets "tent.svg~red=blue" through
    /// to SpriteArt.
    /// </summary>
    private static IEnumerable<string> FilesOf(string name) => Directory.Exists(name)
        ? Directory.EnumerateFiles(name, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        : [name];

    private static string? Option(IReadOnlyList<string> arguments, string name) =>
        arguments.FirstOrDefault(a => a.StartsWith(name + "="))?[(name.Length + 1)..];

    private static SKBitmap? Picture(string file, float? scale)
    {
        try
        {
            SpriteArt art = SpriteArt.Render(file, scale ?? 2);
            if (art.IsCutOff)
            {
                Console.Error.WriteLine($"{file}: cut off at the edge");
            }

            using SKBitmap full = Bitmap(art);
            using SKBitmap grey = Bitmap(SpriteArt.Render(file, scale ?? 2, grey: true));
            // Fits the longer side into 64 pixels: a sprite of 200 x 100 units gets .32 and
            // becomes 64 x 32.
            float small = 64 / Math.Max(art.UnitsWide, art.UnitsHigh);
            float game = Math.Min(.82f, 400 / art.UnitsWide);
            float[] sizes = scale is null ? [Math.Min(1.5f, 600 / art.UnitsWide), game, small, small] : [scale.Value];
            // The 70 hold a gap of 4 and the small picture of at most 64. For 200 x 100 units the
            // large one is 300 wide and the lower row 164 + 70 = 234, so the cell takes 300.
            float width = sizes.Length == 1 ? sizes[0] * art.UnitsWide : Math.Max(sizes[0] * art.UnitsWide, (game * art.UnitsWide) + 70);
            // The 132 hold the two small pictures, one 66 below the other. The 16 added to the
            // cell afterwards are for the file name.
            float height = sizes.Length == 1 ? sizes[0] * art.UnitsHigh : (sizes[0] * art.UnitsHigh) + Math.Max(game * art.UnitsHigh, 132) + 4;
            SKBitmap cell = new((int)width + 1, (int)height + 16);
            using SKCanvas canvas = new(cell);
            canvas.Clear(SKColors.Transparent);
            Put(canvas, full, art, 0, 0, sizes[0]);
            if (sizes.Length > 1)
            {
                float below = sizes[0] * art.UnitsHigh;
                Put(canvas, full, art, 0, below, sizes[1]);
                Put(canvas, full, art, (game * art.UnitsWide) + 4, below, small);
                Put(canvas, grey, art, (game * art.UnitsWide) + 4, below + 66, small);
            }

            using SKFont font = new(SKTypeface.Default, 11);
            using SKPaint ink = new() { Color = SKColors.Black, IsAntialias = true };
            canvas.DrawText(Path.GetFileNameWithoutExtension(file), 2, height + 11, SKTextAlign.Left, font, ink);
            return cell;
        }
        catch (Exception error)
        {
            Console.Error.WriteLine($"{file}: {error.Message}");
            return null;
        }
    }

    private static void Put(SKCanvas canvas, SKBitmap picture, SpriteArt art, float x, float y, float scale)
    {
        using SKImage image = SKImage.FromBitmap(picture);
        // The place is reckoned in units, not in the bitmap's pixels, so a sprite rendered with
        // more detail still appears at the same size.
        SKRect place = SKRect.Create(x, y, scale * art.UnitsWide, scale * art.UnitsHigh);
        canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    private static SKBitmap Bitmap(SpriteArt art)
    {
        SKBitmap bitmap = new(art.Width, art.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        art.Pixels.CopyTo(bitmap.GetPixelSpan());
        return bitmap;
    }

    private static void Save(SKBitmap[] pictures, SKColor ground, string file)
    {
        List<(SKBitmap Picture, int X, int Y)> places = [];
        (int x, int y, int row, int width) = (Margin, Margin, 0, 0);
        foreach (SKBitmap picture in pictures)
        {
            // The first test keeps a cell that is wider than a whole row from breaking the line
            // before itself; it stands in its row and widens the sheet. With cells of 700, 700 and
            // 200, the third would end at 1648 and starts a new row.
            if (x > Margin && x + picture.Width + Margin > MaxWidth)
            {
                (x, y, row) = (Margin, y + row + Margin, 0);
            }

            places.Add((picture, x, y));
            x += picture.Width + Margin;
            row = Math.Max(row, picture.Height);
            width = Math.Max(width, x);
        }

        using SKBitmap sheet = new(Math.Max(width, 1), y + row + Margin);
        using SKCanvas canvas = new(sheet);
        canvas.Clear(ground);
        places.ForEach(place => canvas.DrawBitmap(place.Picture, place.X, place.Y, SKSamplingOptions.Default));
        canvas.Flush();
        using FileStream stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
