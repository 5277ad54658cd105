using Automator;

namespace TavinWendle;

/// <summary>The next-piece slot: it keeps the queue of coming pieces and offers its head.</summary>
public partial class Respawn : RegionForPiece
{
    /// <summary>Lies on the next piece while another one is in hand.</summary>
    public static readonly Color Shade = new(0.5f, 0.5f, 0.55f);

    // By then the player knows that a present flies here.
    private double m_presentKnownSince = double.PositiveInfinity;
    private bool m_isRoomLeft;
    private double m_knownSince;
    private RandomPiece? m_randomPiece;
    private Mission? m_movesLimitMission;
    private bool m_isHideStorage;

    [Doc("Throws away a booster that cannot be used.")]
    public SceneObject? WasteRespawnButton { get; set; }

    /// <summary>The coming pieces, the next one first.</summary>
    public List<SequenceEntry> Sequence { get; private set; } = [];

    /// <summary>John has just taken it off the board for the player to lay it elsewhere.</summary>
    public bool IsPieceLifted => m_piece is not null && FloatsOver is null
        && Board.LogicProcessor.PresentSouls.TryGetValue(PieceDragSource.Respawn, out PieceSoul? soul) && soul.IsMovedByJohn;

    /// <summary>What the player lays next, or after the piece that floats here. It may still fly over from its box.</summary>
    public PieceType ComingPieceType => !IsPieceLifted && Board.LogicProcessor.Records.FlyingPiece is var flying and not PieceType.None ? flying
        : FloatsOver is null && GetContainedPieceType() is var own and not PieceType.None
        ? own
        : Sequence.Find(static entry => entry.PieceType != PieceType.G1)?.PieceType ?? PieceType.None;

    /// <summary>So many pieces, with the one on offer, are kept when the level is saved.</summary>
    public int SavedPiecesByJohn { get; set; }
    public bool IsUseGboxOnLevel { get; private set; }
    public List<InventoryItem> InventoryItems => Board.GetInventoryItems();

    private static GameBoard Board => GameManager.Instance.GameBoard;
    private RandomPiece RandomPiece => m_randomPiece ??= Board.GetComponent<RandomPiece>()!;

    /// <summary>Puts the piece on offer back at the head of the queue, with its soul.</summary>
    public void PreserveQueue(Dictionary<object, PieceSoul>? souls)
    {
        if (GetContainedPieceType() is var type and not PieceType.None)
        {
            PieceSoul? soul = null;
            souls?.Remove(PieceDragSource.Respawn, out soul);
            Sequence.Insert(0, new SequenceEntry { PieceType = type, PieceSoul = soul });
        }
    }

    /// <summary>Offers the next piece of the queue. Gift boxes on the way go onto the board; without a queue, chance decides.</summary>
    public void SpawnNewPiece(PieceType[,]? currentMatrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls)
    {
        Dictionary<object, PieceSoul> soulsInUse = souls ?? Board.LogicProcessor.PresentSouls;
        PieceType? next;
        do
        {
            SavedPiecesByJohn = Math.Max(0, SavedPiecesByJohn - 1);
            CheckCellsKiller();
            CheckBlackKnight();
            next = TakeNextPiece(soulsInUse);
        }
        while (next is not { } found || IsSkipped(found));

        SetNextPiece(next.Value, soulsInUse);
    }

    /// <summary>The player knew by then what lies here now. A present that he has seen fly over may also have been meant before.</summary>
    internal bool WasMeantFor(CellPoint cell, double time) => time >= m_knownSince || (time >= m_presentKnownSince && !IsOwnPieceOfUse(cell));

    /// <summary>A present flies here, and the next piece steps back for it.</summary>
    internal void LeaveRoom()
    {
        EventDispatcher.Instance.Raise(new RespawnSetNoneEvent { PreserveQueue = true, Souls = Board.LogicProcessor.PresentSouls });
        // He has seen it rise.
        m_presentKnownSince = Clock.RealTime + Sight.OfLight;
        m_isRoomLeft = true;
    }

    /// <summary>The player taps a cell where his own next piece merges, and a present has landed here before he can have seen that. It steps back once more.</summary>
    internal void MakeWayFor(CellPoint cell, double decidedAt)
    {
        if (BoostersUtils.IsBooster(GetContainedPieceType()) && decidedAt < m_knownSince && IsOwnPieceOfUse(cell)
            && GameManager.Instance.TutorialController?.GetCurrentTutorial() is not { IsWorks: true })
        {
            SequenceEntry present = new() { PieceType = GetContainedPieceType() };
            PieceType own = TakeNextPiece(Board.LogicProcessor.PresentSouls)!.Value;
            Sequence.Insert(0, present);
            SetNextPiece(own, Board.LogicProcessor.PresentSouls);
            SelectPiece();
        }
    }

    /// <summary>
    /// A present still flies here, and the player taps a free cell for the piece that has made room for it. That comes back to go there, and the present
    /// comes after it. Whoever has seen the present and taps a cell where only that is of use means the present.
    /// </summary>
    internal void ComeBackFor(CellPoint cell)
    {
        if (m_isRoomLeft && m_piece is null && Sequence is [{ PieceType: not PieceType.G1 }, ..] && !(Input.DecidedAt >= m_presentKnownSince && IsForPresent(cell)))
        {
            SetNextPiece(TakeNextPiece(Board.LogicProcessor.PresentSouls)!.Value, Board.LogicProcessor.PresentSouls);
            // He has seen it here before.
            m_knownSince = Input.DecidedAt;
            SelectPiece();
        }
    }

    public override void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        base.SetPiece(type, position, skin, inShop);
        m_knownSince = Clock.RealTime + Sight.OfLight;
        m_isRoomLeft = false;
        EndLevitatation();
        bool isBooster = BoostersUtils.IsBooster(type);
        if (isBooster != m_isHideStorage)
        {
            m_isHideStorage = isBooster;
            EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Enabled = !isBooster, Animated = true, Sources = [PieceDragSource.Storage] });
        }
        CheckWasteButton();
    }

    public override void ShowShine()
    {
        if (!GameManager.Instance.IsShopOpened)
        {
            base.ShowShine();
        }
    }

    /// <summary>Offers a way out of a booster that is of no use on a board with gift boxes.</summary>
    public void CheckWasteButton()
    {
        if (WasteRespawnButton is not { } button)
        {
            return;
        }
        bool isUseless = IsUseGboxOnLevel
            && BoostersUtils.IsBooster(GetContainedPieceType())
            && (Board.LogicProcessor.GetBoosterBehaviourByType(GetContainedPieceType())?.IsCanUseBoosterInBox(Board.LogicProcessor) == false || IsWithoutCell(m_piece!));
        if (isUseless)
        {
            Tweens.Kill(button);
            button.Scale = Vector3.Zero;
            button.ScaleTo(1, 0.5f).Ease(Ease.OutBack).Id(button);
        }
        button.Active = isUseless;
    }

    public void WasteActivePieceInRespawn()
    {
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent());
        CheckWasteButton();
    }

    public string PrintSequence(string comment, bool isIgnore) => "";

    public string PrintSequenceToWarning(string comment, bool isIgnore) => "";

    protected override void OnStarted()
    {
        base.OnStarted();
        m_dragSource = PieceDragSource.Respawn;
        if (WasteRespawnButton is not null)
        {
            WasteRespawnButton.Active = false;
        }
        this.Hear<UpdateRespawnPieceEvent>(OnUpdateRespawnPieceEvent);
        this.Hear<RespawnSetSpawnSequence>(OnRespawnSetSpawnSequence);
        this.Hear<RespawnSetNoneEvent>(OnRespawnSetNone);
        this.Hear<ForcePlaceFlyingPiece>(OnForcePlaceFlyingPiece);
        this.Hear<LevitatePieceEvent>(OnLevitatePieceEvent);
        this.Hear<InputToggledEvent>(OnInputToggledEvent);
        this.Hear<MoveMadeEvent>(OnMoveMadeEvent);
        this.Hear<PieceSelectedEvent>(e => ShadeUnless(e.Piece));
        this.Hear<PieceDragStartEvent>(e => ShadeUnless(e.piece));
        this.Hear<PieceDragCancelEvent>(_ => ShadeUnless(Board.GetComponent<UserInput>()?.SelectedPieceDef?.Piece ?? m_piece));
        this.Hear<PieceRefusedEvent>(OnPieceRefused);
    }

    private bool IsForPresent(CellPoint cell) =>
        Board.LogicProcessor.Records.FlyingPiece is var present and not PieceType.None && Board.Fits(PieceFactory.Instance.GetPieceAsPiece(present)!, cell)
        && !IsOwnPieceOfUse(cell);

    /// <summary>The piece that comes after the present merges there as well.</summary>
    private bool IsOwnPieceOfUse(CellPoint cell) => Sequence is [var own, ..] && Board.LogicProcessor.GetMatchCountIfPlacePiece(own.PieceType, DragSource, cell) > 0;

    /// <summary>No cell takes it. Those that a lesson has closed may do so later.</summary>
    private static bool IsWithoutCell(Piece piece)
    {
        foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
        {
            if (Board.IsCellLocked(cell) || Board.Fits(piece, cell))
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>While a booster still flies from here to its slot, the next offer waits.</summary>
    private void OnUpdateRespawnPieceEvent(UpdateRespawnPieceEvent e)
    {
        if (m_isBoosterDropInProgress)
        {
            m_waitingOffers.Enqueue(e);
        }
        else
        {
            Offer(e);
        }
    }

    private void Offer(UpdateRespawnPieceEvent e)
    {
        CheckCellsKiller();
        CheckBlackKnight();
        // To the player's eyes nothing changes then.
        double? known = e.PieceType == GetContainedPieceType() ? m_knownSince : null;
        if (e.PreserveQueue)
        {
            PreserveQueue(e.Souls ?? Board.LogicProcessor.PresentSouls);
        }
        if (e.PieceType != PieceType.None)
        {
            if (!m_isRoomLeft && known is null)
            {
                // It comes right after another one.
                m_presentKnownSince = double.PositiveInfinity;
            }
            SetPiece(e.PieceType, DEFAULT_PIECE_POSITION, 0, false);
            m_besideSince = null;
            // Another piece was expected.
            m_knownSince = known ?? (Clock.RealTime + Sight.OfThing);
        }
        else
        {
            SpawnNewPiece(e.Matrix, e.ModifiersMatrix, e.Souls);
        }
        if (!GameManager.Instance.IsShopOpened)
        {
            SelectPiece();
        }
        if (e.IsHelipadUsed)
        {
            SavedPiecesByJohn++;
            LetPieceArrive(isLifted: true, GameSoundManager.PlayInstallationFiguresEffect);
        }
        if (!IsUseGboxOnLevel)
        {
            MovePieceToInventory(GetContainedPieceType(), e);
        }
        EventDispatcher.Instance.Raise(new UpdateRespawnHintEvent());
    }

    private void SetNextPiece(PieceType type, Dictionary<object, PieceSoul> souls)
    {
        m_presentKnownSince = double.PositiveInfinity;
        SetPiece(type, DEFAULT_PIECE_POSITION, 0, false);
        m_knownSince = m_besideSince ?? m_knownSince;
        m_besideSince = null;
        if (m_piece is not null && souls.TryGetValue(PieceDragSource.Respawn, out PieceSoul? soul))
        {
            GameBoardRenderer.AddSoulRelatedGraphics(m_piece, soul);
        }
    }

    private void OnRespawnSetNone(RespawnSetNoneEvent e)
    {
        if (e.PreserveQueue)
        {
            PreserveQueue(e.Souls);
        }
        SetPiece(PieceType.None, DEFAULT_PIECE_POSITION, 0, false);
    }

    private void OnMoveMadeEvent(MoveMadeEvent e) => CheckWasteButton();

    /// <summary>Whoever tries in vain to lay a booster that fits nowhere is shown the way out.</summary>
    private void OnPieceRefused(PieceRefusedEvent e)
    {
        if (e.Piece == m_piece && WasteRespawnButton is { IsActive: true } button)
        {
            // The first time the note of the refusal may lie over it.
            Tweens.Complete(button);
            Tweens.Sequence(button).Then(button.Punch(new Vector3(0.3f, 0.3f, 0), 0.8f, 3)).Delay(1).Loops(3);
        }
    }

    /// <summary>While something else is in hand, the next piece lies in the shade.</summary>
    private void ShadeUnless(Piece? inHand)
    {
        if (m_piece is { } piece)
        {
            piece.Color = (inHand == piece ? Color.White : Shade) with { A = piece.Alpha };
        }
    }

    /// <summary>Takes the head of the queue. Nothing if it is a gift box, which lands on the board.</summary>
    private PieceType? TakeNextPiece(Dictionary<object, PieceSoul> souls)
    {
        if (Sequence.Count == 0)
        {
            if (Bot.Instance.Mode != BotMode.Disabled)
            {
                Log.Error("Can't use GetRandomPieceType for bot. Please prefill sequence in m_randomPiece.");
            }
            return RandomPiece.GetRandomPieceType();
        }
        SequenceEntry head = Sequence[0];
        Board.Souls.Remove(PieceDragSource.Respawn);
        if (head.PieceType == PieceType.G1)
        {
            Board.LogicProcessor.GboxLogicBehaviour.SpawnBox(head);
            Sequence.Remove(head);
            return null;
        }
        if (head.PieceSoul is { } soul)
        {
            Board.LogicProcessor.AddSoul(PieceDragSource.Respawn, soul, souls);
        }
        Sequence.Remove(head);
        return head.PieceType;
    }

    private static bool IsSkipped(PieceType type) =>
        Piece.IsPieceIsFakeBooster(type) || (Piece.IsPieceIsBooster(type) && Board.GetInventoryItem(type)?.IsFree == true);
}
