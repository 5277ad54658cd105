namespace TavinWendle;

/// <summary>Moves everything that lies on a belt one cell on in each counted move, and lets what meets there merge.</summary>
public class CarouselLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        if (source == PieceDragSource.OpenChest || BoostersUtils.IsBooster(stepDef.StepPieceType))
        {
            return;
        }
        if (logicProcessor.StepsQueue.Count == 0)
        {
            MarkRidingPieces(logicProcessor);
        }
        bool isEndOfBoosterMove = source == PieceDragSource.RespawnLevitation
            && (logicProcessor.IsUsedBoosterOnPreviousMove || logicProcessor.IsMatchFromBoosterPiece);
        if (stepDef.IsSubStep
            || levitation
            || isEndOfBoosterMove
            || logicProcessor.IsWinOnCurrentStep
            || CountedMove.IsPlacedByBooster(logicProcessor, stepDef))
        {
            return;
        }
        ProcessMove(logicProcessor, source, levitation);
    }

    /// <summary>The belts of the board, each linked from cell to cell.</summary>
    public virtual Dictionary<int, List<ICarouselable>> GetCarouselChains(LogicProcessor logicProcessor)
    {
        Dictionary<int, List<ICarouselable>> chains = [];
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (ICarouselable carousel in logicProcessor.GetLogicProcessesByType<ICarouselable>(cell))
            {
                carousel.CurrentPoint = cell;
                GroupCarousels(logicProcessor, chains, carousel);
            }
        }
        return chains;
    }

    /// <summary>The one that nothing leads to; in a closed belt the first.</summary>
    public virtual ICarouselable? GetCarouselHead(List<ICarouselable> carousels) =>
        carousels.Find(static carousel => carousel.GetInputCarousels().Count == 0) ?? carousels.FirstOrDefault();

    /// <summary>Adds a carousel to its belt, then those that it leads to.</summary>
    public virtual Dictionary<int, List<ICarouselable>> GroupCarousels(
        LogicProcessor logicProcessor, Dictionary<int, List<ICarouselable>> chains, ICarouselable newCarousel)
    {
        int group = newCarousel.GetGroupId();
        if (!chains.TryGetValue(group, out List<ICarouselable>? chain))
        {
            chains[group] = chain = [];
        }
        if (chain.Exists(carousel => ReferenceEquals(carousel, newCarousel)))
        {
            return chains;
        }
        chain.Add(newCarousel);
        foreach (ICarouselable next in logicProcessor.GetLogicProcessesByType<ICarouselable>(newCarousel.GetNextPoint()))
        {
            if (next.GetGroupId() == group)
            {
                next.GetInputCarousels().Add(newCarousel);
                newCarousel.GetOutputCarousels().Add(next);
                GroupCarousels(logicProcessor, chains, next);
            }
        }
        return chains;
    }

    public virtual void ProcessMove(LogicProcessor logicProcessor, PieceDragSource pieceDragSource, bool levitation)
    {
        Dictionary<int, List<ICarouselable>> chains = GetCarouselChains(logicProcessor);
        foreach (List<ICarouselable> chain in chains.Values)
        {
            GetCarouselHead(chain)?.PerformMove(logicProcessor, null);
        }
        List<CellPoint> processedMatchPoints = [];
        foreach (List<ICarouselable> chain in chains.Values)
        {
            // What leaves the end of an open belt merges only when the player touches it.
            if (GetCarouselHead(chain)?.GetInputCarousels().FirstOrDefault() is { } last)
            {
                CheckMatchForCarousel(logicProcessor, last, last, chain, processedMatchPoints);
            }
            foreach (ICarouselable carousel in chain)
            {
                carousel.GetInputCarousels().Clear();
                carousel.GetOutputCarousels().Clear();
            }
        }
    }

    /// <summary>Queues the merge of the piece that this carousel pushed, then walks on against the belt.</summary>
    public virtual void CheckMatchForCarousel(
        LogicProcessor logicProcessor, ICarouselable car, ICarouselable headCar,
        List<ICarouselable> chain, List<CellPoint> processedMatchPoints)
    {
        PieceType[,] matrix = logicProcessor.LogicMatrix;
        CellPoint next = car.GetNextPoint();
        PieceType pushed = matrix[next.x, next.y];
        matrix[next.x, next.y] = PieceType.Free;
        List<CellPoint> group = logicProcessor.FindMatchesFast(matrix, logicProcessor.Souls, next, pushed);
        if (group.Count > 0
            && !group.Exists(processedMatchPoints.Contains)
            && chain.Exists(carousel => carousel.CurrentPoint == next))
        {
            // The cell stays empty: the step that follows drops the piece there.
            processedMatchPoints.Add(next);
            processedMatchPoints.AddRange(group);
            QueueMerge(logicProcessor, car.CurrentPoint, next, pushed);
        }
        else
        {
            matrix[next.x, next.y] = pushed;
        }
        if (car.GetInputCarousels().FirstOrDefault() is { } input && !ReferenceEquals(input, headCar))
        {
            CheckMatchForCarousel(logicProcessor, input, headCar, chain, processedMatchPoints);
        }
    }

    private static void QueueMerge(LogicProcessor logicProcessor, CellPoint from, CellPoint to, PieceType pushed)
    {
        StepDef merge = new()
        {
            Point = to,
            StepPieceType = pushed,
            StepPiece = logicProcessor.CurrentGameBoard.GameBoardRenderer.OrNone()?.GetPieceAt(from),
            StepStepFlags = logicProcessor.DefaultStepFlags | StepFlags.SkipLevitation,
            IsSubStep = true,
        };
        // Starts when the piece arrives. A belt that could not move has nothing to wait for.
        List<GameBoardCarouselMoveAnimation> moves =
            logicProcessor.GetCurrentAnimationsInQueueByType<GameBoardCarouselMoveAnimation>(null);
        if (moves.FirstOrDefault()?.Path.Find(entry => entry.Point == from && entry.MoveToPoint == to) is { } arrival)
        {
            arrival.StartNextStepDef = merge;
            arrival.PlaceOfMerge = logicProcessor.StepsQueue.Count;
        }
        logicProcessor.AddToStepQueue(merge);
    }

    /// <summary>What lies on a belt carries a mark that its view shows.</summary>
    private static void MarkRidingPieces(LogicProcessor logicProcessor)
    {
        foreach (ICarouselable carousel in logicProcessor.GetAllLogicProcessesByType<ICarouselable>())
        {
            CellPoint cell = carousel.CurrentPoint;
            if (logicProcessor.GetSoulAtByType<CarouselPieceSoul>(cell) is not null)
            {
                continue;
            }
            CarouselPieceSoul mark = new();
            mark.Init(new Config.Container(), new GameBoardEntity());
            if (logicProcessor.AddSoul(cell, mark))
            {
                logicProcessor.AddAnimationToQueue(new GameBoardUpdatePieceSoulGraphicsAnimation().Init(
                    new GameBoardUpdatePieceSoulGraphicsAnimationData
                    {
                        Point = cell,
                        MatchCount = logicProcessor.CurrentStepMatches.Count,
                    }));
            }
        }
    }
}
