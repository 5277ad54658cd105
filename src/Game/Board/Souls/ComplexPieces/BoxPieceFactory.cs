/*
 * Draws what comes out of a box and sends it one of three ways: complex pieces go to the spawner,
 * boosters to the player, the rest straight onto the cell. Each way queues an opening animation on
 * the LogicProcessor of the current board.
 */
namespace TavinWendle;

/// <summary>A box with a piece drawn by the level's box weights.</summary>
public class BoxPieceFactory(ComplexPieceSpawner spawner) : IComplexPieceFactory
{
    /// <summary>
    /// The same dictionary goes along with each complex spawn, so a receiver that changed it would
    /// affect later ones.
    /// </summary>
    private readonly Dictionary<ComplexPieceSpawnCustomParam, object> m_fromBox = new() { [ComplexPieceSpawnCustomParam.SpawnedFromBox] = true };
    private List<RandomPieceWeight> m_weights = [];
    private int m_totalWeight;

    private static LogicProcessor LogicProcessor => GameManager.Instance.GameBoard.LogicProcessor;

    public virtual void Spawn(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        // The weights are read at the first spawn and kept, so a factory stays with the level it
        // first drew for.
        if (m_weights.Count == 0)
        {
            RandomPiece.ApplyCustomWeights(LogicProcessor.CurrentGameBoard.Level.LevelConfig.BoxWeights, ref m_weights, ref m_totalWeight);
        }

        PieceType pieceType = RandomPiece.GetRandomPieceType(m_weights, m_totalWeight);
        if (Piece.IsPieceIsComplex(pieceType))
        {
            // Queued before the spawner runs, so the opening comes ahead of whatever the spawner
            // queues.
            QueueBoxOpening(cellPoint);
            spawner.Spawn(cellPoint, pieceType, m_fromBox);
        }
        else if (BoostersUtils.IsBooster(pieceType))
        {
            HandOverBooster(cellPoint, pieceType);
        }
        else
        {
            LogicProcessor.PlaceCommonPiece(pieceType, LogicProcessor.CurrentStepPieceDragSourceDef.Id, cellPoint);
            QueueBoxOpening(cellPoint);
        }
    }

    private void QueueBoxOpening(CellPoint cellPoint) =>
        LogicProcessor.AddAnimationToQueue(
            new GameBoardComplexPieceBoxOpenAnimation().Init(new GameBoardComplexPieceSpawnAnimationData { Point = cellPoint }));

    /// <summary>
    /// Puts no piece on the cell: the booster travels in the animation data.
    /// </summary>
    private void HandOverBooster(CellPoint cellPoint, PieceType booster)
    {
        LogicProcessor.CurrentStepFlags |= StepFlags.SkipSpawnNewPieceInRespawnAndNotPreserveQueue;
        LogicProcessor.AddAnimationToQueue(new GameBoardComplexBoosterBoxOpenAnimation().Init(new GameBoardBoosterSpawnAnimationData
        {
            Point = cellPoint,
            PieceType = booster,
            IsSpawnedFromBox = true,
        }));
        EventDispatcher.Instance.Raise(new OpenChestStartEvent());
    }
}
