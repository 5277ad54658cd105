using System.Globalization;

namespace TavinWendle;

/// <summary>The goals of a level, a card for each, in the order that they have above the board.</summary>
public sealed class DialogLoadLevelTarget : Component
{
    // Next to three others there is no room for what is collected.
    private const int MostGoalsWithCollect = 3;

    private readonly List<SceneObject> m_copies = [];

    [Required, Doc("The heading.")] public Text Title { get; set; } = null!;
    [Required, Doc("Picture of the score.")] public Image TextMissionIco { get; set; } = null!;
    [Required, Doc("The score to reach.")] public Text TextMissionScore { get; set; } = null!;
    [Required, Doc("What is collected.")] public ImageLoader CollectMissionIco { get; set; } = null!;
    [Required, Doc("How much of it.")] public Text CollectMissionText { get; set; } = null!;
    [Required, Doc("What is built.")] public ImageLoader PieceMissionIco { get; set; } = null!;
    [Required, Doc("How many.")] public Text PieceMissionText { get; set; } = null!;
    [Required, Doc("The piece that must go.")] public ImageLoader DestroyPieceMissionIco { get; set; } = null!;
    [Required, Doc("How many.")] public Text DestroyPieceMissionText { get; set; } = null!;
    [Required, Doc("The obstacle that must go.")] public ImageLoader DestroySoulMissionIco { get; set; } = null!;
    [Required, Doc("How many.")] public Text DestroySoulMissionText { get; set; } = null!;

    public void Init(List<Mission> missions)
    {
        Title.Value = Translate("load.level.dialog.target");
        foreach (Component view in new Component[] { TextMissionScore, CollectMissionIco, PieceMissionIco, DestroyPieceMissionIco, DestroySoulMissionIco })
        {
            SetActiveHost(view, false);
        }
        m_copies.ForEach(static copy => copy.Destroy());
        m_copies.Clear();
        foreach (Mission mission in missions)
        {
            Show(mission, missions.Count);
        }
    }

    private void Show(Mission mission, int count)
    {
        switch (mission.MissionType)
        {
            case MissionName.Score:
                SetActiveHost(TextMissionScore, true);
                TextMissionScore.Value = mission.TargetValue.ToString(CultureInfo.InvariantCulture);
                break;
            case MissionName.Collect when count <= MostGoalsWithCollect:
                Show(CollectMissionIco, CollectMissionText, mission);
                break;
            case MissionName.Build:
                Show(PieceMissionIco, PieceMissionText, mission);
                break;
            case MissionName.DestroyPiece:
                Show(DestroyPieceMissionIco, DestroyPieceMissionText, mission);
                break;
            case not (MissionName.Collect or MissionName.MovesLimit or MissionName.InfiniteGameEnergy or MissionName.SpecialEvent or MissionName.None):
                Show(DestroySoulMissionIco, DestroySoulMissionText, mission);
                break;
        }
    }

    private void Show(ImageLoader icon, Text label, Mission mission)
    {
        SceneObject card = icon.Host.Parent!;
        if (card.Active)
        {
            KeepBeside(card);
        }
        card.Active = true;
        card.Index = int.MaxValue;
        icon.TexturePath = GameBoardCommonMissionView.IconOf(mission)!;
        label.Value = $"x{mission.TargetValue}";
    }

    /// <summary>The card is needed for another goal of its kind. A copy goes on telling the one before.</summary>
    private void KeepBeside(SceneObject card)
    {
        SceneObject copy = card.Copy(card.Parent);
        copy.Index = card.Index;
        m_copies.Add(copy);
    }

    private static void SetActiveHost(Component view, bool isActive) => view.Host.Parent!.Active = isActive;
}
