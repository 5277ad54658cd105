namespace TavinWendle;

// Levels of the map that the player should notice, and what a special event adds to them.
public static partial class LevelUtils
{
    /// <summary>Lights the pins of these levels, from the last to the first. The map scrolls to one of them at most.</summary>
    public static List<LevelDef> UpdateLevelsHighlight(
        List<LevelDef> levels, bool clearHighlight, bool allowScroll, bool disableAnimation, bool inverseOrder,
        bool allowCompletedStages, LevelDef? levelToFocusCamera, bool isAskedFor = false)
    {
        List<LevelDef> lit = [];
        bool mayScroll = allowScroll && !clearHighlight;
        foreach (LevelDef level in inverseOrder ? levels : Enumerable.Reverse(levels))
        {
            if (!allowCompletedStages && LevelsController.Instance.IsStageCompleted(level.Id, level.Stage))
            {
                continue;
            }
            lit.Add(level);
            bool isScrolledTo = mayScroll && (levelToFocusCamera is null || level == levelToFocusCamera);
            mayScroll &= !isScrolledTo;
            EventDispatcher.Instance.Raise(new BulbLevelButtonEvent
            {
                Level = level.Id,
                Stage = level.Stage,
                CancelBulb = clearHighlight,
                AnimatedScroll = !disableAnimation,
                ScrollMapToLevel = isScrolledTo,
                IsAskedFor = isAskedFor,
            });
        }
        return lit;
    }

    /// <summary>Lights the levels that pay energy.</summary>
    public static void HighlightLevelsForSpecialEvent()
    {
        if (MapController.Instance?.SpecialLevelsHighlighter is not { } highlighter)
        {
            return;
        }
        if (!highlighter.ValidateInfiniteEnergyCache())
        {
            highlighter.ClearAllHighlight(clearCache: true);
        }
        highlighter.Highlight(CurrencyType.InfiniteGameEnergy);
    }

    /// <summary>Adds the energy of the running event to what its levels pay: more for harder ones.</summary>
    public static void UpdateRewardsForSpecialEvent(ref Dictionary<LevelDef, List<Price>> rewards)
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active
            || SpecialEventsUtils.IsSpecialEventFinished(active)
            || !SpecialEventsUtils.IsSpecialEventSecondRun(active)
            || SpecialEventsLevelsSelector.GetLevelsForSpecialEvent() is not { Count: > 0 } energyLevels
            || !SpecialEventsLevelsSelector.IsEnergyInCurrentWorld(out int world))
        {
            return;
        }
        List<LevelMedaData> known = LevelsMeta.LoadLevelMetaDataForWorldFromCache(world);
        foreach (LevelDef level in energyLevels)
        {
            if (!rewards.TryGetValue(level, out List<Price>? prices))
            {
                return;
            }
            int complexity = known.Find(entry => entry.LevelName == GetLevelFileName(level.Id, level.Stage))!.Complexity;
            int energy = GameData.Instanse.InfiniteGameEnergyRewardForLevelComplexity[complexity];
            if (energy > 0 && !prices.Exists(static price => price.Currency == CurrencyType.InfiniteGameEnergy))
            {
                // The list belongs to the table of the land, where it must not stay.
                rewards[level] = [.. prices, new Price(CurrencyType.InfiniteGameEnergy, energy)];
            }
        }
    }
}
