using Tarnwick.Core;

namespace TavinWendle;

/// <summary>One piece that bursts, and what flies out of it.</summary>
public sealed class WinSceneCoinsDropDef
{
    public CellPoint Point { get; init; }
    public Vector3 WorldPosition { get; init; }
    public PieceType PieceType { get; init; }
    public List<CurrencyType> Prizes { get; } = [];
    public required Piece Piece { get; init; }
}

/// <summary>Conducts the rain after a win: which pieces burst, and when. What rains is what the level has paid.</summary>
public sealed class WinSceneHelper
{
    public const string NameOfScene = "WinScene";

    private const string Emitter = "GameBoard/WinScene/WinSceneEmmiter";
    private const int OrderAboveShadow = 30;
    private const float AlphaAfterwards = 0.4f;
    private const float SecondsToFade = 0.5f;
    private const float SecondsOfPiece = 0.4f;
    private const int MostOfOneKind = 40;
    private const int MostAfterUsualWin = 12;
    private const float SecondsOfUsualCoins = 0.4f;

    private List<Piece> m_listPiece = [];
    private int m_liveCoinsCount;
    private bool m_isStarted;
    private bool m_forceRemoveCalled;

    /// <summary>Something falls for which it is worth holding out a basket.</summary>
    public bool HasPrizes { get; private set; }

    /// <summary>Coins that fall. Each may stand for several.</summary>
    public int Coins { get; private set; }

    private static int MaxCoinsCount => Calculate(PieceType.A6);

    /// <summary>Hides the prizes in the pieces, most of them in the biggest.</summary>
    public static void Share(IReadOnlyList<WinSceneCoinsDropDef> drops, IEnumerable<Price> prizes)
    {
        foreach (Price prize in prizes)
        {
            for (int i = 0; i < Math.Min(prize.Amount, GameManager.Instance.IsGreatWin ? MostOfOneKind : MostAfterUsualWin); i++)
            {
                drops.MaxBy(static drop => (float)Calculate(drop.PieceType) / (drop.Prizes.Count + 1))!.Prizes.Add(prize.Currency);
            }
        }
    }

    /// <summary>The bigger the piece, the more can fly out of it, and the farther.</summary>
    public static int Calculate(PieceType type)
    {
        int level = int.Parse($"{type}"[1..], System.Globalization.CultureInfo.InvariantCulture);
        level += level > 2 ? 1 : 0;
        return level + (level * (level + 1) / 2);
    }

    /// <summary>When each piece bursts: evenly, with a longer pause before each new row.</summary>
    public static List<float> CalculateDelays(IReadOnlyList<CellPoint> cells)
    {
        float step = cells.Count < 3 ? 0.3f : cells.Count < 5 ? 0.2f : Math.Min(0.15f, 1.5f / cells.Count);
        List<float> delays = [];
        for (int i = 0; i < cells.Count; i++)
        {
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
        List<float> delays = CalculateDelays(drops.ConvertAll(static drop => drop.Point));
        // After a usual win only the first pieces hold coins, so that all have fallen when it ends.
        int full = GameManager.Instance.IsGreatWin ? drops.Count : delays.Count(static delay => delay <= SecondsOfUsualCoins);
        Share(drops[..full], GameManager.Instance.LevelCompletedRewards ?? []);
        m_listPiece = [.. drops.Select(static drop => drop.Piece)];
        m_liveCoinsCount = drops.Sum(static drop => drop.Prizes.Count);
        HasPrizes = m_liveCoinsCount > 0;
        Coins = drops.Sum(static drop => drop.Prizes.Count(static prize => prize == CurrencyType.Coin));
        m_isStarted = true;
        EventDispatcher.Instance.AddListener<WinSceneCoinCollectedEvent>(OnCoinCollected);
        float secondsOfPieces = Animate(drops, delays);
        foreach (Piece piece in m_listPiece)
        {
            piece.SetSortingLayer("Dialogs");
            piece.SetSortingOrder(OrderAboveShadow);
        }
        EventDispatcher.Instance.Raise(new WinSceneCoinsEmmitStartEvent());
        if (!HasPrizes)
        {
            Tweens.After(secondsOfPieces, ForceRemoveListener);
        }
    }

    /// <summary>Ends the rain, once.</summary>
    public void ForceRemoveListener()
    {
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
                if (!board.GetCellModifiers(cell).Has(CellModifierType.FogOfWar) && PieceTypeUtils.PieceIsSimple(pieces[x, y]) && view.GetPieceAt(cell) is { } piece)
                {
                    row.Add(MakeDrop(view, cell, pieces[x, y], piece));
                }
            }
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

    /// <summary>Answers the seconds until the last piece is still.</summary>
    private static float Animate(List<WinSceneCoinsDropDef> drops, List<float> delays)
    {
        SceneObject scene = Scene.Find(NameOfScene)!;
        SceneObject template = ResourcesManager.Instance.Load<SceneObject>(Emitter)!;
        foreach ((WinSceneCoinsDropDef drop, float delay) in drops.Zip(delays))
        {
            WinSceneCoinsEmmiter emitter = template.Copy(scene).GetComponent<WinSceneCoinsEmmiter>()!;
            emitter.Host.Position = drop.WorldPosition;
            emitter.Delay = delay;
            emitter.Prizes = drop.Prizes;
            emitter.Force = (float)Calculate(drop.PieceType) / MaxCoinsCount;
            emitter.Run();
            SceneObject piece = drop.Piece.Host;
            Tweens.Sequence().Delay(delay).Then(piece.ScaleTo(drop.Piece.DefaultScale * 2, 0.15f)).Then(piece.ScaleTo(drop.Piece.DefaultScale, 0.25f));
        }
        return delays[^1] + SecondsOfPiece;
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
