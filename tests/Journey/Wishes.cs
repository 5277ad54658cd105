namespace TavinWendle.Journey;

/// <summary>What the player wants to happen on the board. Whatever else happens there, nobody has meant.</summary>
internal sealed class Wishes
{
    private const double LongestWait = 3;
    private const double SecondsOfPatience = 1;

    private readonly List<(CellPoint? Cell, string Words, double Since, bool MayFail, bool IsEarly)> m_open = [];
    private GameBoard? m_board;

    public Wishes()
    {
        EventDispatcher.Instance.AddListener<LogicStepStartEvent>(OnStep);
        EventDispatcher.Instance.AddListener<PiecePlacedToStorageEvent>(kept => Fulfil(null, Mishap.Move, $"{kept.PieceType} went into the basket"));
    }

    private static Wishes Own => RunningGame.Single<Wishes>();

    /// <summary>The player still waits for what he has done last.</summary>
    public static bool IsAnyNew => Own.m_open.Exists(static one => !one.MayFail && Clock.RealTime - one.Since < (one.IsEarly ? LongestWait : SecondsOfPatience));

    /// <param name="cell">Nothing for the basket.</param>
    /// <param name="mayFail">He only tries whether anything comes of it.</param>
    /// <param name="isEarly">What went before is still shown.</param>
    public static void Add(GameBoard board, CellPoint? cell, string how, bool mayFail = false, bool isEarly = false)
    {
        if (Own.m_board != board)
        {
            // What was open when a level ended may come no more.
            Own.m_board = board;
            Own.m_open.Clear();
        }
        Own.GiveUp();
        // Nobody foresees what moves by itself.
        mayFail |= cell is { } target && !board.GameBoardRenderer!.Changes.LeaveMove(board.LogicProcessor.FloatingPiece?.Type ?? board.Respawn!.ComingPieceType, target, Clock.RealTime);
        Own.m_open.Add((cell, $"{how} to {(cell is null ? "the basket" : $"{cell}")}", Clock.RealTime, mayFail, isEarly));
    }

    /// <summary>Somebody shows him something better.</summary>
    public static void Forget() => Own.m_open.Clear();

    private void OnStep(LogicStepStartEvent begun)
    {
        StepDef step = begun.CurrentLogicProcessor.CurrentStepDef;
        if (begun.CurrentLogicProcessor == m_board?.LogicProcessor && !step.IsSubStep)
        {
            Fulfil(step.Point, BoostersUtils.IsBooster(step.StepPieceType) ? Mishap.Booster : Mishap.Move, $"{step.StepPieceType} from {step.PieceDragSourceDef.Id} went to {step.Point}");
        }
    }

    private void Fulfil(CellPoint? cell, Mishap otherwise, string what)
    {
        if (m_open.RemoveAll(one => one.Cell == cell) == 0)
        {
            Mishaps.Add(otherwise, $"{what}, wanted was {(m_open.Count > 0 ? string.Join(" and ", m_open.Select(static one => one.Words)) : "nothing")}");
        }
    }

    private void GiveUp()
    {
        foreach ((CellPoint? cell, string words, double since, bool mayFail, _) in m_open.Where(static one => Clock.RealTime - one.Since > LongestWait))
        {
            if (!mayFail)
            {
                Mishaps.Add(Mishap.InVain, $"{words}, {Clock.RealTime - since:0.0} s ago");
            }
        }
        m_open.RemoveAll(static one => Clock.RealTime - one.Since > LongestWait);
    }
}
