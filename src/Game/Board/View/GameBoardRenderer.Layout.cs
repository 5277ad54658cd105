namespace TavinWendle;

// The ground under everything.
public partial class GameBoardRenderer
{
    private readonly BoardGround m_ground;

    public void DrawLayout() => m_ground.Draw();

    /// <summary>The ground of a cell; there is none under a wall.</summary>
    public SceneObject? GetCellObject(CellPoint point, PieceType[,] matrix) => m_ground.GetCellObject(point, matrix);

    /// <summary>Draws the frame anew around the cells that are left.</summary>
    public void DrawEdges() => m_ground.DrawEdges();

    /// <summary>Hides the pieces until they drop in.</summary>
    public void PreloadSpawnPiecesAnimation() => m_ground.HidePieces();

    /// <summary>The pieces pop up one after the other, in any order.</summary>
    public void StartSpawnPiecesAnimation() => m_ground.DropPiecesIn();
}
