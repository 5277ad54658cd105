namespace TavinWendle;

public partial class LogicProcessor
{
    private const float SecondsBeforeDefusedBombGoes = 1f;

    /// <summary>Takes the defused bombs off the board. They count on the live board, while the step runs on copies.</summary>
    public virtual void ProcessBombs()
    {
        foreach (CellPoint cell in FindAllCellsWithType(PieceType.TimeBomb))
        {
            if (CurrentGameBoard.GetSoulForCellPoint(cell) is not { } live || !live.IsHasType<TimeBombBuffSoul>())
            {
                continue;
            }
            PieceSoul soul = live.Clone();
            Souls[cell] = soul;
            TimeBombBuffSoul bomb = soul.GetSoulForType<TimeBombBuffSoul>()!;
            if (bomb.CurrentAmountToDefuse >= bomb.TargetAmountToDefuse)
            {
                RemoveDefusedBomb(cell, bomb);
            }
        }
    }

    private void RemoveDefusedBomb(CellPoint cell, TimeBombBuffSoul bomb)
    {
        LogicMatrix[cell.x, cell.y] = PieceType.Free;
        RemoveSoul(bomb, cell);
        EventDispatcher.Instance.Raise(new LogicDestroyPieceEvent
        {
            CurrentLogicProcessor = this,
            CurrentCellPoint = cell,
            CurrentPieceType = PieceType.TimeBomb,
            DelayBeforeAnimate = SecondsBeforeDefusedBombGoes,
        });
        AddAnimationToQueue(new GameBoardAnimationSaw { Point = cell, DelayBeforeDestroy = SecondsBeforeDefusedBombGoes });
    }
}
