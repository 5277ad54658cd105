using System.Xml.Linq;
using TavinWendle.Builder.Art;

namespace TavinWendle.Builder;

/// <summary>Finds pictures whose outline runs into their edge: in the game they look cut off with a knife.</summary>
internal static class EdgesCheck
{
    /// <summary>One pixel a unit is enough to see it.</summary>
    private const float Detail = 1;

    /// <summary>More than the rim of a soft shadow.</summary>
    private const byte Drawn = 60;

    public static void Run(GameContent content, BuildLog log, BuildProgress progress)
    {
        ShelfFile[] pictures = [.. content.Files.Where(static file => file.Kind == FileKind.Picture)];
        progress.Expect(pictures.Length);
        Parallel.ForEach(pictures, file =>
        {
            try
            {
                SpriteArt art = SpriteArt.Render(file.File.Path, Detail);
                string? open = (string?)XElement.Load(file.File.Path).Attribute("data-open");
                if (art.IsCutOff && TouchedSides(art).Where(side => side != open).ToArray() is { Length: > 0 } sides)
                {
                    log.Add(file.File.Path, $"the drawing is cut off at the {string.Join(" and ", sides)}: make the viewBox larger");
                }
            }
            catch (Exception error)
            {
                log.Add(MakingFault.OfPicture(file.File.Path, error));
            }
            progress.Advance();
        });
    }

    private static IEnumerable<string> TouchedSides(SpriteArt art)
    {
        IEnumerable<int> across = Enumerable.Range(0, art.Width);
        IEnumerable<int> down = Enumerable.Range(0, art.Height);
        (string Side, bool IsTouched)[] sides =
        [
            ("left", down.Any(y => IsDrawn(0, y))), ("top", across.Any(x => IsDrawn(x, 0))),
            ("right", down.Any(y => IsDrawn(art.Width - 1, y))), ("bottom", across.Any(x => IsDrawn(x, art.Height - 1))),
        ];
        return sides.Where(static side => side.IsTouched).Select(static side => side.Side);

        bool IsDrawn(int x, int y) => art.Pixels[(((y * art.Width) + x) * 4) + 3] > Drawn;
    }
}
