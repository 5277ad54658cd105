/*
 * Tries each row count from one to the number of flags, keeps the one that leaves them largest,
 * centres the grid on the host and fits the host's box to it.
 */
namespace TavinWendle;

/// <summary>Lays the flags of all languages in rows and ends with the last. If they don't fit into its box, they become smaller.</summary>
[Needs(typeof(UiRect))]
public sealed class FlagShelf : Component
{
    protected override void OnStarted()
    {
        IReadOnlyList<SceneObject> flags = Host.Children;
        Vector2 flag = flags[0].Rect!.FullSize;
        Vector2 box = Host.Rect!.FullSize;
        // On a tie the first count wins, so no row stays empty: 5 flags may take 3 rows of 2,
        // never 4.
        int rows = Enumerable.Range(1, flags.Count).MaxBy(ScaleIn);
        int inRow = LongestOf(rows);
        Vector2 place = PlaceIn(rows);
        for (int i = 0; i < flags.Count; i++)
        {
            int row = i / inRow;
            int neighbours = Math.Min(inRow, flags.Count - row * inRow);
            // A shorter last row is centred too: its 2 flags get x -0.5 and 0.5.
            Vector2 fromMiddle = new(i % inRow - (neighbours - 1) / 2f, (rows - 1) / 2f - row);
            flags[i].LocalPosition = new Vector3(fromMiddle * place, 0);
            flags[i].Scale = new Vector3(ScaleIn(rows));
        }
        Host.Rect.FullSize = new Vector2(inRow, rows) * place;

        int LongestOf(int count) => (flags.Count + count - 1) / count;

        // The cap at the flag's own size keeps the scale at 1 or below.
        Vector2 PlaceIn(int count) => Vector2.Min(flag, box / new Vector2(LongestOf(count), count));

        float ScaleIn(int count)
        {
            Vector2 share = PlaceIn(count) / flag;
            return MathF.Min(share.X, share.Y);
        }
    }
}
