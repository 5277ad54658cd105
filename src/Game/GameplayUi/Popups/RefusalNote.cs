namespace TavinWendle;

/// <summary>A booster was refused: a short sentence beside the cell says what it needs there.</summary>
public sealed class RefusalNote : Component
{
    private const float Depth = -30;
    private const float SecondsToShow = 0.12f;
    private const float SecondsToRead = 3;
    private const float SecondsToHide = 0.4f;

    [Required, Doc("The sentence.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("All of the note.")]
    public CanvasGroup Group { get; set; } = null!;

    protected override void OnStarted()
    {
        this.Hear<PieceRefusedEvent>(OnPieceRefused);
        this.Hear<MoveMadeEvent>(_ => Hide());
        this.Hear<PieceSelectedEvent>(_ => Hide());
    }

    private void OnPieceRefused(PieceRefusedEvent e)
    {
        if (e.Piece is { } piece && BoostersUtils.IsBooster(piece.CurrentType) && !GameManager.Instance.GameBoard.IsCellLocked(e.Point))
        {
            Show(HintTexts.GetRefusal(piece.CurrentType, canBePutBack: e.Source == PieceDragSource.Inventory), e.Point);
        }
    }

    private void Show(string words, CellPoint cell)
    {
        if (GameManager.Instance.GameBoard.GameBoardRenderer is not { } view)
        {
            return;
        }
        Text.Value = words;
        Host.Position = new Vector3(PopupPlace.FindBeside(view, cell, Host.Rect!.FullSize), Depth);
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(Group.FadeTo(1, SecondsToShow)).Delay(SecondsToRead).Then(Group.FadeTo(0, SecondsToHide));
    }

    private void Hide()
    {
        Tweens.Kill(this);
        Group.Alpha = 0;
    }
}
