namespace TavinWendle;

/// <summary>A goal as an icon, a bar and numbers.</summary>
public class GameBoardCommonMissionView : MissionView
{
    private const string ScoreIcon = "Gameboard/iconScore1_gs";

    [Required, Doc("Shows the icon and the numbers.")]
    public TargetUIObjectCommon ProgressBar { get; set; } = null!;

    public override void InitView(Mission? mission)
    {
        base.InitView(mission);
        if (mission is null)
        {
            return;
        }
        ProgressBar.Init(mission.CurrentValue, mission.TargetValue);
        if (IconOf(mission) is { } icon)
        {
            ProgressBar.UpdateIcon(icon);
        }
        if (mission.MissionType == MissionName.Collect)
        {
            TargetView?.Name = $"ResourcesItem{mission.NamePart(1)}";
        }
    }

    public override void UpdateView(Mission? mission)
    {
        base.UpdateView(mission);
        if (mission is not null)
        {
            ProgressBar.UpdateProgress(mission.CurrentValue, mission.TargetValue);
        }
    }

    public static string? IconOf(Mission mission) => mission.MissionType switch
    {
        MissionName.Build or MissionName.DestroyPiece => Piece.GetTextureOfType(EnumUtils.ParseEnum<PieceType>(mission.NamePart(1)!)),
        MissionName.Collect => Bonus.GetTexturePathByType(EnumUtils.ParseEnum<CurrencyType>(mission.NamePart(1)!)),
        MissionName.DestroySoul => $"icon_{GameBoardEntityUtils.FromAbbreviation(mission.NamePart(1)!)}",
        _ => IconOf(mission.MissionType),
    };

    /// <summary>The picture of a kind that is always about the same. A new one has that of its name.</summary>
    internal static string? IconOf(MissionName kind) => kind switch
    {
        MissionName.Score => ScoreIcon,
        MissionName.Build or MissionName.DestroyPiece or MissionName.Collect or MissionName.DestroySoul
            or MissionName.None or MissionName.MovesLimit or MissionName.InfiniteGameEnergy or MissionName.SpecialEvent => null,
        _ => $"icon_{kind}",
    };
}
