namespace TavinWendle;

/// <summary>Where the sheriff stands, and his fuse on the frame of the field.</summary>
internal sealed class SheriffPlace(CellsKillerView sheriff)
{
    private const float HeightAboveBoard = 53;
    private const float Scale = 0.85f;

    // There is less room below the beam of a wide window.
    private const float WideHeightAboveBoard = 46;
    private const float WideScale = 0.72f;
    private const float LongestFuse = 380;
    private const float ShortestFuse = 60;
    private const float CellsUnderCorner = 0.25f;
    private const int BroadEnough = 2;
    private const float HeightOfFuse = -49;
    private const float PlaceOfGiveUp = -232;
    private const float HalfOfGiveUp = 65;
    private const float GiveUpOverFuse = 15;
    private const float BesideFuse = 4;

    // On a narrow edge his badge makes room for a fuse of this length, but covers no more than the corner.
    private const float FuseBeforeBadge = 140;
    private const float PlaceOfBadge = 270;
    private const float HalfOfBadge = 58;
    private const float BadgeOverCorner = 18;
    private const float OfferBesideBadge = 102;

    // On the other side of the hints.
    private static readonly Vector2 s_placeOfOfferInNarrowWindow = new(-338, -8);

    private SceneObject? Offer => field ??= Scene.Find<UpSellButtonViewController>()?.Host;

    /// <summary>To be called in each frame: the board finds its place after him, and again whenever the window changes.</summary>
    public void Take()
    {
        GameBoardSettings board = GameManager.Instance.GameBoard.Settings;
        Vector2 size = board.SizeOfOneCell * new Vector2(board.FieldWidth - 1, (2 * board.FieldHeight) - 1) / 2;
        bool isWide = BoardCamera.IsWide;
        float growth = BoardCamera.GrowthIn(Camera.Main.ViewSize);
        sheriff.Host.Scale = new Vector3((isWide ? WideScale : Scale) / growth);
        sheriff.Host.Position = GameManager.Instance.GameBoard.Host.Position + new Vector3(size.X, size.Y + ((isWide ? WideHeightAboveBoard : HeightAboveBoard) / growth), 0);
        LayFuse(GameManager.Instance.GameBoard.LogicMatrix, board.SizeOfOneCell.X / sheriff.Host.Scale.X);
        if (Offer is { } offer)
        {
            MakeRoomFor(offer, isWide);
        }
    }

    /// <summary>His badge would cover the boosters on offer.</summary>
    private void MakeRoomFor(SceneObject offer, bool isWide)
    {
        if (isWide)
        {
            offer.Position = offer.Position with { X = sheriff.Badge.Host.Position.X + (OfferBesideBadge * sheriff.Host.Scale.X) };
        }
        else
        {
            offer.Rect!.AnchoredPosition = s_placeOfOfferInNarrowWindow;
        }
    }

    /// <summary>
    /// It lies on the last piece of the upper edge that is broad enough, between the corner of the frame and his badge. His bombs
    /// may have left a single cell there, or none. The button stands beside it.
    /// </summary>
    private void LayFuse(PieceType[,] matrix, float cell)
    {
        (int columns, int rows) = (matrix.GetLength(0), matrix.GetLength(1));
        (int top, int last, int length) = (rows, 0, 0);
        while (length == 0 && top > 0)
        {
            top--;
            for ((int x, int inRow) = (0, 0); x < columns; x++)
            {
                inRow = matrix[x, top] == PieceType.Wall ? 0 : inRow + 1;
                (last, length) = inRow > 0 && inRow >= Math.Min(length, BroadEnough) ? (x, inRow) : (last, length);
            }
        }
        float left = (last + 1 - length + CellsUnderCorner - (columns / 2f)) * cell;
        float right = (last + 1 - (columns / 2f)) * cell;
        float badge = Math.Max(PlaceOfBadge, Math.Min(left + FuseBeforeBadge + HalfOfBadge, right + BadgeOverCorner - HalfOfBadge));
        float end = Math.Min(badge - HalfOfBadge, right - (CellsUnderCorner * cell));
        float width = Math.Clamp(end - left, ShortestFuse, LongestFuse);
        sheriff.Badge.AnchoredPosition = sheriff.Badge.AnchoredPosition with { X = badge };
        foreach (UiRect part in (ReadOnlySpan<UiRect>)[sheriff.FuseBed, sheriff.FuseTouch])
        {
            part.AnchoredPosition = new Vector2(end - (width / 2), HeightOfFuse - ((rows - 1 - top) * cell));
            part.FullSize = part.FullSize with { X = width };
        }
        bool isLeftFree = end - width > PlaceOfGiveUp + HalfOfGiveUp - GiveUpOverFuse;
        sheriff.BtnGiveUpParent.LocalPosition = sheriff.BtnGiveUpParent.LocalPosition with { X = isLeftFree ? PlaceOfGiveUp : end + HalfOfGiveUp + BesideFuse };
    }
}
