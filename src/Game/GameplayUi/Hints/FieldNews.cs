namespace TavinWendle;

/// <summary>What there is to say on a field besides the hint of the piece in hand: each thing once in a move.</summary>
internal sealed class FieldNews(UserInput? input)
{
    /// <summary>What a booster in hand is for.</summary>
    public const string InHand = "InHand";

    private readonly FirstSights m_sights = new();
    private readonly HashSet<string> m_told = [];
    private int m_stepOfTold;
    private int? m_stepOfBasket;
    private int? m_stepOfLastGoal;
    private int m_openGoals = OpenGoals.Count;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static List<Mission> OpenGoals => GameManager.Instance.MissionController.GetAllMissionsWithFilter(null)
        .FindAll(static goal => goal is { TargetAction: MissionTargetAction.Success } && goal.GetStatus() == MissionStatus.InProgress);

    /// <summary>Before the first move: a goal that isn't met by merging.</summary>
    public static Mission? UnusualGoal => Board.CurrentStep > 0 ? null : GameManager.Instance.MissionController.GetAllMissionsWithFilter(null)
        .Find(static goal => goal.MissionType is MissionName.Score or MissionName.DestroyPiece or MissionName.DestroySoul or MissionName.Collect);

    /// <summary>What counts for a goal. Where it asks for an obstacle that lies on the board, how to get rid of that.</summary>
    public static HintOfThing OfGoal(Mission goal)
    {
        GameBoardEntityType obstacle = goal.MissionType == MissionName.DestroySoul ? GameBoardEntityUtils.FromAbbreviation(goal.NamePart(1)!) : GameBoardEntityType.Undefine;
        CellPoint? cell = Board.Souls.Where(pair => pair.Key is CellPoint && pair.Value.GetSoulsList().OfType<IMasterSoul>().Any(soul => soul.EntityType == obstacle))
            .Select(static pair => (CellPoint?)pair.Key).FirstOrDefault();
        return new($"Goal_{goal.Name}", () => cell is not { } there ? HintTexts.GetDescription(goal)
            : FirstSights.OfSoul(there) is { } hint ? hint.Words() : HintTexts.GetDescription(Board.GetPieceAtCell(there)), () => PictureOf(goal));
    }

    public HintOfThing? Find()
    {
        if (m_stepOfTold != Board.CurrentStep)
        {
            m_stepOfTold = Board.CurrentStep;
            m_told.Clear();
        }
        Func<HintOfThing?>[] news = [FindFilledBasket, FindUseInHand, FindMissing, FindUnusual, m_sights.Find];
        return news.Select(static find => find()).FirstOrDefault(hint => hint is not null && !m_told.Contains(hint.Panel));
    }

    /// <summary>The player could read it: it is no news any more.</summary>
    public void Forget(HintOfThing hint) => m_told.Add(hint.Panel);

    /// <summary>Somebody spoke before it could be read.</summary>
    public void TellAgain() => m_sights.TellAgain();

    /// <summary>The player has used the basket before anybody has told him of it.</summary>
    public void ExplainBasket() => m_stepOfBasket = Board.CurrentStep;

    /// <summary>Another one has just been met, and the player may think that this was all.</summary>
    public Mission? FindLastGoal()
    {
        List<Mission> open = OpenGoals;
        bool isNew = open.Count == 1 && m_openGoals > 1;
        m_openGoals = open.Count;
        m_stepOfLastGoal = isNew ? Board.CurrentStep : m_stepOfLastGoal;
        return isNew ? open[0] : null;
    }

    private static string PictureOf(Mission goal) => GameBoardCommonMissionView.IconOf(goal) ?? "Ui/shield";

    private static HintOfThing? FindUnusual() => UnusualGoal is { } goal && !HintHabits.IsKnown($"{goal.Name}") ? OfGoal(goal) : null;

    private HintOfThing? FindFilledBasket() => m_stepOfBasket == Board.CurrentStep
        ? new("Basket", static () => Translate("tutorial.storage.bober.2-1"), static () => "Board/basket") : null;

    private HintOfThing? FindUseInHand() => input.OrNone()?.SelectedPieceDef is { Source: PieceDragSource.Inventory, Piece: { } piece } && piece.Exists() && !HintHabits.IsKnown(InHand)
        && Board.GameBoardRenderer?.TutorialCellsController is { IsBoosterGuided: true } && piece.CurrentType is var booster
        ? new($"{InHand}_{booster}", static () => HintTexts.GetDescription(InHand), () => HintTexts.GetTexture(booster)) : null;

    private HintOfThing? FindMissing()
    {
        if (m_stepOfLastGoal != Board.CurrentStep || OpenGoals is not [{ } last])
        {
            return null;
        }
        string missing = Translate("goalHints.missing").Replace("{0}", $"{last.TargetValue - last.CurrentValue}");
        return new($"Goal_{missing}", () => missing, () => PictureOf(last));
    }
}
