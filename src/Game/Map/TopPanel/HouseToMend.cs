using Config;

namespace TavinWendle;

/// <summary>
/// A house that the player can pay for now: one that he sees, else one that he has begun. He is led there, and it is mended before his eyes.
/// </summary>
internal sealed class HouseToMend
{
    private BuildingController? m_house;

    /// <summary>One has just been paid, and its new look is to be seen before anything else.</summary>
    public bool IsMending { get; private set; }

    /// <summary>Another house than a moment ago, or none any more.</summary>
    public bool HasChanged()
    {
        (BuildingController? house, bool wasMending) = (m_house, IsMending);
        m_house = MapManager.Instance.Buildings.Find(IsReady);
        IsMending = MapManager.Instance.Buildings.Exists(static house => house.Exists() && house.IsBeingMended);
        return m_house != house || IsMending != wasMending;
    }

    public WayOn? Way()
    {
        HasChanged();
        return m_house is null ? null : new(Translate("story.mend"), static () =>
        {
            if (MapManager.Instance.Buildings.FindAll(IsReady).OrderByDescending(static house => house.IsInView).ThenByDescending(static house => house.BuildingPanel!.CurrentBuildingLevel).FirstOrDefault() is { } house)
            {
                house.Perform(Mend(house));
            }
        }) { IsPromise = true };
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
