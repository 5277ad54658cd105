using Automator;

namespace TavinWendle;

// How a piece gets into the storage: dropped on it, or by a tap on it while the piece is selected.
public partial class Storage
{
    private const float SecondsOfFlight = 0.3f;

    public bool CanDropPieceToStorage(PieceDragDropEvent e, bool ignoreOffset) => CanKeep(e) && IsIntersectionWithStorage(e.Piece, ignoreOffset);

    private bool CanKeep(PieceDragDropEvent e) =>
        IsTouchEnabled
        && Host.IsActive
        && e.Piece is { CurrentType: not PieceType.None } piece
        && !IsBooster(piece)
        && e.Source.Id is not (PieceDragSource.Storage or PieceDragSource.Shop or PieceDragSource.RespawnLevitation or PieceDragSource.Inventory)
        && m_piece is null;

    /// <summary>The pointer is over the storage; with a dragged piece, the piece is.</summary>
    public bool IsIntersectionWithStorage(Piece? piece, bool ignoreOffset) => IsBelow(ignoreOffset ? null : piece, Camera.Main.ToWorld(Input.Pointer));

    /// <summary>The finger is over it; with a dragged piece, the piece is.</summary>
    internal bool IsBelow(Piece? dragged, Vector3 finger)
    {
        if (Host.Rect is not { } place)
        {
            return false;
        }
        Vector3 touch = Bot.Instance.Mode == BotMode.Playing ? BotInput.Instance.MousePosition : finger;
        if (dragged is not null)
        {
            touch.Y += HeightAboveFinger * dragged.GetHeight();
        }
        Vector3 way = Vector3.Abs(touch - Host.Position) * 2;
        return way.X < place.Size.X && way.Y < place.Size.Y;
    }

    /// <summary>Takes the dropped piece over. Its place shows the next one.</summary>
    public void DropPieceToStorage(PieceDragDropEvent e)
    {
        PieceType type = e.Piece!.CurrentType;
        SetPiece(type, GetDefaultSpritePosition(), e.Piece.CurrentSkinIndex, false);
        EventDispatcher events = EventDispatcher.Instance;
        switch (e.Source.Id)
        {
            case PieceDragSource.Respawn:
                TakeSoul(PieceDragSource.Respawn);
                events.Raise(new UpdateRespawnPieceEvent());
                break;
            case PieceDragSource.Helipad:
                TakeSoul(PieceDragSource.Helipad);
                events.Raise(new UpdateHelipadPieceEvent { Tag = e.Source.Tag });
                events.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
                break;
        }
        DeselectPiece(PieceDeselectReason.AnotherRegionSelected);
        Label?.Host.Active = false;
        ScaleToMin(true);
        events.Raise(new PiecePlacedToStorageEvent { PieceType = type });
        HideArrow();
        UsagesCount++;
        // It is no move, and nothing else would save it.
        LevelUtils.SaveCurrentLevelProgress(isForceSave: true);
        if (!m_gameboard!.CheckAndProcessSituationOnField() && Config.UserManager.Instance.GetValue(UMFields.TUTORIAL_STORAGE_STATE) == 0)
        {
            m_gameboard.TutorialController?.RunStorageTutorial(true);
        }
    }

    /// <summary>
    /// Flies the selected piece in. Nobody can touch anything meanwhile, or the piece could be placed on the board as well.
    /// </summary>
    public void TakeSelectedPiece()
    {
        if (m_selectedPieceDef is not { Piece: { } piece, Source: PieceDragSource.Respawn or PieceDragSource.Helipad or PieceDragSource.Inventory } selected)
        {
            return;
        }
        if (IsBooster(piece))
        {
            EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = true });
            Refuse(piece, selected.Source);
            return;
        }
        PieceDragDropEvent drop = new() { Piece = piece, Source = new PieceDragSourceDef(selected.Source, 0) };
        if (!CanKeep(drop))
        {
            return;
        }
        m_selectedPieceDef = null;
        Vector3 place = PlaceFor(piece);
        EventDispatcher.Instance.Raise(new MoveSelectedPieceToPositionEvent
        {
            Position = new Vector2(place.X, place.Y),
            Dt = SecondsOfFlight,
            Source = drop.Source,
        });
        IDisposable flight = this.HoldInput();
        Tweens.After(SecondsOfFlight, () =>
        {
            flight.Dispose();
            if (m_piece is null && this.Exists() && piece.Host.FindParent<RegionForPiece>()?.GetContainedPiece() == piece)
            {
                DropPieceToStorage(drop);
                GameSoundManager.PlayInstallationFiguresEffect();
            }
            else
            {
                EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = false });
            }
        });
        ScaleToMax();
    }

    private static bool IsBooster(Piece? piece) => piece is not null && BoostersUtils.IsBooster(piece.CurrentType);

    private static void Refuse(Piece? piece, PieceDragSource source)
    {
        GameSoundManager.PlayIncorrectEffect();
        EventDispatcher.Instance.Raise(new PieceRefusedEvent { Piece = piece, Source = source });
    }

    private void TakeSoul(PieceDragSource from)
    {
        Dictionary<object, PieceSoul> souls = m_gameboard!.Souls;
        if (souls.ContainsKey(from))
        {
            souls.RenameKeyTo(from, PieceDragSource.Storage);
            SetPieceSoul(souls[PieceDragSource.Storage]);
        }
    }
}
