namespace TavinWendle;

/// <summary>Small things that move between the moves of the player.</summary>
internal sealed class BoardLife(GameBoardRenderer board)
{
    private const float SecondsOfEffect = 2;
    private const float SecondsBeforeGust = 1;
    private const float SecondsOfGustPerColumn = 0.2f;
    private const float ToFrame = 61;

    public void WindEffectAnumation(int delay)
    {
        foreach ((CellPoint point, Piece piece) in board.Pieces)
        {
            if (piece.CurrentType == PieceType.A2)
            {
                float start = SecondsBeforeGust + (SecondsOfGustPerColumn * point.x);
                Later(piece, start, static swaying => swaying.RunAnimationState(AnimationStateType.Idle));
                Later(piece, start + SecondsOfEffect, static swaying => swaying.StopAnimationState(AnimationStateType.Idle));
            }
        }
    }

    public void BuildingEffectAnimation()
    {
        if (PickPiece(static piece =>
            piece.States.Count > 0 && piece.CurrentType is PieceType.A3 or PieceType.A4 or PieceType.A5 or PieceType.A6 or PieceType.A7) is { } building)
        {
            building.RunAnimationState(AnimationStateType.Idle);
            Later(building, SecondsOfEffect, static piece => piece.StopAnimationState(AnimationStateType.Idle));
        }
    }

    public void MenWalkAnimation(Piece man)
    {
        if (man.CurrentType == PieceType.B1)
        {
            man.RunAnimationState(AnimationStateType.Action);
        }
    }

    public void MenIdleAnimation() =>
        PickPiece(static piece => piece.CurrentType is PieceType.B1 or PieceType.B2 or PieceType.B3)?.RunAnimationState(AnimationStateType.Idle);

    /// <summary>A butterfly rests on the frame, where it hides no piece.</summary>
    public void SpawnButterfly()
    {
        GameBoardSettings settings = board.CurrentGameBoardSettings;
        bool isLeft = RandomUtils.Boolean();
        CellPoint point = new(isLeft ? 0 : settings.FieldWidth - 1, RandomUtils.IntRangeRandom(0, settings.FieldHeight));
        EventDispatcher.Instance.Raise(new UpdateButterflyEvent { Position = board.GetCellWorldPositionInUnits(point) + new Vector2(isLeft ? -ToFrame : ToFrame, 0) });
    }

    public void ShowParticleAtCell(CellPoint point, string name)
    {
        Vector2 origin = new(board.Host.Position.X, board.Host.Position.Y);
        ParticleFactory.Instance.Play(name, new Vector3(origin + board.GetCellPositionInUnits(point), 0));
    }

    public void OnButterflyEndFlyingEvent(ButterflyEndFlyingEvent e) => SpawnButterfly();

    private Piece? PickPiece(Func<Piece, bool> isWanted)
    {
        Piece[] candidates = [.. board.Pieces.Values.Where(isWanted)];
        return candidates.Length == 0 ? null : candidates[RandomUtils.IntRangeRandom(0, candidates.Length)];
    }

    private static void Later(Piece piece, float seconds, Action<Piece> call) => CoroutineExecuter.Execute(
        () =>
        {
            if (piece.Exists())
            {
                call(piece);
            }
        }, seconds);
}
