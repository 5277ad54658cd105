namespace TavinWendle;

/// <summary>
/// A board without a view. It is played through the same messages as a player's fingers send, so whatever plays here
/// keeps the same rules as a person.
/// </summary>
public sealed class HeadlessBoard : IDisposable
{
    private const int FirstBoosterTag = 1001;

    private readonly UserInput m_input;

    /// <param name="path">The name of the level file.</param>
    /// <param name="load">Loads the level when the course of play has begun.</param>
    /// <param name="withBoosterSlots">Boosters from the queue wait in slots; without them they are played at once.</param>
    /// <param name="withBasket">A piece can be kept for later.</param>
    public HeadlessBoard(string path, Func<LevelConfig> load, bool withBoosterSlots = false, bool withBasket = false)
    {
        SceneObject sources = new("sources");
        SceneObject board = new("board");
        board.Add<GameBoardSettings>();
        GameBoardLevel files = board.Add<GameBoardLevel>();
        board.Add<LogicProcessor>();
        board.Add<RandomPiece>();
        m_input = board.Add<UserInput>();
        Board = board.Add<GameBoard>();
        Board.Respawn = sources.Add<Respawn>();
        if (withBoosterSlots)
        {
            AddBoosterSlots(sources);
        }
        if (withBasket)
        {
            Board.Storage = new SceneObject("basket", sources).Add<Storage>();
        }
        try
        {
            // The parts find each other before the first frame.
            RunningGame.Current.Frame(0);
            files.LoadFromData(path, load());
            if (files.LevelConfig.BlackKnightDef is { } knight)
            {
                board.Add<BlackKnightController>().Init(knight, null);
            }
            Board.Init(false, false);
        }
        catch
        {
            // A half-made board would hear what the next one is told.
            Dispose();
            throw;
        }
    }

    public GameBoard Board { get; }
    public PieceType Next => Board.Respawn!.GetContainedPieceType();

    /// <summary>The piece on offer and all that come after it.</summary>
    public IEnumerable<PieceType> Queue => Board.Respawn!.Sequence.Select(static entry => entry.PieceType).Prepend(Next);

    /// <summary>Drops a piece from the next-piece slot, whatever is on offer there. False if the board refused it.</summary>
    public bool Place(PieceType type, CellPoint cell) =>
        Drop(PieceFactory.Instance.GetPieceAsPiece(type)!, new PieceDragSourceDef(Board.Respawn!.DragSource, 0), cell);

    public bool PlaceNext(CellPoint cell) => Place(Next, cell);

    /// <summary>Drops the piece from the basket.</summary>
    public bool PlaceStored(CellPoint cell) =>
        Drop(Board.Storage!.GetContainedPiece()!, new PieceDragSourceDef(Board.Storage.DragSource, Board.Storage.Tag), cell);

    public bool UseBooster(InventoryItem slot, CellPoint cell) =>
        Drop(slot.GetPiece()!, new PieceDragSourceDef(PieceDragSource.Inventory, slot.Tag), cell);

    /// <summary>Taps a cell with nothing in hand, as one does to open a chest or to take a gift.</summary>
    public void Tap(CellPoint cell)
    {
        EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = cell });
        EventDispatcher.Instance.Raise(new TapGameBoardWhenNoPieceSelectedEvent { Point = cell });
    }

    /// <summary>One line for each row with "/" between them, the highest first.</summary>
    public override string ToString()
    {
        PieceType[,] cells = Board.LogicMatrix;
        return string.Join(" / ", Enumerable.Range(0, cells.GetLength(1)).Reverse().Select(y => string.Join(' ',
            Enumerable.Range(0, cells.GetLength(0)).Select(x => PieceTypeUtils.RestoreAbbreviationFromPieceName(cells[x, y].ToString())))));
    }

    /// <summary>Clears the table: what was still on offer goes back to its pool, and nothing that play began goes on.</summary>
    public void Dispose()
    {
        Board.Respawn!.CleanObject();
        Board.Storage?.CleanObject();
        Board.Host.Destroy();
        Board.Respawn.Host.Destroy();
        Tweens.KillAll();
    }

    private bool Drop(Piece piece, PieceDragSourceDef source, CellPoint cell)
    {
        m_input.IsGameBoardHover = true;
        m_input.HoveredCell = cell;
        int before = Board.CurrentStep;
        EventDispatcher.Instance.Raise(new PieceDragDropEvent { Piece = piece, Source = source });
        return Board.CurrentStep != before;
    }

    private void AddBoosterSlots(SceneObject sources)
    {
        foreach (CurrencyType booster in BoostersUtils.GetBoostersForGameboardInventory())
        {
            bool isHelicopter = booster == CurrencyType.VazaJohn;
            InventoryItem slot = isHelicopter ? new InventoryJhon() : new InventoryItem();
            slot.CurrencyType = booster;
            slot.CurrentType = CurrencyHelper.CurrencyToPiece(booster);
            slot.Tag = isHelicopter ? JohnLogicBehaviour.InventoryTag : FirstBoosterTag + Board.GetInventoryItems().Count;
            sources.Add(slot);
            Board.GetInventoryItems().Add(slot);
        }
    }
}
