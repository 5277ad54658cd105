namespace TavinWendle;

/// <summary>Bombs that have been defused leave the board.</summary>
internal sealed class DefusedBombs(LogicProcessor rules)
{
    private const float SecondsBeforeDefusedBombGoes = 1f;

    public void ProcessBombs()
    {
        foreach (CellPoint cell in rules.FindAllCellsWithType(PieceType.TimeBomb))
        {
            if (rules.CurrentGameBoard.GetSoulForCellPoint(cell) is not { } live || !live.IsHasType<TimeBombBuffSoul>())
            {
                continue;
            }
            PieceSoul soul = live.Clone();
            rules.Souls[cell] = soul;
            TimeBombBuffSoul bomb = soul.GetSoulForType<TimeBombBuffSoul>()!;
            if (bomb.CurrentAmountToDefuse >= bomb.TargetAmountToDefuse)
            {
                RemoveDefusedBomb(cell, bomb);
            }
        }
    }

    private void RemoveDefusedBomb(CellPoint cell, TimeBombBuffSoul bomb)
    {
        rules.LogicMatrix[cell.x, cell.y] = PieceType.Free;
        rules.RemoveSoul(bomb, cell);
        EventDispatcher.Instance.Raise(new LogicDestroyPieceEvent
        {
            CurrentLogicProcessor = rules,
            CurrentCellPoint = cell,
            CurrentPieceType = PieceType.TimeBomb,
            DelayBeforeAnimate = SecondsBeforeDefusedBombGoes,
        });
        rules.AddAnimationToQueue(new GameBoardAnimationSaw { Point = cell, DelayBeforeDestroy = SecondsBeforeDefusedBombGoes });
    }
}
