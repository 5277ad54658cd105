namespace TavinWendle;

/// <summary>Lightning strikes one cell: its fog, its time bomb, its obstacle or its piece.</summary>
public class LightingLogicBehaviour : IBoosterBehaviour
{
    private static readonly PieceType[] s_alwaysWorthIt =
    [
        PieceType.TimeBomb, PieceType.Obstacle,
        PieceType.B1, PieceType.B2, PieceType.B3, PieceType.B4, PieceType.B5, PieceType.B9,
    ];

    private LogicProcessor m_logicProcessor = null!;

    public PieceType BoosterType => PieceType.Saw;

    public bool TryUseBooster(
        LogicProcessor logicProcessor, PieceType pieceToPlace, PieceDragSourceDef pieceDragSourceDef, CellPoint point)
    {
        m_logicProcessor = logicProcessor;
        return TryUseSaw(pieceToPlace, pieceDragSourceDef.Id, point);
    }

    public bool IsCanUseBoosterAtPoint(
        LogicProcessor logicProcessor, CellPoint point,
        PieceType[,]? matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls) =>
        logicProcessor.IsCanUseSawAtCell(point, matrix!, modifiersMatrix!, souls!);

    public bool IsCanUseBoosterInBox(LogicProcessor logicProcessor)
    {
        PieceType[,] matrix = logicProcessor.LogicMatrix;
        CellModifierType[,] modifiers = logicProcessor.ModifiersMatrix;
        List<CellPoint> cells = [.. BoardCells.Of(matrix)];
        return cells.Exists(cell => IsObstacle(matrix[cell.x, cell.y], modifiers[cell.x, cell.y]))
            || GetPointsCanUseBooster(logicProcessor, matrix, modifiers, logicProcessor.Souls).Exists(cell => IsWorthStriking(logicProcessor, cell));
    }

    public virtual List<CellPoint> GetPointsCanUseBooster(
        LogicProcessor logicProcessor,
        PieceType[,] matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls)
    {
        List<CellPoint> cells = [];
        foreach (CellPoint cell in BoardCells.Of(matrix))
        {
            if (logicProcessor.IsCanUseSawAtCell(cell, matrix, modifiersMatrix!, souls!))
            {
                cells.Add(cell);
            }
        }
        return cells;
    }

    /// <summary>Nobody would miss what it strikes there.</summary>
    internal static bool IsInTheWay(GameBoard board, CellPoint cell) =>
        IsObstacle(board.GetPieceAtCell(cell), board.GetCellModifiers(cell)) || board.GetPieceAtCell(cell) == PieceType.Ash
        || board.LogicProcessor.GetSortedISawUsablesInCell(cell, board.Souls)
            .Exists(static usable => usable.IsCanUseSaw() && usable is not (GboxSoul or FieldRewardSoul));

    private static bool IsObstacle(PieceType piece, CellModifierType modifiers) =>
        Array.IndexOf(s_alwaysWorthIt, piece) >= 0 || modifiers.HasFlag(CellModifierType.FogOfWar);

    private static bool IsWorthStriking(LogicProcessor logicProcessor, CellPoint cell)
    {
        List<ISawUsable> usables = logicProcessor.GetSortedISawUsablesInCell(cell);
        return usables.Count == 0
            || (usables[0].IsCanUseSaw()
                && !logicProcessor.GetLogicProcessesByType<ICellBlockProcess>(cell)
                    .Exists(static process => process.IsCellBlocked(PieceType.Saw)));
    }

    private bool TryUseSaw(PieceType pieceToPlace, PieceDragSource pieceDragSource, CellPoint point)
    {
        LogicProcessor processor = m_logicProcessor;
        if (pieceToPlace != BoosterType
            || !processor.IsCanUseSawAtCell(point, processor.LogicMatrix, processor.ModifiersMatrix, processor.Souls))
        {
            return false;
        }
        processor.DrawNextPieceAfterBooster(pieceDragSource);
        List<ISawUsable> usables = processor.GetSortedISawUsablesInCell(point);
        if (processor.ModifiersMatrix[point.x, point.y].HasFlag(CellModifierType.FogOfWar))
        {
            // The fog itself is cleared later in the step, together with that beside it.
            ShowStrike(point);
            return true;
        }
        if (processor.GetSoulAtByType<TimeBombBuffSoul>(point) is not null)
        {
            StrikeBomb(point);
            return true;
        }
        return usables.Count > 0 ? usables[0].ApplySaw(processor, point) : StrikePiece(point);
    }

    /// <summary>Gives the bomb more moves. If it is about to go off, all that are about to get them.</summary>
    private void StrikeBomb(CellPoint point)
    {
        GameBoard board = m_logicProcessor.CurrentGameBoard;
        // The board's own bomb counts: its view has kept the count there up to this moment.
        TimeBombBuffSoul bomb = board.GetSoulForCellPoint(point)!.GetSoulForType<TimeBombBuffSoul>()!;
        if (!bomb.IsReadyToDetonate())
        {
            Defuse(bomb, point);
            board.LightingUseOnBombCount++;
            return;
        }
        foreach ((TimeBombBuffSoul ready, CellPoint cell) in board.GetDetonatedBombs())
        {
            if (ready.IsReadyToDetonate())
            {
                Defuse(ready, cell);
            }
        }
        board.LightingUseOnBombFromDialogCount++;
    }

    private void Defuse(TimeBombBuffSoul bomb, CellPoint cell)
    {
        bomb.ApplySaw();
        m_logicProcessor.Souls[cell] = m_logicProcessor.CurrentGameBoard.GetSoulForCellPoint(cell)!.Clone();
        ShowStrike(cell);
    }

    private bool StrikePiece(CellPoint point)
    {
        LogicProcessor processor = m_logicProcessor;
        Piece? template = PieceFactory.Instance.GetPieceAsPiece(processor.LogicMatrix[point.x, point.y]);
        GameBoardAnimationSaw strike = new()
        {
            Mode = GameBoardAnimationSawMode.Default,
            Point = point,
            Soul = processor.GetSoulAt(point),
        };
        processor.AddAnimationToQueue(strike);
        if (template is { Behaviour: PieceBehaviour.Walking, NextType: not PieceType.None })
        {
            // A struck walker turns into its next type, which is up to the rules for walkers.
            return false;
        }
        if (processor.GetBonusForSoul(point) is { } bonuses)
        {
            processor.CurrentStepBonuses.AddRange(bonuses);
            strike.Bonuses = bonuses;
        }
        processor.LogicMatrix[point.x, point.y] = PieceType.Free;
        processor.RemoveSoulByDependency(SoulDependency.Piece, point);
        return true;
    }

    private void ShowStrike(CellPoint point) => m_logicProcessor.AddAnimationToQueue(
        new GameBoardAnimationSaw { Mode = GameBoardAnimationSawMode.Fog, Point = point });
}
