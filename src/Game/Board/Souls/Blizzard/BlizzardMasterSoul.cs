/*
 * Keeps the strength of a blizzard and decides at each step whether it weakens, charges or freezes
 * pieces. Create places a BlizzardBlockerSoul on every covered cell, and these report merges to
 * Hit, which lowers the strength and removes the whole blizzard below 1. ProcessBlizzardStep has
 * to run after the hits of a step, because it reads and clears the counters that Hit leaves. A
 * step without damage that counts as a real move adds 1 strength, or at the maximum calls Launch,
 * which turns pieces into ice blocks and sets the strength back to its default.
 */
namespace TavinWendle;

/// <summary>
/// A blizzard over 2 x 2 cells. Ordinary moves charge it; fully charged it freezes pieces into ice blocks.
/// Merges beside it weaken it until it is gone.
/// </summary>
public class BlizzardMasterSoul : PieceSoul, ILogicProcess, ICellBlockProcess, ICellMatchProcess, ISawUsable, IMasterSoul, IBlizzardStepProcess
{
    private const int Size = 2;
    private const int BlockerLayer = 2;
    private const int BlockerKeys = 2;

    private CellPoint m_atPoint;
    private int m_startStrengthLevel = 3;
    private int m_defaultStrengthLevel = 3;
    /// <summary>
    /// The damage in the last report of the current step; Hit subtracts only the difference to it.
    /// </summary>
    private int m_lastStepDamage;
    /// <summary>
    /// Counts the reports of the current step that changed the strength. Above zero, it keeps the
    /// step from charging the blizzard.
    /// </summary>
    private int m_stepDamageIndex;
    /// <summary>
    /// Above zero after a damaging step that left a piece floating, until the step that puts the
    /// piece down. It is copied by Clone because it has to outlast the step.
    /// </summary>
    private int m_lastStepDamageWithoutLevitation;
    private IceWeights? m_ice;

    public int MaxDurabilityLevel { get; private set; } = 5;

    public int CurrentDurabilityLevel { get; private set; } = 3;

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Blizzard;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        // A missing value, or no definition at all, leaves the field as it was: 3, 3 and 5 on a
        // new soul.
        m_startStrengthLevel = def?.GetValue("startStrength", m_startStrengthLevel) ?? m_startStrengthLevel;
        m_defaultStrengthLevel = def?.GetValue("defaultStrength", m_defaultStrengthLevel) ?? m_defaultStrengthLevel;
        MaxDurabilityLevel = def?.GetValue("maxStrength", MaxDurabilityLevel) ?? MaxDurabilityLevel;
        m_ice = IceWeights.Read(def, m_ice);
    }

    public override void Create(GameBoard gameBoard, object atPoint)
    {
        base.Create(gameBoard, atPoint);
        // The point has to be set before CreateBlockers, which derives the cells from it and hands
        // it to each blocker.
        m_atPoint = (CellPoint)atPoint;
        CurrentDurabilityLevel = m_startStrengthLevel;
        CreateBlockers(gameBoard);
    }

    public override PieceSoul Clone()
    {
        // m_ice is set before CloneAs so that an Init of the copy can reuse the parsed weights
        // instead of reading the texts again.
        BlizzardMasterSoul copy = CloneAs(new BlizzardMasterSoul { m_ice = m_ice });
        copy.m_atPoint = m_atPoint;
        // Init reads only the start strength and Create is what applies it, so the current
        // strength has to be copied by hand.
        copy.CurrentDurabilityLevel = CurrentDurabilityLevel;
        copy.m_lastStepDamageWithoutLevitation = m_lastStepDamageWithoutLevitation;
        return copy;
    }

    public override Config.Container? GetDefForSave()
    {
        Config.Container def = Def!.CloneContainer();
        // The current strength is saved as the start strength, so a blizzard saved at 4 is created
        // again at 4. The change goes into a copy and leaves the live definition alone.
        def.SetValue("startStrength", CurrentDurabilityLevel);
        return def;
    }

    public override ILogicProcess GetLogicProcess() => this;

    public override string GetSoulGraphicsUid() => "Modifiers/Blizzard";

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCanUseSaw() => false;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;

    public virtual void ProcessBlizzardStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, List<CellPoint> forceTargets)
    {
        int damageOfStep = m_stepDamageIndex;
        // Both counters are cleared before any return. Otherwise a next step with the same damage,
        // say 2 after 2, would look like a repeated report and do nothing.
        m_lastStepDamage = 0;
        m_stepDamageIndex = 0;
        if (damageOfStep > 0)
        {
            m_lastStepDamageWithoutLevitation = levitation ? damageOfStep : m_lastStepDamageWithoutLevitation;
            return;
        }

        // While a piece floats the move is not over, so nothing charges and the mark of an earlier
        // hit stays.
        if (levitation)
        {
            return;
        }

        if (m_lastStepDamageWithoutLevitation > 0)
        {
            // This step only puts down the piece that floated after the hit.
            m_lastStepDamageWithoutLevitation = 0;
            return;
        }

        if (!IsCharging(logicProcessor, stepDef))
        {
            return;
        }

        // With strength 3 and maximum 5, two charging steps lead to 4 and 5, and the third
        // launches.
        if (CurrentDurabilityLevel < MaxDurabilityLevel)
        {
            StrengthUp(logicProcessor, 1);
        }
        else
        {
            Launch(logicProcessor, forceTargets);
        }
    }

    public virtual void CreateBlockers(GameBoard gameBoard)
    {
        foreach (CellPoint cell in Cells())
        {
            Config.Container def = new();
            def.SetValue("type", typeof(BlizzardBlockerSoul));
            def.SetValue("keysCount", BlockerKeys);
            def.SetValue("layerIndex", BlockerLayer);
            def.SetValue("masterSoulPoint", m_atPoint);
            gameBoard.LogicProcessor.CreateSoul<BlizzardBlockerSoul>(def, cell, BlockerLayer, gameBoard.Souls);
        }
    }

    public virtual void ClearBlockers(LogicProcessor logicProcessor)
    {
        foreach (CellPoint cell in Cells())
        {
            if (logicProcessor.GetSoulAtByType<BlizzardBlockerSoul>(cell) is { } blocker)
            {
                logicProcessor.RemoveSoulWithEntity(blocker, cell);
            }
        }
    }

    /// <summary>Each blocker reports its own damage. What the last report said already does not hurt again.</summary>
    public virtual bool Hit(LogicProcessor logicProcessor, int damage, CellPoint affectedPoint, List<int> countByMatchSteps, bool levitation)
    {
        // The reports of one step are compared, not added up: 1 and then 3 cost 1 and then 2,
        // together 3, while 3 and again 3 cost 3 only once.
        if (damage == m_lastStepDamage)
        {
            return false;
        }

        int before = CurrentDurabilityLevel;
        CurrentDurabilityLevel -= Math.Abs(m_lastStepDamage - damage);
        m_lastStepDamage = damage;
        m_stepDamageIndex++;
        logicProcessor.AddAnimationToQueue(new GameBoardBlizzardHitAnimation().Init(new GameBoardBlizzardHitAnimationData
        {
            Soul = this,
            MasterPoint = m_atPoint,
            HitPoint = affectedPoint,
            CountByMatchSteps = countByMatchSteps,
            FromForce = before,
            ToForce = CurrentDurabilityLevel,
            StepDamageIndex = m_stepDamageIndex,
        }));
        // A strong hit can take the strength below zero, for example from 1 to -2, so the test is
        // not for zero alone.
        if (CurrentDurabilityLevel < 1)
        {
            Vanish(logicProcessor, levitation);
        }

        return false;
    }

    public virtual void StrengthUp(LogicProcessor logicProcessor, int amount)
    {
        int before = CurrentDurabilityLevel;
        CurrentDurabilityLevel = Math.Clamp(before + amount, 0, MaxDurabilityLevel);
        logicProcessor.AddAnimationToQueue(new GameBoardBlizzardUpdateStrengthAnimation().Init(new GameBoardBlizzardUpdateStrengthAnimationData
        {
            Soul = this,
            MasterPoint = m_atPoint,
            FromForce = before,
            ToForce = CurrentDurabilityLevel,
        }));
    }

    public virtual void Launch(LogicProcessor logicProcessor, List<CellPoint> forceTargets)
    {
        // The forced targets are used up by this call: the caller's list loses those that are
        // taken.
        Dictionary<CellPoint, PieceType> available = GetAvailablePieces(logicProcessor, forceTargets);
        Dictionary<CellPoint, PieceType> chosen = GetFilteredPoints(available);
        int before = CurrentDurabilityLevel;
        // The strength drops back even when no piece could be chosen; the animation then gets an
        // empty map.
        CurrentDurabilityLevel = m_defaultStrengthLevel;

        Dictionary<CellPoint, IceBlockerBonusedSoul> frozen = [];
        foreach ((CellPoint cell, PieceType pieceType) in chosen)
        {
            // frozen.Count is read before the new entry is added, so it is the index of this
            // block: with keys 2 and 3 the first piece gets 2 and the second 3. GetFilteredPoints
            // never chooses more pieces than there are keys, which keeps the index in range.
            frozen[cell] = Freeze(logicProcessor, cell, pieceType, m_ice!.KeysOfBlocks[frozen.Count]);
        }

        logicProcessor.AddAnimationToQueue(new GameBoardBlizzardLaunchAnimation().Init(new GameBoardBlizzardLaunchAnimationData
        {
            Soul = this,
            MasterPoint = m_atPoint,
            FromForce = before,
            ToForce = CurrentDurabilityLevel,
            ProcessedPoints = frozen,
        }));
    }

    /// <summary>The pieces that may be frozen, in board order. Forced targets that are taken leave the list.</summary>
    public virtual Dictionary<CellPoint, PieceType> GetAvailablePieces(LogicProcessor logicProcessor, List<CellPoint> forceTargets)
    {
        Dictionary<CellPoint, PieceType> available = [];
        // Decided once before the loop, because the list shrinks while targets are taken.
        bool isForced = forceTargets.Count > 0;
        PieceType[,] matrix = logicProcessor.LogicMatrix;
        foreach (CellPoint cell in BoardCells.Of(matrix))
        {
            PieceType pieceType = matrix[cell.x, cell.y];
            // Remove comes last on purpose, as it changes the list: a target whose piece is
            // unwanted or carries cargo is skipped and stays in it.
            if (!m_ice!.IsWanted(pieceType)
                || logicProcessor.GetSoulAtByType<PieceWithCargoSoul>(cell) is not null
                || (isForced && !forceTargets.Remove(cell)))
            {
                continue;
            }

            available.Add(cell, pieceType);
            if (isForced && forceTargets.Count == 0)
            {
                break;
            }
        }

        return available;
    }

    /// <summary>One cell for each ice block, as long as there are pieces. The chosen ones leave the given map.</summary>
    public virtual Dictionary<CellPoint, PieceType> GetFilteredPoints(Dictionary<CellPoint, PieceType> availablePieces)
    {
        Dictionary<CellPoint, PieceType> chosen = [];
        // With three keys and two available pieces, the loop ends after two.
        while (chosen.Count < m_ice!.KeysOfBlocks.Count && availablePieces.Count > 0)
        {
            // The type is drawn first and the cell second. Draw gets each type once with its
            // weight, so five A1 beside one A2 do not raise the weight of A1.
            PieceType pieceType = m_ice.Draw(availablePieces.Values);
            CellPoint cell = availablePieces.First(pair => pair.Value == pieceType).Key;
            availablePieces.Remove(cell);
            chosen.Add(cell, pieceType);
        }

        return chosen;
    }

    private static IceBlockerBonusedSoul Freeze(LogicProcessor logicProcessor, CellPoint cell, PieceType pieceType, int keys)
    {
        // The souls tied to the old piece go first, since the ice block is itself tied to the
        // piece of its cell.
        logicProcessor.RemoveSoulByDependency(SoulDependency.Piece, cell);
        Config.Container def = new();
        def.SetValue("type", typeof(IceBlockerBonusedSoul));
        def.SetValue("keysCount", keys);
        // Init of the ice block reads the keys and the reward, so both have to be in the
        // definition before CreateSoul.
        def.SetValue("rewardItem", pieceType);
        IceBlockerBonusedSoul ice = logicProcessor.CreateSoul<IceBlockerBonusedSoul>(def, cell, 0)!;
        // An ice block and its E3 piece must always be on a cell together; the frozen piece lives
        // on only as the reward.
        logicProcessor.LogicMatrix[cell.x, cell.y] = PieceType.E3;
        return ice;
    }

    /// <summary>Only real moves of the player charge it.</summary>
    private static bool IsCharging(LogicProcessor logicProcessor, StepDef stepDef)
    {
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        if (source == PieceDragSource.OpenChest || BoostersUtils.IsBooster(stepDef.StepPieceType) || stepDef.IsSubStep)
        {
            return false;
        }

        // Point must have a value by now. A piece that the helicopter lifted or the clone booster
        // copied is no real move.
        if (logicProcessor.GetSoulAt(stepDef.Point!.Value) is { } soul && (soul.IsMovedByJohn || soul.IsUseBoosterClonePiece))
        {
            return false;
        }

        // Putting down a floating piece counts as a move, unless a booster was used on the move
        // before or the match came from a booster piece.
        bool isPutDownAfterBooster = source == PieceDragSource.RespawnLevitation
            && (logicProcessor.IsUsedBoosterOnPreviousMove || logicProcessor.IsMatchFromBoosterPiece);
        return !isPutDownAfterBooster && !logicProcessor.IsWinOnCurrentStep;
    }

    private void Vanish(LogicProcessor logicProcessor, bool levitation)
    {
        // With the blockers gone, further hits of the same step find no blocker on their cell and
        // no longer reach this soul.
        ClearBlockers(logicProcessor);
        logicProcessor.RemoveSoulWithEntity(this, m_atPoint);
        logicProcessor.ProcessLevitation(logicProcessor.IndexOfMatchWithLevitation, levitation);
        logicProcessor.AddAnimationToQueue(new GameBoardBlizzardDestroyAnimation().Init(new GameBoardBlizzardDestroyAnimationData
        {
            Soul = this,
            Point = m_atPoint,
            StepDamageIndex = m_stepDamageIndex,
        }));
    }

    /// <summary>
    /// The master's point is the corner with the lowest x and y: from (3, 4) come (3, 4), (3, 5),
    /// (4, 4) and (4, 5).
    /// </summary>
    private IEnumerable<CellPoint> Cells()
    {
        for (int x = m_atPoint.x; x < m_atPoint.x + Size; x++)
        {
            for (int y = m_atPoint.y; y < m_atPoint.y + Size; y++)
            {
                yield return new CellPoint(x, y);
            }
        }
    }
}
