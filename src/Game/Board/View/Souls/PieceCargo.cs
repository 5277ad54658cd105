namespace TavinWendle;

/// <summary>
/// What a piece carries. When the carrier can no longer merge, it flies to another one as soon as the board rests.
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

    /// <summary>Leaves its piece, which may be about to go, and flies to the new carrier. The player waits for it.</summary>
    public virtual void Process(Piece carrier)
    {
        CurrentPiece?.ReleaseSoulController(this);
        Host.SetParent(carrier.Host.Parent, keepPlace: true);
        this.HoldInput();
        Vector3 size = Host.Scale;
        Tweens.Sequence(this)
            .At(SecondsBeforeStart, GameSoundManager.PlayInstallationFiguresEffect)
            .At(SecondsBeforeStart, Host.MoveTo(carrier.Host.Position + SoulBadge.FromMiddleOfCell(carrier, s_offset), SecondsToFly).Ease(Ease.Linear))
            .At(SecondsBeforeStart, Host.ScaleTo(size * Swollen, SecondsToFly / 2).Ease(Ease.Linear))
            .At(SecondsBeforeStart + (SecondsToFly / 2), Host.ScaleTo(size, SecondsToFly / 2).Ease(Ease.Linear))
            .Delay(SecondsBeforeStart)
            .OnEnd(() =>
            {
                Host.Destroy();
                if (carrier.Exists())
                {
                    View.UpdateSoulGraphicsForPiece(carrier);
                }
            });
    }

    protected override void OnDestroyed() => CargoHelper.Instance.Remove(this);
}
