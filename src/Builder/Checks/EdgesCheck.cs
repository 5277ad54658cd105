using TavinWendle.Builder.Art;

namespace TavinWendle.Builder;

/// <summary>Finds pictures whose outline runs into their edge: in the game they look cut off with a knife.</summary>
internal static class EdgesCheck
{
    /// <summary>Half a pixel a unit is enough to see it.</summary>
    private const float Detail = 0.5f;

    public static void Run(GameContent content, BuildLog log) =>
        Parallel.ForEach(content.Files.Where(static file => file.Kind == FileKind.Picture), file =>
        {
            try
            {
                if (SpriteArt.Render(file.File.Path, Detail).IsCutOff)
                {
                    log.Add(file.File.Path, "the drawing touches the edge of its viewBox and is cut off there");
                }
            }
            catch (Exception error)
            {
                log.Add(file.File.Path, error.Message);
            }
        });
}
