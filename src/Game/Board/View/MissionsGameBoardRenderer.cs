namespace TavinWendle;

/// <summary>A part of the board's view that has a task of its own.</summary>
public class GameBoardRendererModule(GameBoardRenderer context)
{
    public GameBoardRenderer Context { get; set; } = context;
}

/// <summary>Knows where the widget of each goal is.</summary>
public partial class MissionsGameBoardRenderer(GameBoardRenderer context) : GameBoardRendererModule(context)
{
    private readonly Dictionary<Mission, MissionView> m_missionViews = [];

    public virtual void RegisterMissionView(Mission mission, MissionView view)
    {
        if (m_missionViews.GetValueOrDefault(mission) != view)
        {
            m_missionViews[mission] = view;
            view.InitView(mission);
        }
    }

    public virtual void UnRegisterMissionView(Mission mission) => m_missionViews.Remove(mission);

    public virtual MissionView? GetMissionViewByMission(Mission mission) => m_missionViews.GetValueOrDefault(mission);

    public virtual Mission? GetMissionByMissionView(MissionView view) => m_missionViews.LastOrDefault(entry => entry.Value == view).Key;

    /// <summary>The widget shows this very goal of the board that is played.</summary>
    public static bool IsValidMission(Mission? mission, MissionView? view) =>
        mission is not null && view is not null && GameManager.Instance.GameBoardRenderer.MissionsGameBoardRenderer.GetMissionViewByMission(mission) == view;
}
