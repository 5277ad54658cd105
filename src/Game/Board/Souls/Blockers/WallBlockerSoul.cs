/*
 * Blocks a cell until hits or a saw have filled its level; Open then clears the wall and its E2
 * piece from the board.
 */
namespace TavinWendle;

/// <summary>A wall on an E2 piece. Broken, it leaves a free cell.</summary>
public class WallBlockerSoul : PieceBlockerSoul
{
    /// <summary>
    /// Only the length of the bar; the hits this wall needs come from keysCount.
    /// </summary>
    public override int GlobalMaxLevel => 3;

    public override GameBoardEntityType EntityType => GameBoardEntityType.WallBlock;

    public override PieceType StandsOn => PieceType.E2;

    /// <summary>
    /// The level is not in the definition, so it is added to the new copy: a wall at 2 of 3 hits is
    /// cloned at 2.
    /// </summary>
    public override PieceSoul Clone() => CloneWithLevel(new WallBlockerSoul());

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Init<WallBlockerSoulPiece>(piece);

    public override void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (!IsOpened())
        {
            return;
        }

        // Piece and soul go together, and before ProcessLevitation, which therefore already finds
        // the cell free.
        logicProcessor.LogicMatrix[blockerPoint.x, blockerPoint.y] = PieceType.Free;
        logicProcessor.RemoveSoulWithEntity(this, blockerPoint);
        logicProcessor.ProcessLevitation(logicProcessor.IndexOfMatchWithLevitation, levitation);
        logicProcessor.AddAnimationToQueue(new GameBoardWallBlockerAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            Open = true,
            DropedPieceType = logicProcessor.CurrentStepDef.StepPieceType,
        }));
    }

    public override bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) =>
        SawStrike.OpenAtOnce(this, logicProcessor, dropPoint, StandsOn);

    protected override GameBoardAnimation CreateHitAnimation() => new GameBoardWallBlockerHitAnimation();
}
