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

/// <summary>Reads a grid of pieces or modifiers.</summary>
public sealed class CellsPositionsValue : Config.Value<CellsPositions>
{
    public override void Deserialize(string text)
    {
        XElement item = XElement.Parse(text);
        m_value = (string?)item.Attribute("mode") == "modifiers"
            ? Of(LevelGrid.Read(item.Value, static word => EnumUtils.ParseEnum<CellModifierType>(CellModifierTypeUtils.RestoreCellModifierNameFromAbbreviation(word))))
            : Of(LevelGrid.Read(item.Value, PieceTypeUtils.ParsePiece));
    }

    protected override string GetValueForSerialization() => throw new NotImplementedException("not implemented");

    private static CellsPositions Of<T>(T[,] cells) => new()
    {
        Width = cells.GetLength(0), Height = cells.GetLength(1), Modifiers = cells as CellModifierType[,], Pieces = cells as PieceType[,],
    };
}
