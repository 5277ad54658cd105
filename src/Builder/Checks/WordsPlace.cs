using System.Numerics;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Which place would be free for the words of whoever speaks on a map.</summary>
internal static class WordsPlace
{
    private const int Step = 30;

    /// <summary>Beside and above his head, or below it at his feet.</summary>
    private static readonly Vector2[] s_places =
    [
        .. Enumerable.Range(-5, 11).SelectMany(static x => ((int[])[0, 1, 2, 3, 4, 5, 6, 7, 8, -4, -5, -6]).Select(y => new Vector2(x * Step, y * Step)))
            .OrderBy(static place => place.Length()),
    ];

    /// <summary>As it stands in a story, the nearest one.</summary>
    public static string FindFree()
    {
        MapDialogDef words = DialogRebuild.Open!.Def.Owner!.GetComponents<MapDialogDef>().First(static one => one.IsOpen);
        Vector2 now = words.Place;
        Vector2? free = s_places.Cast<Vector2?>().FirstOrDefault(place => IsFree(words, place!.Value));
        words.Place = now;
        words.TakePlace();
        return free is { } found ? $"place=\"{found.X:0} {found.Y:0}\" is free" : "no place near is free";
    }

    private static bool IsFree(MapDialogDef words, Vector2 place)
    {
        words.Place = place;
        words.TakePlace();
        // Buttons step back.
        return Sights.FindHidden(SightKind.Words).All(static one => one.Hidden.Kind == SightKind.Buttons);
    }
}
