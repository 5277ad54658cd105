namespace TavinWendle;

// Copies of pieces that fly away from the board.
public partial class GameBoardRenderer
{
    private const string IconOfDestroyedPieces = "MissionTargetIco_DestroyPiece";
    private const float SpeedOfFreeFlight = 400;

    /// <summary>Seconds until the piece lands.</summary>
    public float CalculateFlyPieceAnimationDuration(AnimatePieceFlyEvent e) =>
        e.Delay + (Vector2.Distance(GetCellWorldPositionInUnits(e.SourcePoint), new Vector2(e.TargetPosition.X, e.TargetPosition.Y)) / SpeedOfFreeFlight);

    private void OnAnimateMissionDestroyPieceEvent(AnimateMissionDestroyPieceEvent e)
    {
        if (Scene.Find(IconOfDestroyedPieces) is { } icon)
        {
            new PieceFlight(this, e.SourcePoint, e.PieceType).To(
                icon.Position,
                e.DelayBeforeAnimate + (MatchAnimator.STEP_TIME * e.StepNumber),
                static () => EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent { MissionName = MissionName.DestroyPiece }));
        }
    }

    private void OnAnimatePieceFlyEvent(AnimatePieceFlyEvent e) =>
        new PieceFlight(this, e.SourcePoint, e.PieceType) { Speed = SpeedOfFreeFlight, SizeOnLanding = e.TargetScale }.To(e.TargetPosition, e.Delay, null);
}
