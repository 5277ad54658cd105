namespace TavinWendle;

/// <summary>Shows how pieces merge.</summary>
public partial class MatchAnimator : Component
{
    public const float PIECE_PLACE_TIME = 0.3f;
    public const float STEP_TIME = 1.25f;
}
