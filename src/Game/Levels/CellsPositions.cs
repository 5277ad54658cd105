using System.Xml.Linq;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>One grid of a level file.</summary>
public class CellsPositions
{
    public int Width { get; set; }
    public int Height { get; set; }

    /// <summary>By column and row; a grid holds either pieces or modifiers.</summary>
    public PieceType[,]? Pieces { get; set; }
    public CellModifierType[,]? Modifiers { get; set; }
}

/// <summary>Reads a grid: one line for each row, the last for row 0; one word for each cell.</summary>
public sealed class CellsPositionsValue : Config.Value<CellsPositions>
{
    public override void Deserialize(string text)
    {
        XElement item = XElement.Parse(text);
        string grid = item.Value.Trim().Replace("\r", "").Replace("\t", "");
        string[][] rows = Array.ConvertAll(
            grid.Split('\n', StringSplitOptions.RemoveEmptyEntries),
            static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        Array.Reverse(rows);
        bool isOfModifiers = (string?)item.Attribute("mode") == "modifiers";
        m_value = new CellsPositions
        {
            Width = rows.Length == 0 ? 0 : rows[^1].Length,
            Height = rows.Length,
            Modifiers = isOfModifiers
                ? Read(rows, static word => EnumUtils.ParseEnum<CellModifierType>(CellModifierTypeUtils.RestoreCellModifierNameFromAbbreviation(word)))
                : null,
            Pieces = isOfModifiers
                ? null
                : Read(rows, PieceTypeUtils.ParsePiece),
        };
    }

    protected override string GetValueForSerialization() => throw new NotImplementedException("not implemented");

    private static T[,] Read<T>(string[][] rows, Func<string, T> read)
    {
        T[,] cells = new T[rows.Length == 0 ? 0 : rows[^1].Length, rows.Length];
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
            {
                cells[x, y] = read(rows[y][x]);
            }
        }
        return cells;
    }
}
