namespace TavinWendle;

// The ground, what stands beside it, and what moves or follows the finger there.
public partial class GameBoardRenderer
{
    private readonly BoardGround m_ground;
    private readonly CellFrames m_frames;
    private readonly PieceAtPointer m_pieceAtPointer;
    private readonly BoosterGuide m_boosterGuide;

    public void DrawLayout() => m_ground.Draw();

    /// <summary>The ground of a cell; there is none under a wall.</summary>
    public SceneObject? GetCellObject(CellPoint point, PieceType[,] matrix) => m_ground.GetCellObject(point, matrix);

    /// <summary>Draws the frame anew around the cells that are left.</summary>
    public void DrawEdges() => m_ground.DrawEdges();

    /// <summary>Hides the pieces until they drop in.</summary>
    public void PreloadSpawnPiecesAnimation() => m_ground.HidePieces();

    /// <summary>The pieces pop up one after the other, in any order.</summary>
    public void StartSpawnPiecesAnimation() => m_ground.DropPiecesIn();

    /// <summary>Builds the view anew from the rules.</summary>
    public void SyncLogicAndView(bool isFastForward) => m_filling.SyncLogicAndView(isFastForward);

    /// <summary>What stands right stays; everything else is made anew.</summary>
    public void FillBoardFromLogicMatrix(bool isFastForward) => m_filling.FillBoardFromLogicMatrix(isFastForward);

    /// <summary>Puts up what the level wants to have repaired.</summary>
    public void CreateBuilding() => m_beside.CreateBuilding();

    /// <summary>Shows what the level of an event is about.</summary>
    public void CreateSpecialEvent() => m_beside.CreateSpecialEvent();

    /// <summary>A gust goes over the board from left to right, and low pieces sway in it.</summary>
    public void WindEffectAnumation(int delay) => m_life.WindEffectAnumation(delay);

    /// <summary>Something happens in one of the buildings.</summary>
    public void BuildingEffectAnimation() => m_life.BuildingEffectAnimation();

    public void MenWalkAnimation(Piece man) => m_life.MenWalkAnimation(man);

    public void MenIdleAnimation() => m_life.MenIdleAnimation();

    /// <summary>Sends the butterfly to a corner of any cell.</summary>
    public void SpawnButterfly() => m_life.SpawnButterfly();

    public void ShowParticleAtCell(CellPoint point, string name) => m_life.ShowParticleAtCell(point, name);

    public SceneObject? AddSelectedCell(CellPoint point, bool hideWithoutAnimation) => m_frames.Add(point, hideWithoutAnimation);

    /// <summary>Marks the cell under the finger, if the piece may land there, and shows what it would merge.</summary>
    public void ShowSelectCell(CellPoint point, Piece? dragged) => m_frames.Show(point, dragged);

    /// <summary>On which the piece may land.</summary>
    public List<CellPoint> FindCellsFor(Piece piece)
    {
        List<CellPoint> cells = [.. BoardCells.Of(CurrentGameBoard.LogicMatrix)];
        return cells.FindAll(cell => m_frames.IsAllowed(cell, piece));
    }

    /// <summary>Lights every cell on which the piece may land, for a moment.</summary>
    public void FlashCellsFor(Piece piece) => m_frames.FlashFor(piece);

    /// <summary>Lights the cells where this booster helps.</summary>
    public void ShowUseOf(Piece? booster) => m_boosterGuide.Show(booster);

    /// <summary>The cells on which a crystal helps most.</summary>
    public List<CellPoint> FindBestForCrystal(List<CellPoint> cells) => m_boosterGuide.FindBest(cells);

    /// <summary>The piece that stands there after a crystal has merged all it can.</summary>
    public PieceType FindOutcomeOfCrystal(CellPoint cell) => m_boosterGuide.FindOutcome(cell);

    public void HideCellSelection() => m_frames.Hide();

    /// <summary>There is one trail of sparks. It follows the piece that was named last.</summary>
    public void AnimateTrail(Piece? piece, bool isShow) => m_sparks.AnimateTrail(piece, isShow);

    private void OnGameBoardHoverMove(CellPoint point, Piece? dragged) => ShowSelectCell(point, dragged);

    private void OnGameBoardHoverLeave() => HideCellSelection();
}
