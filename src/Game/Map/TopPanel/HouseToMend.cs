using Config;

namespace TavinWendle;

/// <summary>A house that the player can pay for now. He is led there, and it is mended before his eyes.</summary>
internal sealed class HouseToMend
{
    private BuildingController? m_house;

    /// <summary>One has just been paid, and its new look is to be seen before anything else.</summary>
    public bool IsMending { get; private set; }

    /// <summary>Another house than a moment ago, or none any more.</summary>
    public bool HasChanged()
    {
        (BuildingController? house, bool wasMending) = (m_house, IsMending);
        List<BuildingController> houses = MapManager.Instance.Buildings;
        m_house = houses.Find(static house => house.Exists() && house.BuildingPanel is { IsReady: true });
        IsMending = houses.Exists(static house => house.Exists() && house.IsBeingMended);
        return m_house != house || IsMending != wasMending;
    }

    public WayOn? Way()
    {
        HasChanged();
        return m_house is { } house ? new(Translate("story.mend"), () => house.Perform(Mend(house))) : null;
    }

    private static IEnumerable<Wait> Mend(BuildingController house)
    {
        const float Around = 360;
        SceneObject panel = house.BuildingPanel!.Host;
        if (!CameraUtils.IsRectInsideCameraViewport(Rect.Around(panel.Position.AsVector2(), new Vector2(Around))))
        {
            using (house.HoldInput())
            {
                WayOn.ScrollTo(panel);
                yield return Wait.Until(static () => MapController.Instance is not { TouchCameraControl.IsAutoFocus: true });
            }
        }
        // A task's chest may have opened meanwhile. The player has pressed, and that counts once he has seen it.
        yield return Wait.Until(static () => DialogsController.Instance.GetCountDialogs() == 0 && InputController.Instance.InputEnabled);
        house.BuildingPanel.MendOrAsk();
    }
}
