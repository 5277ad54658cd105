/*
 * Shows a mission's name, icon and progress before the level is played. InitView fills all of it,
 * while UpdateView renews the progress alone. Both pass the mission to the base class first and
 * add nothing of their own when it is null.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>The goal of an event level, before it is played.</summary>
public class DialogEventGameMissionView : MissionView
{
    /// <summary>
    /// Counts below this are written in full: 99999 stays as it is, 100000 becomes 100K and 123456
    /// becomes 123.5K.
    /// </summary>
    private const int LongCount = 100000;

    [Required, Doc("What is to be done.")] public Text MissionTypeLabel { get; set; } = null!;
    [Required, Doc("How far it is.")] public Text MissionProgressLabel { get; set; } = null!;
    [Required, Doc("With what.")] public ImageLoader Icon { get; set; } = null!;

    public override void InitView(Mission? mission)
    {
        base.InitView(mission);
        if (mission is null)
        {
            return;
        }
        ShowProgress(mission);
        MissionTypeLabel.Value = Translate($"mission.name.{mission.MissionType}".ToLowerInvariant());
        // A mission without an icon of its own leaves the picture that is already there.
        if (GameBoardCommonMissionView.IconOf(mission) is { } icon)
        {
            Icon.TexturePath = icon;
        }
        if (mission.MissionType == MissionName.Collect)
        {
            // Only collecting missions rename their target, after the second part of the mission's
            // name.
            TargetView?.Name = $"ResourcesItem{mission.NamePart(1)}";
        }
    }

    public override void UpdateView(Mission? mission)
    {
        base.UpdateView(mission);
        if (mission is not null)
        {
            ShowProgress(mission);
        }
    }

    /// <summary>Long numbers in thousands.</summary>
    public static string GetStringResourceCount(int count) =>
        count < LongCount ? count.ToString(CultureInfo.InvariantCulture) : string.Format(CultureInfo.InvariantCulture, "{0:#.#}K", count / 1000f);

    private void ShowProgress(Mission mission) =>
        MissionProgressLabel.Value = $"{GetStringResourceCount(mission.CurrentValue)}/{GetStringResourceCount(mission.TargetValue)}";
}
