using Config;

namespace TavinWendle;

/// <summary>A house that the player can pay for now. He is led there, and it is mended before his eyes.</summary>
internal sealed class HouseToMend
{
    private BuildingController? m_house;

    /// <summary>Another house than a moment ago, or none any more.</summary>
    public bool HasChanged()
    {
        BuildingController? before = m_house;
        m_house = MapManager.Instance.Buildings.Find(static house => house.Exists() && house.BuildingPanel is { IsReady: true });
        return m_house != before;
    }

    public WayOn? Way()
    {
        HasChanged();
        return m_house is { } house ? new(Translate("story.mend"), () => house.Perform(Mend(house))) : null;
    }

    private static IEnumerable<Wait> Mend(BuildingController house)
    {
        using (house.HoldInput())
        {
            WayOn.ScrollTo(house.BuildingPanel!.Host);
            yield return Wait.Until(static () => MapController.Instance is not { TouchCameraControl.IsAutoFocus: true });
        }
        house.BuildingPanel.MendOrAsk();
    }
}
