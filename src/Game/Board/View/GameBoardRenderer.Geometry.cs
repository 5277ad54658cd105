namespace TavinWendle;

// Where things stand. Cells further down and to the right lie a little nearer to the player.
public partial class GameBoardRenderer
{
    private const float DepthOfPiece = -6;

    private readonly Dictionary<CellPoint, float> m_zOrdersForCells = [];

    /// <summary>The depth of each cell, from which all that stands on it takes its own.</summary>
    public IReadOnlyDictionary<CellPoint, float> ZOrdersForCells => m_zOrdersForCells;

    public float GetZOrderForCell(CellPoint point)
    {
        if (m_zOrdersForCells.Count == 0)
        {
            CalculateZOrders();
        }
        return m_zOrdersForCells[point];
    }

    public void CalculateZOrders()
    {
        int width = CurrentGameBoardSettings.FieldWidth;
        int height = CurrentGameBoardSettings.FieldHeight;
        m_zOrdersForCells.Clear();
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                int number = ((height - 1 - y) * width) + x;
                m_zOrdersForCells.Add(new CellPoint(x, y), ((number + 1f) / -1000) + 1);
            }
        }
    }

    /// <summary>The place of a cell on the board.</summary>
    public Vector2 GetCellPositionInUnits(CellPoint point) => new(
        (point.x * CurrentGameBoardSettings.SizeOfOneCell.X) + CurrentGameBoardSettings.OffsetWidth,
        (point.y * CurrentGameBoardSettings.SizeOfOneCell.Y) + CurrentGameBoardSettings.OffsetHeight);

    public Vector2 GetCellWorldPositionInUnits(CellPoint point) =>
        new Vector2(Host.LocalPosition.X, Host.LocalPosition.Y) + GetCellPositionInUnits(point);

    /// <summary>Where a piece stands on the board.</summary>
    public Vector3 GetPositionForPieceTypeInCell(CellPoint point, Piece? piece)
    {
        Vector3 offset = piece?.GameBoardPositionOffset ?? Vector3.Zero;
        return new Vector3(GetCellPositionInUnits(point) + new Vector2(offset.X, offset.Y), GetZOrderForCell(point) + DepthOfPiece);
    }

    public SceneObject InstantiatePrefabOnTheField(SceneObject template, int x, int y, float z)
    {
        SceneObject made = Pool.Of(template).Take(Host, new Vector3(GetCellPositionInUnits(new CellPoint(x, y)), z));
        made.Name = $"{template.Name}' {x} {y}";
        return made;
    }
}
