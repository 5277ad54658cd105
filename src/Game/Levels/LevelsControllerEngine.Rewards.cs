namespace TavinWendle;

// What each stage pays and of what kind it is.
public abstract partial class LevelsControllerEngine
{
    private Dictionary<LevelDef, List<Price>> m_levelsRewards = [];
    private Dictionary<LevelDef, LevelType> m_LevelTypes = [];

    public Dictionary<LevelDef, List<Price>> LevelsRewards => m_levelsRewards;

    public void InitRewardsDictionary(bool isInitSpecialEventRewards)
    {
        m_levelsRewards = [];
        m_LevelTypes = [];
    }
}
