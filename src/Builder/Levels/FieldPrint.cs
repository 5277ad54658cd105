using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.Intrinsics;
using System.Xml.Linq;

namespace TavinWendle.Builder.Levels;

/// <summary>A field made small, so that thousands can be compared in no time.</summary>
internal sealed class FieldPrint
{
    private const int RowLength = 8;

    private static readonly ConcurrentDictionary<string, byte> s_marks = new();
    private static int s_lastMark;

    private readonly Vector512<byte> m_pieces;
    private readonly ulong m_cells;
    private readonly ulong m_taken;

    private FieldPrint(string[,] pieces)
    {
        Span<byte> marks = stackalloc byte[Vector512<byte>.Count];
        foreach (CellPoint cell in BoardCells.Of(pieces))
        {
            string piece = pieces[cell.x, cell.y];
            int at = (cell.y * RowLength) + cell.x;
            marks[at] = s_marks.GetOrAdd(piece, static _ => (byte)Interlocked.Increment(ref s_lastMark));
            m_cells |= piece != Field.NoCell ? 1UL << at : 0;
            m_taken |= piece is not (Field.NoCell or Field.Free) ? 1UL << at : 0;
        }
        m_pieces = Vector512.Create<byte>(marks);
    }

    public static FieldPrint Of(string[,] pieces) => new(pieces);

    /// <summary>The field in all eight ways in which it can lie.</summary>
    public static FieldPrint[] AllWays(string[,] pieces) => [.. Enumerable.Range(0, 8).Select(way => new FieldPrint(Pictures.Turn(pieces, way)))];

    /// <summary>How much two fields share of their cells and, above all, of what stands on them.</summary>
    public double Common(FieldPrint other)
    {
        ulong equal = Vector512.Equals(m_pieces, other.m_pieces).ExtractMostSignificantBits() & m_taken;
        int shared = BitOperations.PopCount(m_cells & other.m_cells) + (2 * BitOperations.PopCount(equal));
        return shared / (double)(BitOperations.PopCount(m_cells | other.m_cells) + (2 * BitOperations.PopCount(m_taken | other.m_taken)));
    }

    /// <summary>The pieces of a level file, the lowest row first.</summary>
    public static string[,] Read(XElement level) => LevelGrid.Read(level.Element("field")!.Element("cells")!.Value, static word => word);
}
