using Config;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// Tells the player what the piece in hand grows into, or what lies under the finger. Each hint is made once for the level
/// and then only shown and hidden.
/// </summary>
public sealed partial class HintsScript : Component
{
    /// <summary>Units between the parts of a chain.</summary>
    public const int OffsetBetweenObjects = 6;

    private const float SecondsBetweenHovers = 0.1f;
    private const float SecondsAfterWin = 1;
    private const float SecondsOfChain = 1.5f;

    private readonly string m_idOfMore = UniqueAnimationId.Get();
    private readonly HashSet<Component> m_covers = [];
    private UserInput? m_userInput;
    private FieldNews? m_news;
    private bool m_isBanHints;
    private bool m_isAllowcreateHintInHover = true;

    /// <summary>As far to the right of the middle there is room for them. Longer ones move aside.</summary>
    public float End { get; set; } = float.MaxValue;

    /// <summary>Neither the drawer nor a dialog covers the strip, nor a note. Who has won needs to learn nothing more of this field but how to put a piece down.</summary>
    private bool AllowShowHint => m_covers.Count == 0 && !GameManager.Instance.IsShopOpened && DialogsController.Instance.GetCountDialogs() == 0
        && (IsFloating || GameManager.Instance.MissionController.Status != MissionStatus.Success);

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static bool IsFloating => Board.Respawn is { FloatsOver: not null };

    /// <summary>These words lie over the strip, or no longer do. What it has to say waits until nobody's do.</summary>
    public void Cover(Component words, bool isCovered)
    {
        bool wasCovered = m_covers.Count > 0;
        _ = isCovered ? m_covers.Add(words) : m_covers.Remove(words);
        if (!wasCovered && isCovered)
        {
            HideAllBut(null, force: true, delay: 0);
        }
        else if (wasCovered && m_covers.Count == 0)
        {
            CreateSelectedHint(true);
        }
    }

    /// <summary>The hint of a piece type.</summary>
    public void ShowHints(PieceType type, bool autoHide)
    {
        if (type == PieceType.None || !AllowShowHint || !Host.IsActive)
        {
            return;
        }
        if (HintTexts.IsSpecialPiece(type))
        {
            ShowSpecial($"PanelSpecialHints_{type}", autoHide, () => HintTexts.GetDescription(type), () => HintTexts.GetTexture(type));
        }
        else
        {
            ShowChain(type, autoHide);
        }
    }

    public void ShowHint(Mission goal) => Show(FieldNews.OfGoal(goal), true);

    /// <summary>What a number above the board is good for.</summary>
    public void ShowHint(string words, string picture) => ShowSpecial($"PanelNumberHints_{words}", true, () => Translate(words), () => picture);

    /// <summary>What the sheriff's fuse counts, and how much of that is left.</summary>
    public void ShowHintOfFuse(int moves) => ShowSpecial(
        $"PanelSpecialHints_Fuse_{moves}", true,
        () => HintTexts.GetDescription("Fuse").Replace("{0}", $"{moves}"), static () => "Gameboard/GUI/icon_sherifhead_norm");

    /// <summary>The hint of the piece in hand, or of the next one. What else there is to say comes when that could be read.</summary>
    public void CreateSelectedHint(bool autoHide)
    {
        if (!IsFloating)
        {
            ShowHints(SelectedOrNext, autoHide);
            TellMoreSoon();
        }
        else if (!HintHabits.IsKnown(HintHabits.Floating))
        {
            Show(new(HintHabits.Floating, static () => HintTexts.GetDescription(HintHabits.Floating), static () => "Board/icon_place"), false);
        }
    }

    private void TellMoreSoon()
    {
        Tweens.Kill(m_idOfMore);
        PieceType shown = SelectedOrNext;
        Later(HintTexts.IsSpecialPiece(shown) ? ReadingTime.Of(HintTexts.GetDescription(shown)) : SecondsOfChain, TellMore).Id(m_idOfMore);
    }

    /// <summary>While the player thinks, he is told what is new, once in a move. Then the hint of his piece comes back.</summary>
    private void TellMore()
    {
        if (!AllowShowHint || IsFloating || m_isBanHints || Board.GameBoardRenderer is { CurrentlyPlaingAnimationsCount: > 0 })
        {
            return;
        }
        if (m_news?.Find() is { } more)
        {
            Show(more, true);
            Later(ReadingTime.Of(more.Words()), () =>
            {
                m_news.Forget(more);
                CreateSelectedHint(true);
            }).Id(m_idOfMore);
        }
    }

    private PieceType SelectedOrNext => Selected is not PieceType.None and var selected ? selected : Board.Respawn?.GetContainedPieceType() ?? PieceType.None;

    private PieceType Selected => m_userInput.OrNone()?.SelectedPieceDef?.Piece is { } piece && piece.Exists() ? piece.CurrentType : PieceType.None;

    protected override void OnStarted()
    {
        m_userInput = Scene.Find<UserInput>();
        this.Hear<PieceDragStartEvent>(OnPieceDragStart);
        this.Hear<PieceDragDropEvent>(OnPieceDragDrop);
        this.Hear<PieceDragCancelEvent>(OnPieceDragCancel);
        this.Hear<PieceSelectedEvent>(OnPieceSelected, ListnerPriority.Low);
        this.Hear<UpdateRespawnHintEvent>(OnUpdateRespawnHint);
        this.Hear<LevitatePieceEvent>(_ => CreateSelectedHint(false), ListnerPriority.Low);
        this.Hear<MoveMadeEvent>(OnMoveMade);
        this.Hear<DialogChangedStateEvent>(OnDialogChangedState, ListnerPriority.Low);
        this.Hear<LevelCompletedShowDialogEvent>(OnLevelCompleted);
        this.Hear<PiecePlacedToStorageEvent>(OnPiecePlacedToStorage);
        this.Hear<GameboardAnimationsCompletedEvent>(OnAnimationsCompleted);
        this.Hear<SpawnPiecesAnimationEnd>(OnBoardStands);
        if (m_userInput is { } input)
        {
            input.OnGameBoardHoverLeave += OnGameBoardHoverLeave;
            input.OnGameBoardHoverMove += OnGameBoardHoverMove;
        }
    }

    /// <summary>While the bag was open the strip was away, and something else is in hand by now, or floats.</summary>
    protected override void OnEnabled()
    {
        if (m_news is not null)
        {
            HideAllBut(null, force: true, delay: 0);
            CreateSelectedHint(true);
        }
    }

    protected override void OnFrame()
    {
        // Somebody is about to speak of the same thing, and nobody could read both.
        Cover(this, m_userInput.OrNone() is { IsLessonComing: true });
        foreach (HintsPanel panel in m_hintsCache.Values)
        {
            panel.EndBefore(End);
        }
    }

    protected override void OnDestroyed()
    {
        if (m_userInput is { } input)
        {
            input.OnGameBoardHoverLeave -= OnGameBoardHoverLeave;
            input.OnGameBoardHoverMove -= OnGameBoardHoverMove;
        }
    }

    private void OnPieceDragStart(PieceDragStartEvent e)
    {
        if (IsFloating || e.source is PieceDragSource.Unknown or PieceDragSource.Shop)
        {
            return;
        }
        m_isBanHints = true;
        ShowHints(e.piece?.CurrentType ?? PieceType.None, false);
    }

    private void OnPieceDragDrop(PieceDragDropEvent e)
    {
        CreateSelectedHint(false);
        m_isBanHints = false;
    }

    private void OnPieceDragCancel(PieceDragCancelEvent e) => m_isBanHints = false;

    private void OnPieceSelected(PieceSelectedEvent e) => CreateSelectedHint(true);

    private void OnUpdateRespawnHint(UpdateRespawnHintEvent e) => CreateSelectedHint(true);

    private void OnMoveMade(MoveMadeEvent e)
    {
        if (e.PiecePlacedFromLevitation)
        {
            HintHabits.Practise(HintHabits.Floating);
        }
        if (Board.LogicProcessor.CurrentStepDef.PieceDragSourceDef.Id == PieceDragSource.Inventory)
        {
            HintHabits.Learn(FieldNews.InHand);
        }
        if (FieldNews.UnusualGoal is { } unusual)
        {
            HintHabits.Practise($"{unusual.Name}");
        }
    }

    /// <summary>While somebody explains something, the strip is silent. Whoever spoke while a piece rose has covered its hint.</summary>
    private void OnDialogChangedState(DialogChangedStateEvent e)
    {
        if (e.Self is TutorialMessage { CurrentDialogState: DialogState.StartShowAnimation })
        {
            m_news?.TellAgain();
            HideAllBut(null, force: true, delay: 0);
        }
        else if (IsFloating || e.Self.CurrentDialogState == DialogState.EndHideAnimation)
        {
            CreateSelectedHint(false);
        }
    }

    /// <summary>Whoever uses the basket before its lesson, in a level that has another one, is told here what he has done.</summary>
    private void OnPiecePlacedToStorage(PiecePlacedToStorageEvent e)
    {
        if (UserManager.Instance.GetValue(UMFields.TUTORIAL_STORAGE_STATE) == 0 && GameManager.Instance.TutorialController?.GetCurrentTutorial() is not null)
        {
            m_news?.ExplainBasket();
            CreateSelectedHint(true);
        }
    }

    private void OnBoardStands(SpawnPiecesAnimationEnd e)
    {
        m_news = new FieldNews(m_userInput);
        CreateSelectedHint(true);
    }

    private void OnAnimationsCompleted(GameboardAnimationsCompletedEvent e)
    {
        if (IsFloating || !AllowShowHint)
        {
            return;
        }
        if (m_news?.FindLastGoal() is { } goal)
        {
            Scene.FindAll<TargetUIObject>().FirstOrDefault(one => one.GetCurrentMission() == goal)?.BulbMoveLimit(true);
        }
        else
        {
            FirstSights.GreetNextPiece();
        }
        TellMoreSoon();
    }

    private void Show(HintOfThing hint, bool autoHide) => ShowSpecial($"PanelSpecialHints_{hint.Panel}", autoHide, hint.Words, hint.Picture);

    private void OnLevelCompleted(LevelCompletedShowDialogEvent e) => Host.Destroy(SecondsAfterWin);

    private void OnGameBoardHoverLeave()
    {
        if (m_isBanHints)
        {
            CreateSelectedHint(true);
        }
    }

    private void OnGameBoardHoverMove(CellPoint cell, Piece? dragged)
    {
        if (!m_isAllowcreateHintInHover || m_isBanHints || DialogsController.Instance.GetCountDialogs() > 0)
        {
            return;
        }
        ShowHintOfCell(cell, dragged.OrNone());
        m_isAllowcreateHintInHover = false;
        Later(SecondsBetweenHovers, () => m_isAllowcreateHintInHover = true);
    }

    private void ShowHintOfCell(CellPoint cell, Piece? dragged)
    {
        PieceType lying = Board.GetPieceAtCell(cell);
        if (dragged is not null && HintTexts.IsSpecialPiece(dragged.CurrentType))
        {
            ShowHints(dragged.CurrentType, true);
        }
        else if (Board.GetCellModifiers(cell).Has(CellModifierType.FogOfWar))
        {
            ShowSpecial("PanelCellModifierHints_FogOfWar", true, static () => HintTexts.GetDescription("FogOfWar"), static () => "Modifiers/Cloud_hint");
        }
        else if (FirstSights.OfSoul(cell) is { } hint)
        {
            Show(hint, true);
        }
        else if (IsPieceMeant(lying, dragged))
        {
            ShowHints(lying, true);
            if (dragged is null && FindMoreOf(lying, cell) is { } more)
            {
                Later(HasChain(lying) ? SecondsOfChain : 0, () => Show(more, true)).Id(m_idOfMore);
            }
        }
        else
        {
            CreateSelectedHint(true);
        }
    }

    /// <summary>Does it say more than its picture?</summary>
    private static bool HasChain(PieceType type) => PieceFactory.Instance.GetPieceAsPiece(type) is { NextType: not PieceType.None } or { Score: > 0 };

    /// <summary>What its chain doesn't say: the piece has a medal, or a will of its own.</summary>
    private static HintOfThing? FindMoreOf(PieceType lying, CellPoint cell) =>
        Board.GameBoardRenderer?.GetPieceAt(cell) is { CurrentSkinIndex: > 0 } decorated ? FirstSights.OfMedal(decorated)
        : !HintTexts.IsSpecialPiece(lying) && HintTexts.HasDescription(lying) ? new($"{lying}", () => HintTexts.GetDescription(lying), () => HintTexts.GetTexture(lying))
        : null;

    private static bool IsPieceMeant(PieceType lying, Piece? dragged) => dragged?.DropTarget switch
    {
        null or PieceDropTarget.OccupiedCell => lying is not (PieceType.Free or PieceType.Wall),
        PieceDropTarget.FreeOrOccupiedCell => lying != PieceType.Wall,
        _ => false,
    };
}
