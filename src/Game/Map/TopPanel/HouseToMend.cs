using Config;

namespace TavinWendle;

/// <summary>
/// A house that the player can pay for now. He is led there once; if he leaves it as it is, it is not named again before more
/// stones have come.
/// </summary>
internal sealed class HouseToMend
{
    private BuildingController? m_house;
    private BuildingController? m_left;
    private int m_leftState;
    private int m_leftStones;

    /// <summary>Another house than a moment ago, or none any more.</summary>
    public bool HasChanged()
    {
        BuildingController? before = m_house;
        m_house = MapManager.Instance.Buildings.Find(static house => house.Exists() && house.BuildingPanel is { IsReady: true });
        int stones = CurrencyHelper.GetResourceAmount(CurrencyType.SpecialStone);
        m_leftStones = Math.Min(m_leftStones, stones);
        if (m_left is not null && m_left == m_house && m_left.Desc.State == m_leftState && stones <= m_leftStones)
        {
            m_house = null;
        }
        return m_house != before;
    }

    public WayOn? Way()
    {
        HasChanged();
        return m_house is { } house ? new(Translate("story.mend"), () => Lead(house)) : null;
    }

    private void Lead(BuildingController house)
    {
        (m_left, m_leftState, m_leftStones) = (house, house.Desc.State, CurrencyHelper.GetResourceAmount(CurrencyType.SpecialStone));
        WayOn.ScrollTo(house.BuildingPanel!.Host);
        house.BuildingPanel.Shake();
    }
}
