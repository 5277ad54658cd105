namespace TavinWendle;

/// <summary>For templates of pieces: their animation can send them to the place where pieces merge.</summary>
public sealed class PieceMatchAnimation : Component
{
    private const float MATCH_POINT_MOVE_DURATION = 0.5f;

    [Doc("Where the pieces merge.")]
    public Vector2 MatchPoint { get; set; }

    public void MoveToMatchPoint() => Host.MoveTo(new Vector3(MatchPoint, 0), MATCH_POINT_MOVE_DURATION, Axes.Plane);

    public void DestroySelf() => Host.Destroy();
}
