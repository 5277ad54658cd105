using System.Globalization;
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A template, scene or other described thing: the text file that describes it, and whether it shares that file.</summary>
public sealed record PackedThing(string Name, string Entry, bool SharesFile);

/// <summary>A sheet of sprites: premultiplied bytes, with all smaller levels.</summary>
public sealed record PackedPage(string Entry, int Width, int Height)
{
    /// <summary>The sheet's pictures are seldom seen on a map: it is not fetched ahead.</summary>
    public bool IsSeldom { get; init; }

    /// <summary>The sheet has two pixels a unit.</summary>
    public bool IsFine { get; init; }
}

/// <summary>A picture on a sheet. All measures but the place on the sheet are units.</summary>
public sealed record PackedSprite(string Id, int Page, Rect Source, Vector2 Size, Vector2 Pivot, Borders Borders)
{
    /// <summary>Place of the same picture in grey, if there is one: its sheet and its upper left corner.</summary>
    public (int Page, float X, float Y)? Grey { get; init; }

    /// <summary>The name under which texts show it.</summary>
    public string? TextName { get; init; }
}

/// <summary>The list of what a pack holds, as text: one thing a line, its parts with tabs between them.</summary>
public sealed class PackIndex
{
    public const string EntryName = "index";

    public List<PackedThing> Things { get; } = [];
    public List<PackedPage> Pages { get; } = [];
    public List<PackedSprite> Sprites { get; } = [];

    /// <summary>Texts and other data by name.</summary>
    public List<string> Texts { get; } = [];

    public List<string> Sounds { get; } = [];

    public string Write()
    {
        IEnumerable<string> lines =
        [
            .. Things.Select(static thing => Line("thing", thing.Name, thing.Entry, thing.SharesFile ? 1 : 0)),
            .. Pages.Select(static page => Line("page", page.Entry, page.Width, page.Height, page.IsSeldom ? 1 : 0, page.IsFine ? 1 : 0)),
            .. Sprites.Select(static sprite => Line("sprite", sprite.Id, sprite.Page,
                sprite.Source.X, sprite.Source.Y, sprite.Source.Width, sprite.Source.Height,
                sprite.Size.X, sprite.Size.Y, sprite.Pivot.X, sprite.Pivot.Y,
                sprite.Borders.Left, sprite.Borders.Top, sprite.Borders.Right, sprite.Borders.Bottom,
                sprite.Grey?.Page ?? -1, sprite.Grey?.X ?? 0, sprite.Grey?.Y ?? 0, sprite.TextName ?? "")),
            .. Texts.Select(static name => Line("text", name)),
            .. Sounds.Select(static name => Line("sound", name)),
        ];
        return string.Concat(lines.Select(static line => line + "\n"));
    }

    /// <summary>Throws if the text is no such list.</summary>
    public static PackIndex Read(string text)
    {
        PackIndex index = new();
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = line.Split('\t');
            switch (parts[0])
            {
                case "thing":
                    index.Things.Add(new PackedThing(parts[1], parts[2], parts[3] == "1"));
                    break;
                case "page":
                    index.Pages.Add(new PackedPage(parts[1], int.Parse(parts[2]), int.Parse(parts[3])) { IsSeldom = parts[4] == "1", IsFine = parts[5] == "1" });
                    break;
                case "sprite":
                    index.Sprites.Add(ReadSprite(parts));
                    break;
                case "text":
                    index.Texts.Add(parts[1]);
                    break;
                case "sound":
                    index.Sounds.Add(parts[1]);
                    break;
                default:
                    throw new InvalidDataException($"a pack cannot hold a \"{parts[0]}\"");
            }
        }
        return index;
    }

    private static PackedSprite ReadSprite(string[] parts)
    {
        float Number(int place) => float.Parse(parts[place], CultureInfo.InvariantCulture);
        int grey = int.Parse(parts[15]);
        return new PackedSprite(parts[1], int.Parse(parts[2]), new Rect(Number(3), Number(4), Number(5), Number(6)),
            new Vector2(Number(7), Number(8)), new Vector2(Number(9), Number(10)),
            new Borders(Number(11), Number(12), Number(13), Number(14)))
        {
            Grey = grey < 0 ? null : (grey, Number(16), Number(17)),
            TextName = parts[18].Length == 0 ? null : parts[18],
        };
    }

    private static string Line(params object[] parts) =>
        string.Join('\t', parts.Select(static part => Convert.ToString(part, CultureInfo.InvariantCulture)));
}
