namespace TavinWendle.Journey;

/// <summary>
/// The level in the picture, played with the mouse: one piece is dragged to its cell, the next one goes by a click there.
/// </summary>
public sealed class LevelByMouse(HeadlessGame game) : LevelInPlay
{
    // He lets go anywhere in a cell, not in its middle.
    private const float FromMiddle = 0.3f;

    private readonly Mouse m_mouse = new(game);
    private readonly Random m_random = new(5);
    private bool m_isDragged;
    private bool m_isBoosterDragged;

    public override GameBoard Board => GameManager.Instance.GameBoard;

    public bool IsAnythingMoving => View.CurrentlyPlaingAnimationsCount > 0;

    /// <summary>Nothing keeps the player from the next move, though something may still move. A piece that floats is put down even after the last move.</summary>
    public bool CanMove =>
        InputController.Instance.InputEnabled
        && DialogsController.Instance.GetCountDialogs() == 0
        && (GameManager.Instance.MissionController.Status == MissionStatus.InProgress || IsFloating)
        && NextPiece is not null
        && Board.GetLockedCellsCount() < Board.LogicMatrix.Length;

    private GameBoardRenderer View => Board.GameBoardRenderer!;

    /// <summary>The picture shows the pieces that the rules know.</summary>
    public void CheckPieces() => StuckException.Unless(FindWrongPiece() is null, FindWrongPiece() ?? "");

    /// <summary>What is wrong in the picture; nothing if it shows the pieces that the rules know.</summary>
    public string? FindWrongPiece()
    {
        foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
        {
            PieceType? piece = Board.GetPieceAtCell(cell) is not (PieceType.Free or PieceType.Wall) and var known ? known : null;
            if (piece != View.GetPieceAt(cell)?.CurrentType)
            {
                return $"cell {cell} holds {piece}, and the picture shows {View.GetPieceAt(cell)?.CurrentType}";
            }
        }
        return null;
    }

    /// <summary>Once all that flies has landed, every counter shows what it counts.</summary>
    public static void CheckCounters()
    {
        foreach (TargetUIObject counter in Scene.FindAll<TargetUIObject>())
        {
            Mission goal = counter.GetCurrentMission()!;
            if (goal.MissionType == MissionName.Collect && StillToCome.Flying(Enum.Parse<CurrencyType>(goal.NamePart(1)!)) > 0)
            {
                // It counts when they have arrived.
                continue;
            }
            string value = counter.MissionName == MissionName.MovesLimit
                ? $"{goal.CurrentValue}"
                : counter.CreateTextForProgressbar(goal.CurrentValue, goal.TargetValue);
            StuckException.Unless(value == counter.Text.Value, $"the counter of {goal.Name} shows {counter.Text.Value}, not {value}");
        }
        string coins = $"{StillToCome.Arrived(CurrencyType.Coin)}";
        string shown = Scene.Find<GamePlayTopPanelCoins>()!.GetComponent<Text>()!.Value;
        StuckException.Unless(coins == shown, $"the purse holds {coins} coins and shows {shown}");
    }

    public override void Drop(CellPoint cell)
    {
        m_isDragged = !m_isDragged || IsPrizeOn(cell);
        if (m_isDragged)
        {
            Drag(Board.Respawn!, cell);
        }
        else
        {
            TakeNextPiece();
            Click(cell, mayFail: false);
        }
    }

    public override void DropStored(CellPoint cell) => Drag(Board.Storage!, cell);

    public override void Store()
    {
        TakeNextPiece();
        Wishes.Add(Board, null, "a click");
        m_mouse.Click(Board.Storage!);
    }

    /// <summary>Nothing fits any more. A useless booster can be thrown away, the basket takes a piece, and lightning makes room; otherwise the level is over in a moment.</summary>
    public override void ThrowAwayNextPiece()
    {
        if (Board.Respawn!.WasteRespawnButton is { IsActive: true } waste)
        {
            m_mouse.Click(waste.Position, waste.Path);
        }
        else if (!IsFloating && HasRoomInBasket)
        {
            Store();
        }
        else if (IsAnythingMoving || !TryBooster(CurrencyType.VazaSaw, leastGain: float.MinValue))
        {
            game.Frame();
        }
    }

    /// <summary>The last move is still shown, but he knows what comes of it: he clicks where the merged piece shall go, or else the next one.</summary>
    public bool MoveAhead()
    {
        (PieceType Type, CellPoint Home)? floating = Board.LogicProcessor.FloatingPiece;
        PieceType piece = floating?.Type ?? Board.Respawn!.ComingPieceType;
        List<CellPoint> cells = Board.LogicProcessor.FindAllCellsWithType(PieceType.Free).FindAll(cell => !IsPrizeOn(cell) && Board.Fits(PieceFactory.Instance.GetPieceAsPiece(piece)!, cell));
        if (cells.Count == 0 || PieceRanks.Of(piece) < 0)
        {
            return false;
        }
        BoardSight sight = BoardSight.Of(this);
        CellPoint best = cells.MaxBy(cell => sight.Imagine(piece, cell).Worth);
        string how = $"{(floating is null ? "the next" : best == floating.Value.Home ? "to put down" : "the merged")} piece early";
        Wishes.Add(Board, best, how, isEarly: true);
        m_mouse.Click(PlaceOf(best), $"cell {best}");
        return true;
    }

    /// <summary>Takes a booster from its slot to the cell where it does most, if that is worth it.</summary>
    public bool TryBooster(CurrencyType kind, float leastGain)
    {
        if (Board.GetInventoryItem(kind) is not { IsTouchEnabled: true } slot || slot.GetPiece() is not { } booster)
        {
            return false;
        }
        BoardSight sight = BoardSight.Of(this);
        float most = float.MinValue;
        CellPoint best = default;
        foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
        {
            if (Board.Fits(booster, cell) && sight.Imagine(booster.CurrentType, cell).Worth is var worth && worth > most)
            {
                (most, best) = (worth, cell);
            }
        }
        if (most == float.MinValue || most - sight.Worth() < leastGain)
        {
            return false;
        }
        m_isBoosterDragged = !m_isBoosterDragged;
        if (m_isBoosterDragged)
        {
            Drag(slot, best);
        }
        else
        {
            m_mouse.Click(slot);
            Click(best, mayFail: false);
        }
        return true;
    }

    /// <summary>A booster that a lesson has handed over is in hand, until the next piece is tapped.</summary>
    private void TakeNextPiece()
    {
        if (!IsFloating && Board.Respawn is { IsPieceSelected: false } next)
        {
            m_mouse.Click(next);
        }
    }

    protected override void Tap(CellPoint cell) => Click(cell, mayFail: true);

    private void Click(CellPoint cell, bool mayFail)
    {
        Wishes.Add(Board, cell, "a click", mayFail);
        m_mouse.Click(PlaceOf(cell), $"cell {cell}");
    }

    private void Drag(RegionForPiece from, CellPoint cell)
    {
        Wishes.Add(Board, cell, "a drag");
        Vector2 aside = (new Vector2(m_random.NextSingle(), m_random.NextSingle()) - new Vector2(0.5f)) * 2 * FromMiddle * Board.Settings.SizeOfOneCell;
        m_mouse.Drag(from.Host.Position, PlaceOf(cell) + new Vector3(aside, 0));
    }

    /// <summary>A click there takes the prize, and lays nothing.</summary>
    private bool IsPrizeOn(CellPoint cell) => Mouse.Find(PlaceOf(cell))?.FindParent<Bonus>() is not null;

    private Vector3 PlaceOf(CellPoint cell) => new(View.GetCellWorldPositionInUnits(cell), 0);
}
