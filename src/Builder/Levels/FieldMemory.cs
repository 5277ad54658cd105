using System.Xml.Linq;

namespace TavinWendle.Builder.Levels;

/// <summary>The fields that exist already, so that no new one is too much like them.</summary>
internal sealed class FieldMemory(IReadOnlyList<Shape> shapes)
{
    private const double MostInCommon = 0.6;
    private const int LevelsBetweenEqualShapes = 12;

    private readonly Dictionary<int, (string[,] Pieces, string? Shape)> m_known = [];

    /// <summary>Reads a level file, whoever made it.</summary>
    public void Remember(int index, XElement level)
    {
        string[] rows = level.Element("field")!.Element("cells")!.Value.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        string[][] words = [.. rows.Reverse().Select(static row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
        string[,] pieces = new string[words[0].Length, words.Length];
        foreach (CellPoint cell in BoardCells.Of(pieces))
        {
            pieces[cell.x, cell.y] = words[cell.y][cell.x];
        }
        m_known[index] = (pieces, FindShape(pieces));
    }

    public void Remember(int index, Field field) => m_known[index] = (Copy(field), field.Shape.Name);

    public void Forget(int index) => m_known.Remove(index);

    public int CountUses(Shape shape) => m_known.Values.Count(known => known.Shape == shape.Name);

    public bool IsUsedNear(Shape shape, int index) =>
        m_known.Any(known => known.Value.Shape == shape.Name && Math.Abs(known.Key - index) <= LevelsBetweenEqualShapes && known.Key != index);

    public bool IsTooLike(Field field, int index)
    {
        string[,] pieces = Copy(field);
        string[][,] turned = [.. Enumerable.Range(0, 8).Select(way => Pictures.Turn(pieces, way))];
        return m_known.Any(known => known.Key != index && turned.Any(one => Common(one, known.Value.Pieces) > MostInCommon));
    }

    private static string[,] Copy(Field field)
    {
        string[,] pieces = new string[field.Width, field.Height];
        foreach (CellPoint cell in BoardCells.Of(pieces))
        {
            pieces[cell.x, cell.y] = field[cell];
        }
        return pieces;
    }

    /// <summary>How much two fields share of their cells and, above all, of what stands on them.</summary>
    private static double Common(string[,] one, string[,] other)
    {
        int shared = 0;
        int all = 0;
        for (int x = 0; x < Math.Max(one.GetLength(0), other.GetLength(0)); x++)
        {
            for (int y = 0; y < Math.Max(one.GetLength(1), other.GetLength(1)); y++)
            {
                string first = At(one, x, y);
                string second = At(other, x, y);
                all += first != Field.NoCell || second != Field.NoCell ? 1 : 0;
                shared += first != Field.NoCell && second != Field.NoCell ? 1 : 0;
                bool isTaken = first is not (Field.NoCell or Field.Free) || second is not (Field.NoCell or Field.Free);
                all += isTaken ? 2 : 0;
                shared += isTaken && first == second ? 2 : 0;
            }
        }
        return shared / (double)all;
    }

    private static string At(string[,] pieces, int x, int y) => x < pieces.GetLength(0) && y < pieces.GetLength(1) ? pieces[x, y] : Field.NoCell;

    private string? FindShape(string[,] pieces) => shapes.FirstOrDefault(shape => Looks(shape).Any(look => IsShape(look, pieces)))?.Name;

    private static Shape[] Looks(Shape shape) => [shape, shape.Mirrored(), shape.WithSite(), shape.Mirrored().WithSite()];

    private static bool IsShape(Shape shape, string[,] pieces)
    {
        if (shape.Width != pieces.GetLength(0) || shape.Height != pieces.GetLength(1))
        {
            return false;
        }
        foreach (CellPoint cell in BoardCells.Of(pieces))
        {
            if (shape.Cells[cell.x, cell.y] != (pieces[cell.x, cell.y] != Field.NoCell))
            {
                return false;
            }
        }
        return true;
    }
}
