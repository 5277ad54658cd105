using System.Xml.Linq;

namespace TavinWendle.Builder.Levels;

/// <summary>The fields that exist already, so that no new one is too much like them.</summary>
internal sealed class FieldMemory(IReadOnlyList<Shape> shapes)
{
    private const double MostInCommon = 0.6;
    private const int LevelsBetweenEqualShapes = 12;

    private readonly Dictionary<int, (FieldPrint Print, string? Shape)> m_known = [];

    /// <summary>Reads a level file, whoever made it.</summary>
    public void Remember(int index, XElement level)
    {
        string[,] pieces = FieldPrint.Read(level);
        m_known[index] = (FieldPrint.Of(pieces), FindShape(pieces));
    }

    public void Remember(int index, Field field) => m_known[index] = (FieldPrint.Of(Copy(field)), field.Shape.Name);

    public void Forget(int index) => m_known.Remove(index);

    public int CountUses(Shape shape) => m_known.Values.Count(known => known.Shape == shape.Name);

    public bool IsUsedNear(Shape shape, int index) =>
        m_known.Any(known => known.Value.Shape == shape.Name && Math.Abs(known.Key - index) <= LevelsBetweenEqualShapes && known.Key != index);

    public bool IsTooLike(Field field, int index)
    {
        FieldPrint[] turned = FieldPrint.AllWays(Copy(field));
        return m_known.Any(known => known.Key != index && Array.Exists(turned, one => one.Common(known.Value.Print) > MostInCommon));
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
