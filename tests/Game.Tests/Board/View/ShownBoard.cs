namespace TavinWendle.Tests.Board;

/// <summary>
/// A board that is played and shown with the game's own pieces. With a folder in TAVIN_PICTURES it is also drawn there.
/// </summary>
internal sealed class ShownBoard : IDisposable
{
    private static readonly string? s_pictures = Environment.GetEnvironmentVariable("TAVIN_PICTURES") is { Length: > 0 } folder ? folder : null;

    private readonly UserInput m_input;
    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };

    public ShownBoard(TestLevel level)
    {
        if (s_pictures is not null)
        {
            Screen.Display = m_display;
            Screen.Resize(576, 1024);
        }
        InstalledPacks.OpenAll(s_pictures is null ? "hd" : "fhd");
        ResourceTables.Load();
        GameManager.Reset();
        PieceFactory.Instance.Initialize();
        GameManager.Instance.CurrentLevel = LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false).GetFirstLevel();
        GameManager.Instance.CurrentStage = 1;

        new SceneObject("sounds").Add<AudioManager>();
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.Size = Camera.FitSize(640, 960);
        camera.Host.Position = new Vector3(camera.ViewSize / 2, 0);
        SpriteRenderer ground = new SceneObject("ground") { Position = camera.Host.Position }.Add<SpriteRenderer>();
        ground.Order = -20;
        ground.Sprite = Library.Current.FindSprite("gameField/world_1");
        int width = level.Cells.Split('/')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
        SceneObject sources = new("sources") { Tag = "PanelRespGame", Position = new Vector3(320, 150, 0) };
        SceneObject board = new("board") { Position = new Vector3(320 - ((width - 1) * 50), 320, 0) };
        board.Add<GameBoardSettings>().SizeOfOneCell = new Vector2(100);
        GameBoardLevel files = board.Add<GameBoardLevel>();
        board.Add<LogicProcessor>();
        board.Add<RandomPiece>();
        m_input = board.Add<UserInput>();
        View = board.Add<GameBoardRenderer>();
        View.Shake = board.Add<LevelCompletedShake>();
        board.Add<MatchAnimator>();
        board.Add<BonusEmmiter>();
        Board = board.Add<GameBoard>();
        Board.Respawn = sources.Add<Respawn>();
        Board.CellsKillerView = Library.Current.Template("CellsKillerView")!.Copy().GetComponent<CellsKillerView>();
        PoolsInitializer.InitPiecesAndCells(1);
        PoolsInitializer.InitBonusesAndPopups();
        PoolsInitializer.InitGameBoardParticles();
        Game.Frame();
        files.LoadFromData("Level_1_1", LevelConfig.Load("Level_1_1", level.ToString()));
        Board.Init(false, false);
        View.Init();
    }

    public HeadlessGame Game { get; } = new();
    public GameBoard Board { get; }
    public GameBoardRenderer View { get; }

    /// <summary>Everything there is, also what waits in pools.</summary>
    public static int ObjectsCount => Scene.Tops.Sum(static top => top.FindAll<Component>(inactive: true).Count);

    /// <summary>Where the cells on the screen differ from the rules; empty when all is well.</summary>
    public string Differences
    {
        get
        {
            List<string> found = [];
            foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
            {
                PieceType wanted = Board.GetPieceAtCell(cell);
                Piece? piece = View.GetPieceAt(cell);
                bool isEmpty = wanted is PieceType.Free or PieceType.Wall;
                if (isEmpty ? piece is not null : piece?.CurrentType != wanted)
                {
                    found.Add($"{cell}: {wanted} is shown as {piece?.CurrentType}");
                }
                else if (piece is not null && (!piece.Host.IsActive || piece.Alpha < 0.99f
                    || Vector3.Distance(piece.Host.LocalPosition, View.GetPositionForPieceTypeInCell(cell, piece)) > 0.5f
                    || MathF.Abs(piece.Host.Scale.X - piece.DefaultScale.X) > 0.02f))
                {
                    found.Add($"{cell}: {wanted} has alpha {piece.Alpha}, scale {piece.Host.Scale} and stands at {piece.Host.LocalPosition}");
                }
            }
            return string.Join("\n", found);
        }
    }

    /// <summary>What a merge makes stays on its cell, so that the next move can follow at once.</summary>
    public static void KeepPiecesOnTheGround()
    {
        foreach (PieceType type in PieceTypeUtils.APieces)
        {
            PieceFactory.Instance.GetPieceAsPiece(type)!.Levitation = false;
        }
    }

    public IEnumerable<CellPoint> CellsWith(Func<PieceType, bool> isWanted)
    {
        foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
        {
            if (isWanted(Board.GetPieceAtCell(cell)))
            {
                yield return cell;
            }
        }
    }

    /// <summary>Drops a piece from the next-piece slot, whatever is on offer there.</summary>
    public void Drop(PieceType type, int x, int y)
    {
        m_input.IsGameBoardHover = true;
        m_input.HoveredCell = new CellPoint(x, y);
        EventDispatcher.Instance.Raise(new PieceDragDropEvent
        {
            Piece = PieceFactory.Instance.GetPieceAsPiece(type),
            Source = new PieceDragSourceDef(Board.Respawn!.DragSource, 0),
        });
    }

    /// <summary>Plays "A1@2,0 Saw@1,1" and films each move.</summary>
    public void Play(string moves, string name, double secondsOfMove)
    {
        int number = 0;
        foreach (string move in moves.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = move.Split('@', ',');
            Drop(Enum.Parse<PieceType>(parts[0]), int.Parse(parts[1]), int.Parse(parts[2]));
            Film($"{name}_{++number}", secondsOfMove, 0.3);
            UntilRest();
        }
    }

    public void Seconds(double seconds) => Game.Seconds(seconds);

    /// <summary>Seconds until all records are complete.</summary>
    public double UntilRest()
    {
        double start = Clock.Time;
        Game.Until(() => View.CurrentlyPlaingAnimationsCount == 0 && View.AnimationQueue.Count == 0, 30);
        return Clock.Time - start;
    }

    public void Picture(string name)
    {
        if (s_pictures is not null)
        {
            m_display.IsAsleep = false;
            Screen.Capture(Path.Combine(s_pictures, $"{name}.png"));
            Game.Frame();
            m_display.IsAsleep = true;
        }
    }

    /// <summary>Plays on, with a picture after every so many seconds.</summary>
    public void Film(string name, double seconds, double every)
    {
        for (int i = 1; i * every <= seconds + 0.001; i++)
        {
            Seconds(every);
            Picture($"{name}_{i:00}");
        }
    }

    public void Dispose() => Game.Dispose();
}
