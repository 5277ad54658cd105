namespace TavinWendle;

/// <summary>
/// Lays out what stands on the screen of a level, from top to bottom: the panel with the goals, the hints, the board and
/// the place of the next piece. What is left of the height goes to the hints and the lower panel. In a wide window that panel
/// stands beside the board, which takes all the height below the hints.
/// </summary>
public sealed class GameBoardElementsLayout : Component
{
    private const float BASE_W = 640;
    private const float BASE_H = 1024;
    private const float HINTS_Z = -16;
    private const int RowsOfReserve = 6;
    private const float Lift = 15;

    // On the right of the hints stands the sheriff, or in an upright window what an event builds.
    private const float EndOfNarrowHints = 200;
    private const float ScaleOfNarrowHints = 0.88f;

    // In a wide window: the height of the view in which the hints have their whole size, and how far the goals reach below their beam.
    private const float HeightOfWholeHints = 1150;
    private const float BelowBeam = 16;
    private const float HeightOfHints = 84;
    private const float BelowBoard = 18;

    // Those of a large field. A small one is seen from nearer, and what stands around it keeps its size in the window.
    private float m_scrW;
    private float m_scrH;
    private float m_growth = 1;
    private float m_topPanelH = 75.8f;
    private float m_basicHintsH = 92;
    private Vector2 m_panelRespSize = new(722, 227.6f);
    private bool m_previewMode;

    [Doc("The panel at the top.")]
    public UiRect? TopPanel { get; set; }

    [Doc("What the beam says beside the goals, where a window is wide enough.")]
    public SceneObject? BesideGoals { get; set; }

    [Doc("The strip that shows what grows into what.")]
    public SceneObject? HintsHost { get; set; }

    [Required, Doc("The board itself.")]
    public SceneObject Gameboard { get; set; } = null!;

    [Doc("The size of the board. Without it, that on the board itself.")]
    public GameBoardSettings? GameboardSettings { get; set; }

    [Doc("The panel below the board.")]
    public SceneObject? PanelResp { get; set; }

    [Doc("The ground around the cells.")]
    public SceneObject? BackCellsSprite { get; set; }

    [Doc("The next-piece slot.")]
    public SceneObject? Respawn { get; set; }

    [Doc("Lies over the next-piece slot.")]
    public SceneObject? PlaceButton { get; set; }

    [Doc("The camera that shows the board. Without one, the main camera.")]
    public Camera? Camera { get; set; }

    [Doc("Lays everything out anew in each frame, to try numbers.")]
    public bool Realtime { get; set; }

    [Doc("Units below the lower panel.")]
    public int BottomPadding { get; set; } = 62;

    [Doc("Units above and below the hints.")]
    public int HintPadding { get; set; } = 2;

    [Doc("Moves the board down.")]
    public int GbHcorrection { get; set; } = 14;

    [Doc("Units between the hints and the board.")]
    public int GbTopPadding { get; set; } = 20;

    [Doc("Units between the board and the lower panel.")]
    public int GbBottomPadding { get; set; } = -34;

    [Doc("Size of the hints on the lowest screen.")]
    public float HintMinScale { get; set; } = 0.7f;

    [Doc("Size of the hints on a high screen.")]
    public float HintMaxScale { get; set; } = 1;

    [Doc("From this height of the screen on, the hints have their largest size.")]
    public float HForMaxHintScale { get; set; } = 1130;

    [Doc("Share of the free height that goes to the hints.")]
    public float RatioHints { get; set; } = 0.35f;

    [Doc("Share of the free height that goes to the lower panel.")]
    public float RatioResp { get; set; } = 0.65f;

    private Camera View => Camera.OrNone() ?? Engine.Camera.Main;

    private GameBoardSettings Settings => GameboardSettings ??= Gameboard.GetComponent<GameBoardSettings>()!;

    /// <summary>Lays out a board that only shows a level.</summary>
    public void InitForPreview(Camera camera, SceneObject gameboard, GameBoardSettings settings, SceneObject? backCellsSprite)
    {
        m_previewMode = true;
        Camera = camera;
        Gameboard = gameboard;
        GameboardSettings = settings;
        BackCellsSprite = backCellsSprite;
        ReadSizesOfTemplates();
        Init();
    }

    public void SetScrSize()
    {
        m_growth = BoardCamera.GrowthIn(View.ViewSize);
        m_scrW = View.ViewSize.X * m_growth;
        m_scrH = View.ViewSize.Y * m_growth;
    }

    public void Init()
    {
        SetScrSize();
        if (!m_previewMode)
        {
            ReadSizes();
        }
        float width = MathF.Max(BASE_W, m_scrW);
        bool isWide = BoardCamera.IsWide;
        Vector2 cell = Settings.SizeOfOneCell * m_growth;
        // The panel grows with the upright part of the view.
        float topPanelH = m_topPanelH * width * Screen.UprightWidth / Screen.Size.X / BASE_W;
        Heights heights = isWide ? FindWideHeights(topPanelH) : FindHeights(topPanelH);

        Vector2 board = new Vector2((int)(((width - (cell.X * Settings.FieldWidth)) * 0.5f) + (cell.X * 0.5f)), heights.Board) / m_growth;
        Gameboard.Position = new Vector3(board, 0);
        PlaceGround(board, Settings.SizeOfOneCell);
        if (m_previewMode)
        {
            return;
        }
        BesideGoals?.Active = isWide;
        if (HintsHost is not null)
        {
            LevelConfig? level = Gameboard.GetComponent<GameBoardLevel>()?.LevelConfig;
            bool isNarrow = level is { CellsKillerDef: not null } || (!isWide && level is { SpecialEventDef: not null });
            HintsHost.Scale = new Vector3((isNarrow ? heights.HintScale * ScaleOfNarrowHints : heights.HintScale) / m_growth);
            HintsHost.Position = new Vector3(m_scrW * 0.5f, heights.Hints, 0) / m_growth;
            HintsHost.LocalPosition = HintsHost.LocalPosition with { Z = HINTS_Z };
            HintsHost.GetComponent<HintsScript>()?.End = isNarrow ? EndOfNarrowHints : float.MaxValue;
        }
        if (PanelResp is not null)
        {
            PanelResp.Scale = new Vector3(1 / m_growth);
            float aside = isWide ? BoardCamera.WayBeside(Settings, m_growth) : 0;
            PanelResp.Position = new Vector3((int)((width * 0.5f) - aside), heights.Sources, 0) / m_growth;
            PanelResp.GetComponent<BoosterShelf>()?.Place(isWide, aside);
        }
        if (PlaceButton is not null && Respawn is not null)
        {
            // The slot itself goes along with a piece that floats.
            PlaceButton.Position = Respawn.Parent!.Position;
            PlaceButton.Scale = new Vector3(1 / m_growth);
        }
    }

    protected override void OnStarted() => SetScrSize();

    protected override void OnFrame()
    {
        if (Realtime)
        {
            Init();
        }
        else if (m_scrH > 0 && View.ViewSize * m_growth != new Vector2(m_scrW, m_scrH))
        {
            // The window has another shape.
            Init();
            if (!m_previewMode)
            {
                EventDispatcher.Instance.Raise(new RegionForPieceUpdatePiecePositionEvent());
            }
        }
    }

    private void ReadSizes()
    {
        if (TopPanel is not null)
        {
            m_topPanelH = TopPanel.FullSize.Y;
        }
        if (HintsHost?.Rect is { } hints)
        {
            m_basicHintsH = hints.FullSize.Y;
        }
        if (PanelResp?.Rect is { } panel)
        {
            m_panelRespSize = panel.FullSize;
        }
    }

    // Nothing of the level's screen stands yet, but the board must leave room for all of it.
    private void ReadSizesOfTemplates()
    {
        m_topPanelH = SizeOf("TopPanel")?.Y ?? m_topPanelH;
        m_basicHintsH = SizeOf("HintsHost")?.Y ?? m_basicHintsH;
        m_panelRespSize = SizeOf("PanelRespGame") ?? m_panelRespSize;
    }

    private static Vector2? SizeOf(string template) => ResourcesManager.Instance.Load<SceneObject>(template)?.Rect?.Size;

    private Heights FindHeights(float topPanelH)
    {
        float height = MathF.Max(BASE_H, m_scrH);
        Vector2 cell = Settings.SizeOfOneCell;
        float reserve = RowsOfReserve * cell.X;
        float hintScale = GetHintScale(height);
        float hintsHeight = m_basicHintsH * hintScale;
        float topPanelBottom = m_scrH - topPanelH;
        float hintsY = topPanelBottom - ((hintsHeight * 0.5f) + HintPadding);
        float hintsBottom = hintsY - ((hintsHeight * 0.5f) + HintPadding);
        float boardY = hintsBottom - (reserve + GbTopPadding + GbHcorrection - (cell.X * 0.5f));
        float boardBottom = boardY - ((2 * GbTopPadding) + (cell.X * 0.5f) + GbBottomPadding);

        float free = height - topPanelH - hintsHeight - (2 * HintPadding) - GbTopPadding - reserve - GbBottomPadding - m_panelRespSize.Y - BottomPadding;
        float shares = RatioHints + RatioResp;
        float freeForHints = shares > 0 ? RatioHints * free / shares : 0;
        float freeForResp = shares > 0 ? RatioResp * free / shares : 0;
        return new Heights(
            hintScale,
            hintsY - (freeForHints * 0.5f),
            (int)(((reserve - (cell.Y * (((Settings.FieldHeight - 1) * m_growth) + 1))) * 0.5f) + boardY) - (freeForHints - Lift),
            (int)(boardBottom - (m_panelRespSize.Y * 0.5f)) - (freeForHints - Lift + (freeForResp * 0.5f)));
    }

    /// <summary>The board lies in the middle of what the hints leave free. On some, a counter hangs below the lowest row.</summary>
    private Heights FindWideHeights(float topPanelH)
    {
        float hintScale = m_scrH / HeightOfWholeHints;
        float halfOfHints = HeightOfHints * hintScale * 0.5f;
        float hints = m_scrH - topPanelH - BelowBeam - halfOfHints;
        float middle = (int)((hints - halfOfHints + BelowBoard) * 0.5f);
        return new Heights(hintScale, hints, middle - (m_growth * Settings.SizeOfOneCell.Y * (Settings.FieldHeight - 1) * 0.5f), middle);
    }

    private float GetHintScale(float height)
    {
        float full = MathF.Max(HForMaxHintScale, BASE_H);
        return height < full ? HintMinScale + ((HintMaxScale - HintMinScale) * Math.Clamp((height - BASE_H) / (full - BASE_H), 0, 1)) : 1;
    }

    // In the middle of the cells.
    private void PlaceGround(Vector2 board, Vector2 cell)
    {
        if (BackCellsSprite is not null)
        {
            Vector2 toCenter = cell * new Vector2(Settings.FieldWidth - 1, Settings.FieldHeight - 1) * 0.5f;
            BackCellsSprite.Position = new Vector3(new Vector2((int)board.X, (int)board.Y) + toCenter, 0);
            if (!m_previewMode)
            {
                ComboScript.RespawnYPosition = BackCellsSprite.Position.Y;
            }
        }
    }

    /// <summary>How high everything stands: the middle of the hints, of the lowest row of cells, and of the panel with the next piece.</summary>
    private readonly record struct Heights(float HintScale, float Hints, float Board, float Sources);
}
