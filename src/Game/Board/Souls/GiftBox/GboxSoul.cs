/*
 * Counts merges down until the box opens. ProcessGboxStep drives it: placing G1 on the cell starts
 * the box, later steps take points and queue hits, and at zero Open frees the cell and settles the
 * reward. Durability, reward and start step change outside the definition, so Clone and
 * GetDefForSave have to carry what must survive.
 */
namespace TavinWendle;

/// <summary>A gift box on a G1 piece. Every merge of a step takes a point; without points it opens and gives its reward.</summary>
public class GboxSoul : PieceSoul, ILogicProcess, ICellBlockProcess, ICellMatchProcess, ISawUsable, IMasterSoul, IGboxLogicProcess, IHintable
{
    private const int NotPutDown = -1;
    private const int MaxDurability = 100;

    private int m_spawnStepIndex = NotPutDown;

    public int Durability { get; private set; } = 3;

    public Price Reward { get; private set; }

    public override SoulDependency Dependency => SoulDependency.Piece;

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Gbox;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        Durability = def!.GetValue<int>("durability");
        Reward = def.GetValue<Price>("reward");
        m_spawnStepIndex = def.GetValue("spawnStepIndex", NotPutDown);
    }

    /// <summary>
    /// CloneAs runs Init, which reads the starting values from the definition again, so the live
    /// values are copied afterwards.
    /// </summary>
    public override PieceSoul Clone()
    {
        GboxSoul copy = CloneAs(new GboxSoul());
        copy.Durability = Durability;
        copy.Reward = Reward;
        copy.m_spawnStepIndex = m_spawnStepIndex;
        return copy;
    }

    public override Config.Container? GetDefForSave()
    {
        // Works on a copy, because clones share the definition and saving must not alter it.
        Config.Container def = Def!.CloneContainer();
        def.SetValue("durability", Durability);
        // Any value but -1 means the box is already on the board, so after loading it takes hits
        // once the step counter differs from 0.
        def.SetValue("spawnStepIndex", 0);
        return def;
    }

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Init<GboxSoulPiece>(piece);

    public override ILogicProcess GetLogicProcess() => this;

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCanUseSaw() => false;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;

    public virtual string GetHintId() => "gbox";

    public virtual void ProcessGboxStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, CellPoint point)
    {
        // Returns before any points are taken, so merges caused by putting the box down do not
        // wear it.
        if (stepDef.StepPieceType == PieceType.G1 && stepDef.Point == point)
        {
            PutDown(logicProcessor, point);
            return;
        }

        // Skips a box that is not on the board yet, and one put down at the current step counter.
        if (m_spawnStepIndex == NotPutDown || m_spawnStepIndex == logicProcessor.StepCounter)
        {
            return;
        }

        int before = Durability;
        // Each merge takes one point, wherever it happened: 3 points and two merges leave 1, and
        // four merges leave 0, not -1.
        Durability = Math.Clamp(before - logicProcessor.CurrentStepMatches.Count, 0, MaxDurability);
        // A box that stays closed gets a hit even without merges, then with equal values before
        // and after. At zero a hit is queued only under levitation, and only when this step took
        // the last point; otherwise the opening follows.
        if (Durability > 0 || (levitation && before > 0))
        {
            QueueHit(logicProcessor, point, before);
        }

        // Under levitation a box at zero stays closed. A later step without levitation finds it
        // still at zero and opens it.
        if (Durability > 0 || levitation)
        {
            return;
        }

        // Only a main step postpones the opening; the queued visit is meant to pass as a sub-step
        // and open the box instead of queueing again.
        if (!stepDef.IsSubStep && logicProcessor.GetSoulAtByType<CarouselSoul>(point) is not null)
        {
            // The belt is about to move; the box opens where it arrives.
            logicProcessor.AddToStepQueue(SubSteps.VisitCell(point));
            return;
        }

        Open(logicProcessor, point);
    }

    private static void ClearFogWhenSpawnBox(LogicProcessor logicProcessor, CellPoint point)
    {
        // Taken by reference, so the assignment at the end writes straight into the matrix.
        ref CellModifierType modifiers = ref logicProcessor.ModifiersMatrix[point.x, point.y];
        if (!modifiers.Has(CellModifierType.FogOfWar))
        {
            return;
        }

        logicProcessor.AddAnimationToQueue(new GameBoardClearFogAnimation().Init(new GameBoardClearFogAnimationData { Points = [point] }));
        modifiers = modifiers.Remove(CellModifierType.FogOfWar);
    }

    /// <summary>
    /// Also false when the booster has no behaviour.
    /// </summary>
    private static bool IsUsefulFromBox(LogicProcessor logicProcessor, CurrencyType booster) =>
        logicProcessor.GetBoosterBehaviourByType(CurrencyHelper.CurrencyToPiece(booster)) is { } behaviour
        && behaviour.IsCanUseBoosterInBox(logicProcessor);

    private void PutDown(LogicProcessor logicProcessor, CellPoint point)
    {
        m_spawnStepIndex = logicProcessor.StepCounter;
        ClearFogWhenSpawnBox(logicProcessor, point);
        logicProcessor.AddAnimationToQueue(new GameBoardGboxSpawnAnimation().Init(new GameBoardGboxSpawnAnimationData { SpawnAt = point }));
    }

    private void QueueHit(LogicProcessor logicProcessor, CellPoint point, int before) =>
        logicProcessor.AddAnimationToQueue(new GameBoardGboxHitAnimation().Init(new GameBoardGboxHitAnimationData
        {
            Point = point,
            Soul = this,
            FromDurability = before,
            ToDurability = Durability,
        }));

    /// <summary>
    /// The order matters: the piece and soul are removed first, so the checks in ChooseReward run
    /// on a board without the box, and a field reward can then take the cell. The animation comes
    /// last because it receives this soul with the final Reward.
    /// </summary>
    private void Open(LogicProcessor logicProcessor, CellPoint point)
    {
        logicProcessor.LogicMatrix[point.x, point.y] = PieceType.Free;
        logicProcessor.RemoveSoulWithEntity(this, point);
        Reward = ChooseReward(logicProcessor);
        // Only coins and moves are laid on the cell; other rewards leave it free here.
        if (Reward.Currency is CurrencyType.Coin or CurrencyType.Moves)
        {
            logicProcessor.FieldRewardBehaviour.SpawnAt(logicProcessor, point, Reward);
        }

        List<GameBoardGboxOpenAnimation> earlier = logicProcessor.GetCurrentAnimationsInQueueByType<GameBoardGboxOpenAnimation>();
        // Boxes opened earlier in the queue learn the new total. When a third box opens, the first
        // two get a count of 3, and the third gets index 2 and count 3.
        foreach (GameBoardGboxOpenAnimation animation in earlier)
        {
            ((GameBoardGboxOpenAnimationData)animation.AnimationData!).AnimationsCount = earlier.Count + 1;
        }

        logicProcessor.AddAnimationToQueue(new GameBoardGboxOpenAnimation().Init(new GameBoardGboxOpenAnimationData
        {
            Point = point,
            Soul = this,
            AnimationIndex = earlier.Count,
            AnimationsCount = earlier.Count + 1,
        }));
        logicProcessor.GboxLogicBehaviour.IsOpenOnCurrentStep = true;
    }

    /// <summary>What the player could not use now becomes a coin or a crystal.</summary>
    private Price ChooseReward(LogicProcessor logicProcessor)
    {
        // A booster that cannot be used now turns into one coin.
        if (BoostersUtils.IsBooster(Reward.Currency))
        {
            return IsUsefulFromBox(logicProcessor, Reward.Currency) ? Reward : new Price(CurrencyType.Coin, 1);
        }

        // True only while a moves limit mission exists and has less than 1 left; without such a
        // mission the moves are kept. When it is true, the moves become one VazaCrystal if that is
        // usable, else one coin.
        bool isTooLateForMoves = Reward.Currency == CurrencyType.Moves
            && GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is { CurrentValue: < 1 };
        if (!isTooLateForMoves)
        {
            return Reward;
        }

        return new Price(IsUsefulFromBox(logicProcessor, CurrencyType.VazaCrystal) ? CurrencyType.VazaCrystal : CurrencyType.Coin, 1);
    }
}
