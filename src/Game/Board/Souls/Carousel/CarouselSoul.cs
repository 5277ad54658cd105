/*
 * Moves pieces and riders along linked belt cells. PerformMove recurses towards the end of the
 * belt: each cell lifts its load, lets its outputs move, then sets the load down at ToPoint, or
 * back on its own cell if the way is blocked. The input and output lists link the cells, and the
 * piece types and souls live in the LogicProcessor they share. The three flags are raised during a
 * move and not lowered here, so an instance moves once; a clone starts with them down.
 */
namespace TavinWendle;

/// <summary>One cell of a belt. Each ordinary move it hands what lies on it to the next cell.</summary>
public class CarouselSoul : PieceSoul, IMasterSoul, ILogicProcess, IHintable, ICellBlockProcess, ICarouselable, IBlockerIgnorable
{
    private const float DepthBehindPieces = -18;

    private List<ICarouselable> m_inputCarousels = [];
    private List<ICarouselable> m_outputCarousels = [];
    private bool m_isBlocked;

    // On a belt that runs into a loop, the way of the move passes some cells twice.
    private bool m_isMoving;
    /// <summary>
    /// Raised by a cell that delivers something here. Where two belts join, the first load gets the
    /// place and the second belt has to wait.
    /// </summary>
    private bool m_hasTaken;

    public CellPoint ToPoint { get; private set; }

    public CellPoint FromPoint { get; set; }

    public virtual CellPoint CurrentPoint { get; set; }

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Carousel;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        ToPoint = def?.GetValue("toPoint", default(CellPoint)) ?? default;
    }

    public override PieceSoul Clone()
    {
        // The copy shares both lists with this soul, so a link added through either shows in both.
        CarouselSoul copy = new() { m_inputCarousels = m_inputCarousels, m_outputCarousels = m_outputCarousels };
        // Goes past Init, which would read toPoint from the definition; the points are copied by
        // hand below.
        copy.InitFromClone(Def, Entity);
        copy.ToPoint = ToPoint;
        copy.FromPoint = FromPoint;
        copy.CurrentPoint = CurrentPoint;
        return copy;
    }

    /// <summary>Leaves out what the clone is given by the soul it comes from.</summary>
    public virtual void InitFromClone(Config.Container? def, GameBoardEntity? entity) => base.Init(def, entity);

    public override ILogicProcess GetLogicProcess() => this;

    public override string GetSoulGraphicsUid() => "Modifiers/Carousel";

    public override float GetZPosition(CellPoint point) => GameManager.Instance.GameBoardRenderer.GetZOrderForCell(point) + DepthBehindPieces;

    public virtual string GetHintId() => "Carousel";

    /// <summary>Pieces may be put on a belt; a swamp may not spread there.</summary>
    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType == PieceType.GameBoardEntitySwamp;

    public virtual bool IsBlockerIgnore() => true;

    public virtual CellPoint GetNextPoint() => ToPoint;

    /// <summary>
    /// Belts on different layers form different groups and do not drive each other.
    /// </summary>
    public virtual int GetGroupId() => Entity.LayerIndex;

    public virtual List<ICarouselable> GetInputCarousels() => m_inputCarousels;

    public virtual List<ICarouselable> GetOutputCarousels() => m_outputCarousels;

    public virtual bool IsBlocked() => m_isBlocked;

    /// <summary>
    /// Takes up what lies here, lets the belt ahead move first, then puts it down one cell further.
    /// So nothing is overwritten, and the gaps of a loop turn with it.
    /// </summary>
    public virtual bool PerformMove(LogicProcessor logicProcessor, ICarouselable? root)
    {
        // Reached again through a loop or a join. The cell already holds its load or has put it
        // down, so a second pass must not touch it.
        if (m_isMoving)
        {
            return true;
        }

        m_isMoving = true;
        // Has to come before the belt ahead moves: in a loop the last cell writes into the first
        // one, whose load must be in hand by then.
        Load load = TakeUp(logicProcessor);
        // The last cell of a belt needs a free target, as no belt there will clear it.
        if (m_outputCarousels.Count == 0 && !IsFree(logicProcessor, ToPoint))
        {
            m_isBlocked = true;
        }

        MoveBeltAhead(logicProcessor, root);
        if (m_isBlocked)
        {
            // The piece type needs no restoring, since TakeUp reads it from the matrix without
            // clearing it.
            PutDown(logicProcessor, CurrentPoint, load);
            return true;
        }

        // A cell with inputs leaves its old type for the cell behind to overwrite, with Free if
        // that one was empty. The first cell has none behind it and must clear itself.
        if (m_inputCarousels.Count == 0)
        {
            logicProcessor.LogicMatrix[CurrentPoint.x, CurrentPoint.y] = PieceType.Free;
        }

        logicProcessor.LogicMatrix[ToPoint.x, ToPoint.y] = load.PieceType;
        PutDown(logicProcessor, ToPoint, load);
        foreach (CarouselSoul next in m_outputCarousels.OfType<CarouselSoul>())
        {
            // An empty load does not claim the place, so another belt may still deliver there.
            next.m_hasTaken |= load.PieceType != PieceType.Free || load.Rider is not null;
        }

        QueueAnimation(logicProcessor, load.Rider);
        return true;
    }

    /// <summary>
    /// An invalid point counts as not free, so a belt that ends at one is blocked.
    /// </summary>
    private static bool IsFree(LogicProcessor logicProcessor, CellPoint point) =>
        point.IsValid && logicProcessor.LogicMatrix[point.x, point.y] == PieceType.Free;

    private static void PutDown(LogicProcessor logicProcessor, CellPoint point, Load load)
    {
        logicProcessor.SetSoulsByDependency(SoulDependency.Piece, point, load.PieceSouls);
        if (load.Rider is not null)
        {
            logicProcessor.AddSoul(point, load.Rider);
        }
    }

    private Load TakeUp(LogicProcessor logicProcessor)
    {
        // Fetched before the removal below, after which the cell no longer has them.
        List<PieceSoul> pieceSouls = logicProcessor.GetSoulByDependency(SoulDependency.Piece, CurrentPoint);
        PieceSoul? rider = logicProcessor.GetSoulAt(CurrentPoint)?.GetSoulsList().Find(soul => soul is ICarouselMoveable);
        if (rider is not null)
        {
            logicProcessor.RemoveSoulWithEntity(rider, CurrentPoint);
        }

        logicProcessor.RemoveSoulByDependency(SoulDependency.Piece, CurrentPoint);
        return new Load(logicProcessor.LogicMatrix[CurrentPoint.x, CurrentPoint.y], pieceSouls, rider);
    }

    private void MoveBeltAhead(LogicProcessor logicProcessor, ICarouselable? root)
    {
        ICarouselable start = root ?? this;
        foreach (ICarouselable next in m_outputCarousels)
        {
            if (!ReferenceEquals(next, start) && next.GetGroupId() == GetGroupId())
            {
                next.PerformMove(logicProcessor, start);
            }
        }

        // A second loop, because it needs the flags and the matrix as they stand after the outputs
        // have moved. It also looks at outputs of other groups, which the first loop does not
        // drive.
        foreach (ICarouselable next in m_outputCarousels)
        {
            // A blocked cell ahead is no obstacle while it is empty, so a jammed belt closes its
            // gaps. With piece, gap, piece and a blocked end, the last piece and the gap stay, but
            // the first piece moves into the gap.
            bool isStuck = next.IsBlocked() && !IsFree(logicProcessor, ToPoint);
            m_isBlocked |= isStuck || next is CarouselSoul { m_hasTaken: true };
        }
    }

    private void QueueAnimation(LogicProcessor logicProcessor, PieceSoul? rider)
    {
        GameBoardCarouselMoveAnimationData data = new()
        {
            Point = CurrentPoint,
            MoveToPoint = ToPoint,
            AffectorSoul = rider,
            Soul = this,
            ToSoul = m_outputCarousels.FirstOrDefault() as PieceSoul,
        };
        // The paths share one queued animation. The belt ahead moves first, so the cell furthest
        // along creates it and those behind add to it.
        GameBoardCarouselMoveAnimation? queued = logicProcessor.GetCurrentAnimationsInQueueByType<GameBoardCarouselMoveAnimation>().FirstOrDefault();
        if (queued is null)
        {
            queued = new GameBoardCarouselMoveAnimation();
            logicProcessor.AddAnimationToQueue(queued.Init(data));
        }

        queued.AddPath(data);
    }

    private sealed record Load(PieceType PieceType, List<PieceSoul> PieceSouls, PieceSoul? Rider);
}
