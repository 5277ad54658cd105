using Config;

namespace TavinWendle;

/// <summary>
/// What the player can pay for now: a house that he sees, else one that he has begun, else the next part of the monument. He is led there, and
/// it is done before his eyes.
/// </summary>
internal sealed class WorkToPay
{
    private BuildingController? m_house;
    private bool m_isMonumentReady;

    /// <summary>One has just been paid, and its new look is to be seen before anything else.</summary>
    public bool IsMending { get; private set; }

    private static SpecialBuildingController? Monument => MapController.Instance?.SpecialBuildingController;

    /// <summary>Other work than a moment ago, or none any more.</summary>
    public bool HasChanged()
    {
        (BuildingController? house, bool wasMonumentReady, bool wasMending) = (m_house, m_isMonumentReady, IsMending);
        m_house = MapManager.Instance.Buildings.Find(IsReady);
        m_isMonumentReady = Monument is { IsNextPartReady: true };
        IsMending = Monument is { IsBeingBuilt: true } || MapManager.Instance.Buildings.Exists(static house => house.Exists() && house.IsBeingMended);
        return m_house != house || m_isMonumentReady != wasMonumentReady || IsMending != wasMending;
    }

    public WayOn? Way()
    {
        HasChanged();
        return m_house is not null ? new(Translate("story.mend"), MendHouse) { IsPromise = true }
            : m_isMonumentReady ? new(Translate("story.build"), static () => Monument?.OnClickLevelUp()) { IsPromise = true }
            : null;
    }

    private static void MendHouse()
    {
        if (MapManager.Instance.Buildings.FindAll(IsReady).OrderByDescending(static house => house.IsInView).ThenByDescending(static house => house.BuildingPanel!.CurrentBuildingLevel).FirstOrDefault() is { } house)
        {
            house.Perform(Mend(house));
        }
    }

    private static bool IsReady(BuildingController house) => house.Exists() && house.BuildingPanel is { IsReady: true };

    private static IEnumerable<Wait> Mend(BuildingController house)
    {
        if (!house.IsInView)
        {
            using (house.HoldInput())
            {
                WayOn.ScrollTo(house.BuildingPanel!.Host);
                yield return Wait.Until(static () => MapController.Instance is not { TouchCameraControl.IsAutoFocus: true });
            }
        }
        // A task's chest may have opened meanwhile. The player has pressed, and that counts once he has seen it.
        yield return Wait.Until(static () => DialogsController.Instance.GetCountDialogs() == 0 && InputController.Instance.InputEnabled);
        house.BuildingPanel!.MendOrAsk();
    }
}
