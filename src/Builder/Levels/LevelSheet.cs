using System.Xml.Linq;
using SkiaSharp;
using TavinWendle.Builder.Art;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>Draws the fields of many levels side by side, to see whether they look made.</summary>
internal sealed class LevelSheet(string root)
{
    private const int Cell = 34;
    private const int Room = 8;
    private const int Side = (6 * Cell) + Room;
    private const int Line = 16;
    private const int InRow = 10;

    private static readonly Dictionary<string, string> s_pictures = new()
    {
        ["E1"] = "chest_closed", ["E2"] = "wall_2", ["E3"] = "ice_4", ["E4"] = "sprout_1", ["G1"] = "gbox", ["TB"] = "TimeBomb", ["CR"] = "Crystal", ["LT"] = "Saw",
    };

    private readonly Dictionary<string, SKBitmap?> m_drawn = [];

    public void Draw(string[] files, string picture)
    {
        int rows = (files.Length + InRow - 1) / InRow;
        using SKBitmap sheet = new((Side * Math.Min(InRow, files.Length)) + Room, (rows * (Side + Line)) + Room);
        using SKCanvas canvas = new(sheet);
        canvas.Clear(SKColor.Parse("#6FAE4A"));
        for (int i = 0; i < files.Length; i++)
        {
            canvas.Save();
            canvas.Translate(Room + (i % InRow * Side), Room + (i / InRow * (Side + Line)));
            Draw(canvas, ContentFile.Parse(File.ReadAllText(files[i]), files[i]), Path.GetFileNameWithoutExtension(files[i]));
            canvas.Restore();
        }
        using FileStream stream = File.Create(picture);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private void Draw(SKCanvas canvas, XElement level, string name)
    {
        XElement field = level.Element("field")!;
        string[][] cells = LevelGrid.RowsOf(field.Element("cells")?.Value ?? "");
        string[][] fog = LevelGrid.RowsOf(field.Element("modifiers")?.Value ?? "");
        string[][] belt = LevelGrid.RowsOf(field.Element("carousel")?.Value ?? "");
        using SKPaint ground = new() { IsAntialias = true };
        using SKFont font = new(SKTypeface.Default, 12);
        using SKPaint ink = new() { Color = SKColors.Black, IsAntialias = true };
        string goals = string.Join(' ', level.Element("missions")!.Attributes().Select(static goal => $"{goal.Name.LocalName.Replace("MovesLimit", "")} {goal.Value}"));
        canvas.DrawText($"{name[6..]}: {goals}", 0, 10, SKTextAlign.Left, font, ink);
        canvas.Translate(0, Line);
        for (int y = 0; y < cells.Length; y++)
        {
            for (int x = 0; x < cells[y].Length; x++)
            {
                if (cells[y][x] == Field.NoCell)
                {
                    continue;
                }
                string mark = $"{x}-{cells.Length - 1 - y}";
                SKRect place = SKRect.Create(x * Cell, y * Cell, Cell - 2, Cell - 2);
                ground.Color = SKColor.Parse(belt.Length > 0 && belt[y][x] != Field.NoCell ? "#B9A58A" : "#E9DDB0");
                canvas.DrawRoundRect(place, 4, 4, ground);
                Put(canvas, cells[y][x], place);
                if (field.Element($"soulgroup_{mark.Replace('-', '_')}_layer_1") is { } lying)
                {
                    Put(canvas, lying.Element("mud") is null ? "Cloud" : "Swamp", place);
                }
                if ((string?)field.Element($"soul_{mark}")?.Attribute("type") is "PieceWithCargoSoul" or "ChainMasterSoul" or "BlizzardMasterSoul")
                {
                    ground.Color = SKColors.Crimson;
                    canvas.DrawCircle(place.Right - 5, place.Top + 5, 4, ground);
                }
                if (fog.Length > 0 && fog[y][x] == "FF")
                {
                    ground.Color = new SKColor(255, 255, 255, 150);
                    canvas.DrawRoundRect(place, 4, 4, ground);
                }
            }
        }
    }

    private void Put(SKCanvas canvas, string piece, SKRect place)
    {
        if (piece == Field.Free)
        {
            return;
        }
        string name = s_pictures.GetValueOrDefault(piece, piece);
        if (!m_drawn.TryGetValue(name, out SKBitmap? picture))
        {
            m_drawn[name] = picture = Render(Path.Combine(root, $"content/game/art/Pieces/{name}.svg"));
        }
        if (picture is not null)
        {
            float scale = Math.Min(place.Width / picture.Width, place.Height / picture.Height);
            canvas.DrawBitmap(picture, SKRect.Create(place.MidX - (picture.Width * scale / 2), place.Bottom - (picture.Height * scale), picture.Width * scale, picture.Height * scale), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
    }

    private static SKBitmap? Render(string file)
    {
        if (!File.Exists(file))
        {
            return null;
        }
        SpriteArt art = SpriteArt.Render(file, 0.6f);
        SKBitmap bitmap = new(art.Width, art.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        art.Pixels.CopyTo(bitmap.GetPixelSpan());
        return bitmap;
    }
}
