using System.Diagnostics;

namespace TavinWendle;

// Brings the view to the state of the rules.
public partial class GameBoardRenderer
{
    private static readonly CellModifierType[] s_modifierTypes = Enum.GetValues<CellModifierType>();

    /// <summary>Builds the view anew from the rules.</summary>
    public void SyncLogicAndView(bool isFastForward)
    {
        FillBoardFromLogicMatrix(false);
        EventDispatcher.Instance.Raise(new SyncLogicAndViewCompleteEvent { IsFastForward = isFastForward });
    }

    /// <summary>What stands right stays; everything else is made anew.</summary>
    public void FillBoardFromLogicMatrix(bool isFastForward)
    {
        if (UnitTestMode)
        {
            return;
        }
        long start = Stopwatch.GetTimestamp();
        if (m_zOrdersForCells.Count == 0)
        {
            CalculateZOrders();
        }
        PieceType[,] pieces = CurrentGameBoard.GetLogicMatrixClone();
        CellModifierType[,] modifiers = CurrentGameBoard.GetModifiersMatrixClone();
        Dictionary<object, PieceSoul> souls = CurrentGameBoard.GetSoulsDictionaryClone();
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
        if (type == PieceType.B1 || GetPieceAt(point) is not { } piece || piece.CurrentType != type)
        {
            return false;
        }
        piece.Alpha = 1;
        return true;
    }

    private void FillPiece(CellPoint point, PieceType type)
    {
        int skin = GetPieceAt(point)?.CurrentSkinIndex ?? 0;
        RemovePieceFromBoard(point, destroy: true);
        RemoveFilledCell(point, animated: false);
        if (type is not (PieceType.Free or PieceType.Wall))
        {
            AddPieceToBoard(type, point, skin, CurrentGameBoard.Souls.GetValueOrDefault(point));
        }
    }

    private void FillModifiers(CellPoint point, CellModifierType wanted)
    {
        CellModifierType shown = CellModifierType.Standard;
        foreach (CellModifier view in GetModifiersAt(point))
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
                AddModifierToBoard(modifier, point);
            }
            else
            {
                RemoveModifierFromBoard(modifier, point, destroy: true);
            }
        }
    }

    private void FillSouls(CellPoint point, Dictionary<object, PieceSoul> souls)
    {
        foreach (PieceSoul soul in souls.GetValueOrDefault(point)?.GetSoulsList() ?? [])
        {
            RemoveSoulGraphics(point, soul);
            AddSoulGraphics(point, soul);
        }
    }
}
