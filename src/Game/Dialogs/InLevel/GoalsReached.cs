namespace TavinWendle;

/// <summary>How far each goal of the level came, a card for each. What is missing stands out in red.</summary>
public sealed class GoalsReached : Component
{
    private static readonly Color s_missing = Color.Parse("#C22A3A");

    [Required, Doc("The first card; the others are copies of it.")]
    public SceneObject Card { get; set; } = null!;

    [Required, Doc("The picture of its goal.")]
    public ImageLoader Icon { get; set; } = null!;

    [Required, Doc("How much there was, and how much was wanted.")]
    public Text Count { get; set; } = null!;

    [Required, Doc("Marks a goal that was met.")]
    public SceneObject Done { get; set; } = null!;

    protected override void OnStarted()
    {
        // The score comes first, as above the board.
        List<Mission> goals =
        [
            .. GameManager.Instance.MissionController.GetAllMissionsWithFilter(null)
                .Where(static goal => GameBoardCommonMissionView.IconOf(goal) is not null && !GamePlayTopPanel.IsShownByBuilding(goal))
                .OrderBy(static goal => goal.MissionType != MissionName.Score),
        ];
        Host.Active = goals.Count > 0;
        Color met = Count.Color;
        for (int i = 0; i < goals.Count; i++)
        {
            Mission goal = goals[i];
            bool isMet = goal.GetStatus() == MissionStatus.Success;
            Icon.TexturePath = GameBoardCommonMissionView.IconOf(goal)!;
            Count.Value = $"{goal.ShownValue}/{goal.TargetValue}";
            Count.Color = isMet ? met : s_missing;
            Done.Active = isMet;
            if (i < goals.Count - 1)
            {
                // The copy keeps this goal; the first card goes on to the next.
                Card.Copy(Card.Parent).Index = Card.Index;
            }
        }
    }
}
