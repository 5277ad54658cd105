namespace TavinWendle;

/// <summary>One star for winning at all, more for moves that are left over. The sheriff counts his own moves, so who beats him gets all.</summary>
public sealed class WinStars : Component
{
    private static readonly Color s_missed = new(0.16f, 0.14f, 0.3f, 0.55f);

    [Required, Doc("The star that one gets for some moves left.")]
    public Image Second { get; set; } = null!;

    [Required, Doc("The star that one gets for many moves left.")]
    public Image Third { get; set; } = null!;

    [Doc("The share of the moves that must be left for the second star.")]
    public float LeftForSecond { get; set; } = 0.1f;

    [Doc("The share of the moves that must be left for the third star.")]
    public float LeftForThird { get; set; } = 0.25f;

    protected override void OnStarted()
    {
        if (GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is { TargetAction: MissionTargetAction.Fail } moves)
        {
            float left = moves.CurrentValue / (float)moves.InitialTargetValue;
            Show(Second, left >= LeftForSecond);
            Show(Third, left >= LeftForThird);
        }
    }

    private static void Show(Image star, bool isEarned) => star.Color = isEarned ? Color.White : s_missed;
}
