namespace TavinWendle;

/// <summary>
/// A booster is of no use on the tapped cell, or in the basket: a short sentence beside that place says what it needs. Where only glowing cells are open,
/// for a piece that floats or in a lesson, a few words at the finger say so, or what else the lesson waits for.
/// </summary>
public sealed class RefusalNote : Component
{
    private const float Depth = -30;
    private const float SecondsToShow = 0.12f;
    private const float SecondsToHide = 0.4f;

    private const float HeightOfLine = 58;
    private const float Margin = 40;

    private static readonly Vector2 s_largest = new(420, 92);

    private Piece? m_refused;
    private string m_layer = "";
    private int m_order;

    [Required, Doc("The sentence.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("All of the note.")]
    public CanvasGroup Group { get; set; } = null!;

    /// <summary>The bag may have switched it off by the time the note ends.</summary>
    private HintsScript? Strip => (field ??= Scene.Find<HintsScript>()).OrNone();

    private Canvas Sheet => GetComponent<Canvas>()!;

    protected override void OnStarted()
    {
        (m_layer, m_order) = (Sheet.Layer, Sheet.Order);
        this.Hear<PieceRefusedEvent>(OnPieceRefused);
        this.Hear<MoveMadeEvent>(_ => Hide());
        this.Hear<PieceSelectedEvent>(OnPieceSelected);
    }

    private void OnPieceRefused(PieceRefusedEvent e)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        bool isClosed = e.Point is { } closed && board.IsCellLocked(closed);
        string? atFinger = isClosed && GameManager.Instance.TutorialController?.GetCurrentTutorial()?.Refusal is { } own ? own
            : e.Source == PieceDragSource.RespawnLevitation || (isClosed && board.GameBoardRenderer?.TutorialCellsController?.Lit.Any() == true) ? "Floating.Refused"
            : null;
        if (e.Piece is not { } piece || board.GameBoardRenderer is not { } view || (atFinger is null && (isClosed || !BoostersUtils.IsBooster(piece.CurrentType))))
        {
            return;
        }
        Text.Value = atFinger is not null ? HintTexts.GetDescription(atFinger)
            : e.Point is null ? HintTexts.GetDescription("NotForBasket")
            : HintTexts.GetRefusal(piece.CurrentType, e.Source is PieceDragSource.Inventory or PieceDragSource.Shop ? "PutBack"
                : board.Respawn is { WasteRespawnButton.IsActive: true } ? "ThrowAway" : null);
        Vector2 size = Host.Rect!.Size = FindSize();
        Vector2 place = atFinger is not null ? PopupPlace.FindAtFinger(view, size)
            : e.Point is { } cell ? PopupPlace.FindBeside(view, cell, size)
            : PopupPlace.FindAbove(board.Storage!.Host, size);
        m_refused = piece;
        Host.Position = new Vector3(place, Depth);
        RiseAboveDark();
        CoverStrip(Strip is { } strip && strip.Host.Rect!.WorldBox.Overlaps(Rect.Around(place, size)));
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(Group.FadeTo(1, SecondsToShow)).Delay(ReadingTime.Of(Text.Value)).Then(Group.FadeTo(0, SecondsToHide)).OnEnd(() => CoverStrip(false));
    }

    /// <summary>A few words need no more than their line.</summary>
    private Vector2 FindSize()
    {
        Host.Rect!.Size = s_largest;
        return Text.PreferredSize is { Y: < HeightOfLine } words ? new Vector2(words.X + Margin, HeightOfLine) : s_largest;
    }

    /// <summary>The bright place of a lesson would cut it.</summary>
    private void RiseAboveDark() =>
        (Sheet.Layer, Sheet.Order) = TutorialMessage.FindOpen()?.DialogCanvas is { } dark ? (dark.Layer, dark.Order + 1) : (m_layer, m_order);

    /// <summary>What was refused flies home and is in hand again. Whoever takes up something else needs the note no more.</summary>
    private void OnPieceSelected(PieceSelectedEvent e)
    {
        if (e.Piece != m_refused)
        {
            Hide();
        }
    }

    private void Hide()
    {
        Tweens.Kill(this);
        Group.Alpha = 0;
        CoverStrip(false);
    }

    private void CoverStrip(bool isCovered) => Strip?.Cover(this, isCovered);
}
