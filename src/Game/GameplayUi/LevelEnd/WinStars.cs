using System.Globalization;

namespace TavinWendle;

/// <summary>One star for winning at all, more for moves that are left over. Whoever had to buy some had none. The sheriff counts his own moves, so who beats him gets all.</summary>
public sealed class WinStars : Component
{
    public const int Most = 3;

    private const float LeftForSecond = 0.1f;
    private const float LeftForThird = 0.25f;

    private static readonly Color s_missed = new(0.16f, 0.14f, 0.3f, 0.55f);

    [Required, Doc("The star that one gets for some moves left.")]
    public Image Second { get; set; } = null!;

    [Required, Doc("The star that one gets for many moves left.")]
    public Image Third { get; set; } = null!;

    /// <summary>What the level that has just been won gives.</summary>
    public static int Earned =>
        GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is not { TargetAction: MissionTargetAction.Fail } moves ? Most
        : GameManager.Instance.ExtraMovesPurchasesCount > 0 ? 1
        : (moves.CurrentValue / (float)moves.InitialTargetValue) switch { >= LeftForThird => Most, >= LeftForSecond => 2, _ => 1 };

    /// <summary>How many moves must be left for all stars. Nothing where each win gives all.</summary>
    public static string Rule => RuleFor(Most);

    /// <summary>What the next star takes; with all of them, the moves that won them. Whoever has bought moves reads why he got no more.</summary>
    public static string Verdict =>
        Earned == Most ? Say("win.stars.left", static moves => moves.CurrentValue, Most)
        : GameManager.Instance.ExtraMovesPurchasesCount > 0 ? Translate("win.stars.bought")
        : RuleFor(Earned + 1);

    protected override void OnStarted()
    {
        int earned = Earned;
        Show(Second, earned >= 2);
        Show(Third, earned == Most);
    }

    private static string RuleFor(int stars) =>
        Say("win.stars.how", moves => (int)MathF.Ceiling((stars == Most ? LeftForThird : LeftForSecond) * moves.InitialTargetValue), stars);

    private static string Say(string key, Func<Mission, int> count, int stars) =>
        GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is not { TargetAction: MissionTargetAction.Fail } moves ? ""
        : string.Format(CultureInfo.InvariantCulture, Translate(key), count(moves), stars);

    private static void Show(Image star, bool isEarned) => star.Color = isEarned ? Color.White : s_missed;
}
