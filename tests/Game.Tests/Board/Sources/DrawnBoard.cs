namespace TavinWendle.Tests.Board;

/// <summary>
/// The real scene of a level, played with the pointer as a person does. With a folder in TAVIN_PICTURES it is also drawn there.
/// </summary>
internal sealed class DrawnBoard : IDisposable
{
    private const double SecondsToFadeIn = 0.5;
    private const double SecondsToSeeLight = 0.3;

    private static readonly string? s_pictures = Environment.GetEnvironmentVariable("TAVIN_PICTURES") is { Length: > 0 } folder ? folder : null;

    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };

    public DrawnBoard(TestLevel level, Action? prepare = null)
        : this(level.ToString(), prepare)
    {
    }

    /// <param name="level">A level as its file is stored, but readable.</param>
    public DrawnBoard(string level, Action? prepare)
    {
        if (s_pictures is not null)
        {
            Screen.Display = m_display;
        }
        Screen.Resize(640, 1138);
        Library.Current.Add(new OneLevel("Level_4_1", CipherUtility.Encrypt(level)));
        InstalledPacks.OpenAll(s_pictures is null ? "hd" : "fhd");
        ResourceTables.Load();
        // The player knows what the basket is for.
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        prepare?.Invoke();
        LevelShortcut.Open("4", 1);
        // The goal of the level is told first.
        Game.Until(static () => Scene.Find<GameBoard>() is { Respawn: { IsPieceSelected: true, IsTouchEnabled: true } }
            && InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0);
        Game.Seconds(SecondsToFadeIn);
    }

    public HeadlessGame Game { get; } = new();

    public static GameBoard Field => GameManager.Instance.GameBoard;
    public static Respawn Next => Field.Respawn!;
    public static Storage Basket => Field.Storage!;

    private PlayerHand Hand => new(Game);

    public static PieceType At(int x, int y) => Field.GetPieceAtCell(new CellPoint(x, y));

    public static Vector2 PlaceOf(int x, int y) => Field.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(x, y));

    public static Vector2 PlaceOf(Component thing) => new(thing.Host.Position.X, thing.Host.Position.Y);

    public static Vector2 PixelOf(Vector2 place) => Camera.Main.ToScreen(new Vector3(place, 0));

    /// <summary>Its slot is open from now on, whatever the player has won.</summary>
    public static InventoryItem Unlock(PieceType booster = PieceType.Crystal)
    {
        InventoryItem slot = Field.GetInventoryItem(booster)!;
        slot.IsBlocked = false;
        slot.UpdateInventoryPiece();
        return slot;
    }

    /// <summary>Takes the piece out of its place and holds it over a cell. People point at the upper half of one as well.</summary>
    public void DragOver(RegionForPiece from, int x, int y) => Drag(from, PlaceOf(x, y) + new Vector2(0, 30));

    public void Drag(RegionForPiece from, Vector2 to)
    {
        Press(PlaceOf(from));
        Move(to);
        // The board looks where the piece is after the piece has told that it moves.
        Game.Frame();
    }

    public void Drop(RegionForPiece from, int x, int y)
    {
        DragOver(from, x, y);
        Release();
    }

    /// <summary>The next piece merges there, and what it makes waits in the air for the player.</summary>
    public void DropUntilItFloats(int x, int y)
    {
        Drop(Next, x, y);
        Game.Until(static () => Next is { DragSource: PieceDragSource.RespawnLevitation, IsPieceSelected: true } && InputController.Instance.InputEnabled);
        Game.Seconds(SecondsToSeeLight);
    }

    public void Tap(Vector2 place) => Hand.Click(PixelOf(place));

    public void Press(Vector2 place) => Hand.Press(PixelOf(place));

    public void Move(Vector2 place) => Hand.Move(PixelOf(place));

    public void Release() => Hand.Release();

    /// <summary>Plays on, with a picture after every so many seconds.</summary>
    public void Film(string name, double seconds, double every)
    {
        for (int i = 0; i * every < seconds; i++)
        {
            if (s_pictures is not null)
            {
                m_display.IsAsleep = false;
                Screen.Capture(Path.Combine(s_pictures, $"{name}_{i:000}.png"));
                Game.Frame();
                m_display.IsAsleep = true;
            }
            Game.Seconds(every);
        }
    }

    public void Dispose() => Game.Dispose();
}
