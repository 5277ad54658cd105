namespace TavinWendle;

/// <summary>
/// As long as an open house lacks stones, each level whose next stage gives some carries a small one on its pin.
/// </summary>
public sealed class StoneMarks : Component
{
    private const float FromMiddle = 27;

    private bool m_isOutdated = true;

    protected override void OnCreated()
    {
        this.Hear<HouseNeedsChangedEvent>(_ => m_isOutdated = true);
        this.Hear<UnlockLevelButtonEvent>(_ => m_isOutdated = true);
    }

    protected override void OnFrame()
    {
        if (!m_isOutdated)
        {
            return;
        }
        m_isOutdated = false;
        bool areLacking = Scene.FindAll<BuildingPanel>().Any(static panel => panel.LacksStones);
        foreach (LevelButton pin in MapController.Instance!.LevelButtons)
        {
            pin.Stone.Active = areLacking && pin.GivesStones;
            // Where the hero waits on the left, he would stand on it.
            bool isHeroThere = pin.LevelState == MapLevelState.NotStarted && pin.PlayerPointIn.LocalPosition.X < 0;
            pin.Stone.LocalPosition = pin.Stone.LocalPosition with { X = isHeroThere ? FromMiddle : -FromMiddle };
        }
    }
}
