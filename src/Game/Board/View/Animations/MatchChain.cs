namespace TavinWendle;

/// <summary>
/// A chain of merges on one cell. The next move may begin while it is still shown: then the board has its result at
/// once, and only the sounds and prizes of the merges not yet seen still come in their time.
/// </summary>
internal sealed class MatchChain(GameBoardRenderer board, GameBoardAnimationMatch record)
{
    private const float SecondsOfFirstLink = 1.55f;
    private const float SecondsOfLink = SecondsOfFirstLink - MatchAnimator.PIECE_PLACE_TIME;
    private const float SecondsAfterLastLink = 0.1f;
    private const float ShareBeforePopup = 0.8f;
    private const float SecondsBeforePrizes = 0.4f;

    private readonly List<MatchAnimatorStepDef> m_links = [];
    private int m_started;
    private bool m_isOver;

    private MatchStepDef Last => record.ListOfMatchSteps[^1];

    private CellPoint Cell => Last.matchPoint;

    /// <summary>How long a chain of so many merges is shown. The last merge is given the time of a first one.</summary>
    public static float SecondsOf(int merges) =>
        SecondsOfFirstLink + ((merges - 1) * SecondsOfLink) + (merges > 1 ? SecondsOfFirstLink - SecondsOfLink : 0) + SecondsAfterLastLink;

    public void Play()
    {
        int scoreBefore = GameManager.Instance.MissionController.GetCurrentScoreMission()?.CurrentValue ?? 0;
        Sequence timeline = Tweens.Sequence();
        for (int i = 0; i < record.ListOfMatchSteps.Count; i++)
        {
            int link = i;
            m_links.Add(Gather(record.ListOfMatchSteps[i], i == 0));
            timeline.At(i == 0 ? 0 : SecondsOfFirstLink + ((i - 1) * SecondsOfLink), () => Start(link));
        }
        float end = SecondsOf(record.ListOfMatchSteps.Count);
        board.MatchAnimator!.RestIn(end);
        board.After(end * ShareBeforePopup, () => NewEarnPopup.CreatePopup(Earned(scoreBefore)));
        if (record.CellsToHighlightForLevitation is { } cells)
        {
            board.After(end * ShareBeforePopup, () => EventDispatcher.Instance.Raise(new HighlightLevitationCellsEvent { Cells = cells }));
        }
        board.Finish(record, end, Finish);
    }

    /// <summary>Takes the pieces of a merge off the board; they stand there until they are drawn in.</summary>
    private MatchAnimatorStepDef Gather(MatchStepDef link, bool isFirst)
    {
        MatchAnimatorStepDef shown = new()
        {
            AnimationId = board.AnimationId,
            MatchPos = board.GetCellWorldPositionInUnits(link.matchPoint),
        };
        Piece dropped = board.AddDummyPieceToBoard(link.matchPoint, link.droppedPieceType, true, link.droppedPiece.OrNone()?.CurrentSkinIndex ?? 0);
        if (!isFirst)
        {
            dropped.Color = Color.White with { A = 0 };
        }
        shown.MatchedPieces.Add(dropped);
        foreach (CellPoint cell in link.matchedPieces.Keys)
        {
            shown.AffectedCells.Add(cell);
            if (board.RemovePieceFromBoard(cell, destroy: false) is { } piece)
            {
                shown.MatchedPieces.Add(piece);
            }
        }
        return shown;
    }

    private void Start(int index)
    {
        if (!board.Exists())
        {
            return;
        }
        MatchStepDef link = record.ListOfMatchSteps[index];
        float untilNewPiece = MatchAnimator.SecondsUntilNewPiece(index);
        GameSoundManager.PlayMatchEffect(link.newPiece, untilNewPiece);
        if (!m_isOver)
        {
            m_started = index + 1;
            Show(index, link);
        }
        if (link.spawnedBonuses.Count > 0)
        {
            Tweens.After(SecondsBeforePrizes, () => board.OrNone()?.BonusEmmiter?.DropBonus(link.matchPoint, link.spawnedBonuses));
        }
    }

    private void Show(int index, MatchStepDef link)
    {
        MatchAnimatorStepDef shown = m_links[index];
        Piece piece = board.UpgradePieceOnBoard(link.matchPoint, link.newPiece, !record.AllowLevitation, link.SkinOfNewPiece).GetComponent<Piece>()!;
        shown.NewPiece = piece;
        piece.Alpha = 0;
        if (board.CurrentGameBoard.GetSoulForCellPoint(link.matchPoint)?.IsHasType<CarouselSoul>() == true)
        {
            board.UpdateSoulGraphicsForPiece(piece);
        }
        board.MatchAnimator!.AnimateStep(record, shown, index);
    }

    private void Finish()
    {
        m_isOver = true;
        board.MatchAnimator!.RestIn(0);
        foreach (MatchAnimatorStepDef link in m_links)
        {
            link.End();
        }
        foreach (MatchAnimatorStepDef unseen in m_links.Skip(m_started))
        {
            // The first one is a stand-in, which the board itself takes away.
            unseen.MatchedPieces.Skip(1).ToList().ForEach(BoardTimeline.GiveBack);
        }
        if (record.AllowLevitation)
        {
            // From now on it floats over the cell.
            board.RemovePieceFromBoard(Cell, destroy: true);
            board.RemoveFilledCell(Cell, animated: true);
        }
        else if (board.GetPieceAt(Cell) is { } piece)
        {
            piece.Host.LocalPosition = board.GetPositionForPieceTypeInCell(Cell, piece);
            piece.SetSortingOrder(0);
        }
    }

    private EarnPopupDef Earned(int scoreBefore) => new()
    {
        IsKomboMatch = record.ListOfMatchSteps.Exists(static link => link.IsKomboMatch),
        IsSuperMatch = record.ListOfMatchSteps.Exists(static link => link.IsSuperMatch),
        Score = record.ListOfMatchSteps.Sum(static link => link.EarnedScore),
        CurrentTotalScores = scoreBefore,
        Steps = record.ListOfMatchSteps.Count,
        MatchCell = Cell,
        MarkedCells = record.CellsToHighlightForLevitation ?? [],
    };
}
