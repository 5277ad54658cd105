/*
 * Turns the pieces left on the board into bursts of coins and notices when the rain is over.
 * CalculateAndShowScene stops touches, gathers the drops, sets how many coins to wait for,
 * subscribes to collected coins and starts one emitter for each drop. Every collected coin lowers
 * the count; at zero, or when the dialog asks for it, ForceRemoveListener unsubscribes, announces
 * the end and dims the pieces. An object named WinScene must stand in the scene before that
 * starts. One instance serves one rain, since its end flag is not reset.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>One piece that bursts into coins.</summary>
public sealed class WinSceneCoinsDropDef
{
    public CellPoint Point { get; init; }
    public Vector3 WorldPosition { get; init; }
    public PieceType PieceType { get; init; }
    public int CoinsCount => WinSceneHelper.Calculate(PieceType);
    public required Piece Piece { get; init; }
}

/// <summary>Conducts the rain after a win: which pieces burst, when, and into how many coins. They only please: nothing is paid or counted here.</summary>
public sealed class WinSceneHelper
{
    public const string NameOfScene = "WinScene";

    private const string Emitter = "GameBoard/WinScene/WinSceneEmmiter";
    private const int OrderAboveShadow = 30;
    private const float AlphaAfterwards = 0.4f;
    private const float SecondsToFade = 0.5f;

    private List<Piece> m_listPiece = [];
    private int m_liveCoinsCount;
    private bool m_isStarted;
    private bool m_forceRemoveCalled;

    /// <summary>
    /// The divisor that turns a coin count into an emitter's force. It comes to 35, so an A6 throws
    /// with 1 and an A1 with 2/35, about 0.06.
    /// </summary>
    private static int MaxCoinsCount => Calculate(PieceType.A6);

    /// <summary>The bigger the piece, the more coins fly out of it, and the farther.</summary>
    public static int Calculate(PieceType type)
    {
        // Expects a type named by one character and a number, such as A6; int.Parse throws on
        // other text.
        int level = int.Parse($"{type}"[1..], System.Globalization.CultureInfo.InvariantCulture);
        level += level > 2 ? 1 : 0;
        // The level plus the sum of all numbers up to it, after levels above 2 have moved up by
        // one. A1 gives 1 + 1 = 2, A2 gives 2 + 3 = 5, A3 counts as 4 and gives 4 + 10 = 14.
        return level + (level * (level + 1) / 2);
    }

    /// <summary>When each piece bursts: evenly, with a longer pause before each new row.</summary>
    public static List<float> CalculateDelays(IReadOnlyList<CellPoint> cells)
    {
        // One or two cells are 0.3 seconds apart, three or four 0.2, five to ten 0.15. Beyond that
        // the step shrinks, so that all steps together stay near 1.5 seconds, row pauses aside: 20
        // cells get 0.075.
        float step = cells.Count < 3 ? 0.3f : cells.Count < 5 ? 0.2f : Math.Min(0.15f, 1.5f / cells.Count);
        List<float> delays = [];
        for (int i = 0; i < cells.Count; i++)
        {
            // Only neighbours in the list are compared, so the cells must come grouped by row.
            // Three cells with y of 0, 0 and 1 burst at 0, 0.2 and 0.6 seconds.
            delays.Add(i == 0 ? 0 : delays[i - 1] + (cells[i].y == cells[i - 1].y ? step : 2 * step));
        }
        return delays;
    }

    /// <summary>The board takes no more touches.</summary>
    public static void KillColliders(GameBoard board)
    {
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Enabled = false, Animated = true, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });
        if (board.GetComponent<TouchArea>() is { } area)
        {
            board.Host.Remove(area);
        }
    }

    public void CalculateAndShowScene(GameBoard board, GameBoardRenderer view)
    {
        KillColliders(board);
        List<WinSceneCoinsDropDef> drops = FindDrops(board, view);
        if (drops.Count == 0)
        {
            drops.Add(MakeUnseenDrop(view));
        }
        m_listPiece = [.. drops.Select(static drop => drop.Piece)];
        // Has to equal what the emitters throw, which is why both take CoinsCount from the same
        // drops. Count and listener are ready before the first emitter runs.
        m_liveCoinsCount = drops.Sum(static drop => drop.CoinsCount);
        m_isStarted = true;
        EventDispatcher.Instance.AddListener<WinSceneCoinCollectedEvent>(OnCoinCollected);
        Animate(drops);
        foreach (Piece piece in m_listPiece)
        {
            piece.SetSortingLayer("Dialogs");
            piece.SetSortingOrder(OrderAboveShadow);
        }
        EventDispatcher.Instance.Raise(new WinSceneCoinsEmmitStartEvent());
    }

    /// <summary>Ends the rain, once.</summary>
    public void ForceRemoveListener()
    {
        // The dialog calls this on a tap and again when it is destroyed, perhaps before any rain.
        // The flag is set before the event is raised, so a handler that comes back here finds the
        // work done.
        if (m_forceRemoveCalled || !m_isStarted)
        {
            return;
        }
        m_forceRemoveCalled = true;
        EventDispatcher.Instance.RemoveListener<WinSceneCoinCollectedEvent>(OnCoinCollected);
        EventDispatcher.Instance.Raise(new WinSceneAllCoinsCollectedEvent());
        foreach (Piece piece in m_listPiece.Where(static piece => piece.Exists()))
        {
            CascadeOpacity.AnimateSprite(piece.Host, AlphaAfterwards, SecondsToFade, null, Ease.Linear, includeInactive: false);
        }
    }

    /// <summary>Row after row from below, in any order within a row.</summary>
    private static List<WinSceneCoinsDropDef> FindDrops(GameBoard board, GameBoardRenderer view)
    {
        PieceType[,] pieces = board.GetLogicMatrixClone();
        List<WinSceneCoinsDropDef> drops = [];
        for (int y = 0; y < pieces.GetLength(1); y++)
        {
            List<WinSceneCoinsDropDef> row = [];
            for (int x = 0; x < pieces.GetLength(0); x++)
            {
                CellPoint cell = new(x, y);
                // Cells under fog, pieces that are not simple and cells without a visible piece
                // give no coins.
                if (!board.GetCellModifiers(cell).Has(CellModifierType.FogOfWar) && PieceTypeUtils.PieceIsSimple(pieces[x, y]) && view.GetPieceAt(cell) is { } piece)
                {
                    row.Add(MakeDrop(view, cell, pieces[x, y], piece));
                }
            }
            // Shuffled by row, not as a whole: CalculateDelays then meets each change of row only
            // once.
            drops.AddRange(row.Shuffle());
        }
        return drops;
    }

    private static WinSceneCoinsDropDef MakeDrop(GameBoardRenderer view, CellPoint cell, PieceType type, Piece piece) =>
        new() { Point = cell, PieceType = type, Piece = piece, WorldPosition = new Vector3(view.GetCellWorldPositionInUnits(cell), 0) };

    /// <summary>An empty board gives a few coins too.</summary>
    private static WinSceneCoinsDropDef MakeUnseenDrop(GameBoardRenderer view)
    {
        Piece piece = view.AddDummyPieceToBoard(default, PieceType.A1, respectFastForward: false, 0);
        piece.Host.Active = false;
        return MakeDrop(view, default, PieceType.A1, piece);
    }

    private static void Animate(List<WinSceneCoinsDropDef> drops)
    {
        SceneObject scene = Scene.Find(NameOfScene)!;
        SceneObject template = ResourcesManager.Instance.Load<SceneObject>(Emitter)!;
        foreach ((WinSceneCoinsDropDef drop, float delay) in drops.Zip(CalculateDelays(drops.ConvertAll(static drop => drop.Point))))
        {
            WinSceneCoinsEmmiter emitter = template.Copy(scene).GetComponent<WinSceneCoinsEmmiter>()!;
            emitter.Host.Position = drop.WorldPosition;
            emitter.Delay = delay;
            emitter.CoinsCount = drop.CoinsCount;
            emitter.Force = (float)drop.CoinsCount / MaxCoinsCount;
            emitter.Run();
            SceneObject piece = drop.Piece.Host;
            // The piece swells to twice its size and shrinks back within 0.4 seconds, beginning
            // after the same delay as its emitter's throw.
            Tweens.Sequence().Delay(delay).Then(piece.ScaleTo(drop.Piece.DefaultScale * 2, 0.15f)).Then(piece.ScaleTo(drop.Piece.DefaultScale, 0.25f));
        }
    }

    private void OnCoinCollected(WinSceneCoinCollectedEvent e)
    {
        m_liveCoinsCount--;
        if (m_liveCoinsCount <= 0)
        {
            ForceRemoveListener();
        }
    }
}
