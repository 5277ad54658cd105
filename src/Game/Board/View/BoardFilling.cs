using System.Diagnostics;

namespace TavinWendle;

/// <summary>Brings the view to the state of the rules.</summary>
internal sealed class BoardFilling(GameBoardRenderer board)
{
    private static readonly CellModifierType[] s_modifierTypes = Enum.GetValues<CellModifierType>();

    public void SyncLogicAndView(bool isFastForward)
    {
        FillBoardFromLogicMatrix(false);
        EventDispatcher.Instance.Raise(new SyncLogicAndViewCompleteEvent { IsFastForward = isFastForward });
    }

    public void FillBoardFromLogicMatrix(bool isFastForward)
    {
        if (board.UnitTestMode)
        {
            return;
        }
        long start = Stopwatch.GetTimestamp();
        if (board.ZOrdersForCells.Count == 0)
        {
            board.CalculateZOrders();
        }
        PieceType[,] pieces = board.CurrentGameBoard.GetLogicMatrixClone();
        CellModifierType[,] modifiers = board.CurrentGameBoard.GetModifiersMatrixClone();
        Dictionary<object, PieceSoul> souls = board.CurrentGameBoard.GetSoulsDictionaryClone();
        for (int x = 0; x < pieces.GetLength(0); x++)
        {
            for (int y = 0; y < pieces.GetLength(1); y++)
            {
                CellPoint point = new(x, y);
                if (KeepsPiece(point, pieces[x, y]))
                {
                    continue;
                }
                FillPiece(point, pieces[x, y]);
                FillModifiers(point, modifiers[x, y]);
                FillSouls(point, souls);
            }
        }
        Log.Info($"FillBoardFromLogicMatrix: {Stopwatch.GetElapsedTime(start).Milliseconds}ms");
    }

    private bool KeepsPiece(CellPoint point, PieceType type)
    {
        if (type == PieceType.B1 || board.GetPieceAt(point) is not { } piece || piece.CurrentType != type)
        {
            return false;
        }
        piece.Alpha = 1;
        return true;
    }

    private void FillPiece(CellPoint point, PieceType type)
    {
        int skin = board.GetPieceAt(point)?.CurrentSkinIndex ?? 0;
        board.RemovePieceFromBoard(point, destroy: true);
        board.RemoveFilledCell(point, animated: false);
        if (type is not (PieceType.Free or PieceType.Wall))
        {
            board.AddPieceToBoard(type, point, skin, board.CurrentGameBoard.Souls.GetValueOrDefault(point));
        }
    }

    private void FillModifiers(CellPoint point, CellModifierType wanted)
    {
        CellModifierType shown = CellModifierType.Standard;
        foreach (CellModifier view in board.GetModifiersAt(point))
        {
            shown |= view.CurrentType;
        }
        foreach (CellModifierType modifier in s_modifierTypes)
        {
            bool isWanted = (wanted & modifier) == modifier;
            if (isWanted == ((shown & modifier) == modifier))
            {
                continue;
            }
            if (isWanted)
            {
                board.AddModifierToBoard(modifier, point);
            }
            else
            {
                board.RemoveModifierFromBoard(modifier, point, destroy: true);
            }
        }
    }

    private void FillSouls(CellPoint point, Dictionary<object, PieceSoul> souls)
    {
        foreach (PieceSoul soul in souls.GetValueOrDefault(point)?.GetSoulsList() ?? [])
        {
            board.RemoveSoulGraphics(point, soul);
            board.AddSoulGraphics(point, soul);
        }
    }
}
