namespace TavinWendle;

/// <summary>
/// What a piece carries. When the carrier can no longer merge, the cargo looks for another one as soon as the board rests.
/// </summary>
public class PieceCargo : SoulController
{
    private const float SecondsBeforeStart = 0.25f;
    private const float SecondsToFly = 1.2f;
    private const float Swollen = 1.4f;

    private static readonly Vector3 s_offset = new(25, -29, -1);

    private CurrencyType m_currencyType;

    [Required, Doc("Shows what it is.")]
    public SpriteLoader IconLoader { get; set; } = null!;

    [Doc("A picture of its own, in place of that of the currency.")]
    public string OverrideIconResource { get; set; } = "";

    public CurrencyType CurrencyType
    {
        get => m_currencyType;
        set
        {
            m_currencyType = value;
            IconLoader.TexturePath = OverrideIconResource.Length > 0 ? OverrideIconResource : Bonus.GetTexturePathByType(value);
        }
    }

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static GameBoardRenderer View => GameManager.Instance.GameBoardRenderer;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        Host.LocalPosition += SoulBadge.FromMiddleOfCell(piece, s_offset);
        CargoHelper.Instance.Add(this);
    }

    /// <summary>True when its own carrier can no longer merge.</summary>
    public virtual bool Check() => CurrentPiece.Exists() && CargoFlight.IsBlocked(Board, View.GetCellPointForPiece(CurrentPiece));

    /// <summary>Flies to a new carrier, if there is one.</summary>
    public virtual void Process()
    {
        if (GetCurrentSoul<PieceWithCargoSoul>() is not { } cargo
            || CargoFlight.ChooseCarrier(Board, cargo.LastPieceType) is not { } target
            || View.GetPieceAt(target) is not { } carrier)
        {
            Unlock();
            return;
        }
        Piece old = CurrentPiece!;
        CargoFlight.Move(Board, View.GetCellPointForPiece(old), target);

        Vector3 size = Host.Scale;
        Tweens.Sequence(this)
            .At(SecondsBeforeStart, GameSoundManager.PlayInstallationFiguresEffect)
            .At(SecondsBeforeStart, Host.MoveTo(carrier.Host.Position + SoulBadge.FromMiddleOfCell(carrier, s_offset), SecondsToFly).Ease(Ease.Linear))
            .At(SecondsBeforeStart, Host.ScaleTo(size * Swollen, SecondsToFly / 2).Ease(Ease.Linear))
            .At(SecondsBeforeStart + (SecondsToFly / 2), Host.ScaleTo(size, SecondsToFly / 2).Ease(Ease.Linear))
            .Delay(SecondsBeforeStart)
            .OnEnd(() =>
            {
                Unlock();
                ShowSouls(carrier);
                ShowSouls(old);
            });
    }

    protected override void OnEnabled()
    {
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(OnMoveMade);
        EventDispatcher.Instance.AddListener<GameboardAnimationsCompletedEvent>(OnAnimationsCompleted, ListnerPriority.Low);
    }

    protected override void OnDisabled()
    {
        EventDispatcher.Instance.RemoveListener<MoveMadeEvent>(OnMoveMade);
        EventDispatcher.Instance.RemoveListener<GameboardAnimationsCompletedEvent>(OnAnimationsCompleted, ListnerPriority.Low);
    }

    protected override void OnDestroyed() => CargoHelper.Instance.Remove(this);

    private void OnMoveMade(MoveMadeEvent e)
    {
        if (e.LevitationStarted || GetCurrentSoul<PieceWithCargoSoul>() is not { } cargo)
        {
            return;
        }
        cargo.LastPieceType = CurrentPiece!.CurrentType;
        if (Check() && !cargo.IsNeedToFly)
        {
            InputController.Instance.ToggleInput(false, this);
            cargo.IsNeedToFly = true;
        }
    }

    private void OnAnimationsCompleted(GameboardAnimationsCompletedEvent e)
    {
        if (GetCurrentSoul<PieceWithCargoSoul>() is { IsNeedToFly: true } cargo)
        {
            cargo.IsNeedToFly = false;
            Process();
        }
    }

    private void Unlock() => InputController.Instance.ToggleInput(true, this);

    private static void ShowSouls(Piece piece)
    {
        if (piece.Exists())
        {
            View.UpdateSoulGraphicsForPiece(piece);
        }
    }
}
