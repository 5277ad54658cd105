/*
 * Collects the facts that accompany events, one table for each of four sets. Update asks the game
 * for the requested sets and writes into the tables, while Read only lists what they hold, so an
 * event needs Update first. Facts that fit no table are given to the controller as custom
 * parameters and vanish after the event. The tables live as long as this object, which is why an
 * old value remains wherever an update leaves a key alone.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// What is known about the player, his purse and his level, by sets. A fact that can't be read at the moment keeps its last
/// value.
/// </summary>
internal sealed class AnalyticsFacts
{
    /// <summary>
    /// Each key starts with an empty text, which the controller leaves out, so a fact that was
    /// never read isn't sent.
    /// </summary>
    private readonly Dictionary<AnalyticsPlayerSet, string> m_playerSet = InitializeSet<AnalyticsPlayerSet>();
    private readonly Dictionary<AnalyticsEconomySet, string> m_economySet = InitializeSet<AnalyticsEconomySet>();
    private readonly Dictionary<AnalyticsProgressionSet, string> m_progressionSet = InitializeSet<AnalyticsProgressionSet>();
    private readonly Dictionary<AnalyticsSocialSet, string> m_socialSet = InitializeSet<AnalyticsSocialSet>();

    /// <summary>Asks the game anew. What belongs to no set goes straight into the next event.</summary>
    public void Update(AnalyticsSets sets, AnalyticsController next)
    {
        if (sets.Has(AnalyticsSets.Player))
        {
            UpdatePlayerSet();
        }
        if (sets.Has(AnalyticsSets.Economy))
        {
            UpdateEconomySet();
        }
        // The energy balance counts only while a special event is active, so it goes with the next
        // event and leaves no old value in the economy table.
        if (SpecialEventsUtils.GetDataForActiveEvent() is not null && (sets.Has(AnalyticsSets.Economy) || sets.Has(AnalyticsSets.Progression)))
        {
            next.SetCustomParamsForSetsForNextEvent([new("energybal", $"{CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy)}")]);
        }
        if (sets.Has(AnalyticsSets.Progression))
        {
            // Throws when no limit of moves exists. The controller then logs a warning and sends
            // nothing, though the player and economy tables may already be renewed.
            UpdateProgressionSet();
            next.SetCustomParamsForSetsForNextEvent(FactsOfLevel());
        }
        if (sets.Has(AnalyticsSets.Social))
        {
            m_socialSet[AnalyticsSocialSet.login_channel] = $"{SocialUtils.GetLoginChanel()}".ToLowerInvariant();
        }
    }

    /// <summary>
    /// An iterator: the tables are read while the caller walks through the result, not when Read is
    /// called.
    /// </summary>
    public IEnumerable<(string Title, IEnumerable<KeyValuePair<string, string>> Pairs)> Read(AnalyticsSets sets)
    {
        if (sets.Has(AnalyticsSets.Player))
        {
            yield return ("Player Set", Named(m_playerSet));
        }
        if (sets.Has(AnalyticsSets.Economy))
        {
            yield return ("Economy Set", Named(m_economySet));
        }
        if (sets.Has(AnalyticsSets.Progression))
        {
            yield return ("Progression Set", Named(m_progressionSet));
        }
        if (sets.Has(AnalyticsSets.Social))
        {
            yield return ("Social Set", Named(m_socialSet));
        }
    }

    private static Dictionary<T, string> InitializeSet<T>() where T : struct, Enum => Enum.GetValues<T>().ToDictionary(static key => key, static _ => "");

    private static IEnumerable<KeyValuePair<string, string>> Named<T>(Dictionary<T, string> set) where T : struct, Enum =>
        set.Select(static pair => new KeyValuePair<string, string>($"{pair.Key}", pair.Value));

    private static string Flag(bool value) => value ? "1" : "0";

    private static string Balance(CurrencyType currency) => $"{CurrencyHelper.GetResourceAmount(currency)}";

    /// <summary>
    /// Current value and target with a comma between: 3 of 5 gives "3,5", no mission "0,0".
    /// </summary>
    private static string Requirement(Mission? mission) => $"{mission?.CurrentValue ?? 0},{mission?.TargetValue ?? 0}";

    /// <summary>
    /// Without a board, without the booster or with a count of 0 the pattern fails and the flag is
    /// "0".
    /// </summary>
    private static string Slot(CurrencyType booster) => Flag(GameManager.Instance.GameBoard.OrNone()?.GetInventoryItem(booster) is { AvailableCount: > 0 });

    private static bool IsEventWorld => LevelsController.Instance is InfiniteLevelsControllerEngine;

    private void UpdatePlayerSet()
    {
        GameManager course = GameManager.Instance;
        // Without a current level userlvl isn't touched and still names the one told last.
        if (course.CurrentLevel is { } level)
        {
            m_playerSet[AnalyticsPlayerSet.userlvl] = IsEventWorld
                ? SpecialEventsUtils.GetAnalyticsAreaNameForActiveEvent() : LevelUtils.GetLevelNameForAnalytics(level.Id, course.CurrentStage);
        }
        m_playerSet[AnalyticsPlayerSet.maxlevel] = AnalyticsController.GetMaxLevel();
        m_playerSet[AnalyticsPlayerSet.timeplayed] = $"{PlayingTime.Instance.Get()}";
        m_playerSet[AnalyticsPlayerSet.ispaying] = Flag(ApplicationController.Instance?.PurchaseService is { IsPaying: true });
        m_playerSet[AnalyticsPlayerSet.isfb] = Flag(!string.IsNullOrEmpty(SocialUtils.SessionUser?.SocialId));
        // The index of the group's letter: "C" gives "2", no group "-1".
        m_playerSet[AnalyticsPlayerSet.abgroup] = $"{AbTestController.GetTestGroupAsInt()}";
    }

    private void UpdateEconomySet()
    {
        m_economySet[AnalyticsEconomySet.premiumbal] = Balance(CurrencyType.Coin);
        m_economySet[AnalyticsEconomySet.crbal] = Balance(CurrencyType.VazaCrystal);
        m_economySet[AnalyticsEconomySet.johnbal] = Balance(CurrencyType.VazaJohn);
        m_economySet[AnalyticsEconomySet.ltbal] = Balance(CurrencyType.VazaSaw);
        m_economySet[AnalyticsEconomySet.stonebal] = Balance(CurrencyType.SpecialStone);
        m_economySet[AnalyticsEconomySet.lifebal] = $"{LifeController.Instance.CurrentLivesCount}";
        m_economySet[AnalyticsEconomySet.unlimited_lives] = Flag(LifeController.Instance.IsInfiniteLivesActive);
    }

    private void UpdateProgressionSet()
    {
        GameManager course = GameManager.Instance;
        MissionController missions = course.MissionController;
        // Checked before the first write, so a failure here leaves the whole progression table as
        // it was.
        Mission limit = missions.GetFirstMissionByName(MissionName.MovesLimit) ?? throw new InvalidOperationException("no level with a limit of moves is played");
        int bought = course.ExtraMovesPurchasesCount * GameData.Instanse.InstantMovesCount;
        GameBoard? board = course.GameBoard.OrNone();
        m_progressionSet[AnalyticsProgressionSet.boost] = Flag(course.IsUsedAnyBoosters);
        m_progressionSet[AnalyticsProgressionSet.restart] = Flag(course.IsRestartLevel);
        m_progressionSet[AnalyticsProgressionSet.abandon] = Flag(course.IsAbandonLevel);
        m_progressionSet[AnalyticsProgressionSet.extra_moves] = $"{course.ExtraMovesPurchasesCount}";
        m_progressionSet[AnalyticsProgressionSet.req_build] = Requirement(missions.GetCurrentBuildMission());
        m_progressionSet[AnalyticsProgressionSet.req_collect] = Requirement(missions.GetCurrentCollectMission());
        m_progressionSet[AnalyticsProgressionSet.req_score] = Requirement(missions.GetCurrentScoreMission());
        // Moves made, then the limit at the start. Bought moves raise what can be spent and must
        // be added: a limit of 20, two purchases of 5 and a current value of 12 give 20 + 10 - 12,
        // so "18,20".
        m_progressionSet[AnalyticsProgressionSet.req_moves] = $"{limit.InitialTargetValue + bought - limit.CurrentValue},{limit.InitialTargetValue}";
        m_progressionSet[AnalyticsProgressionSet.req_free_cells] = Flag(board is not null && board.LastFieldSituation.Has(FieldSituation.FreeCellsWithoutFog));
        m_progressionSet[AnalyticsProgressionSet.storage_usage] = $"{board?.Storage?.UsagesCount ?? 0}";
        m_progressionSet[AnalyticsProgressionSet.cr_inv] = Slot(CurrencyType.VazaCrystal);
        m_progressionSet[AnalyticsProgressionSet.lt_inv] = Slot(CurrencyType.VazaSaw);
        m_progressionSet[AnalyticsProgressionSet.john_inv] = Slot(CurrencyType.VazaJohn);
        m_progressionSet[AnalyticsProgressionSet.lvl_type] = $"{KindOfLevel(course)}".ToLowerInvariant();
        // Written in every case: the empty text removes the count of an earlier level, and the
        // controller doesn't send it.
        m_progressionSet[AnalyticsProgressionSet.blackknight_attacks] =
            board?.Level.LevelConfig.LevelType == LevelType.BlackKnight && course.GameBoardBuilding.OrNone()?.GetComponent<BlackKnightController>() is { } knight
                ? $"{knight.HitCount}" : "";
    }

    // While an event runs, its own levels and those that pay its energy count for it.
    private static LevelType KindOfLevel(GameManager course)
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not null && course.CurrentLevel is { } level)
        {
            // In the event's world every level counts as EventGame, whatever it pays.
            if (IsEventWorld)
            {
                return LevelType.EventGame;
            }
            // The list of rewards may be null, and comparing with true treats that like a list
            // without energy.
            if (LevelsController.Instance.GetActualRewardsForLevel(level.Id, course.CurrentStage)?.Exists(static reward => reward.Currency == CurrencyType.InfiniteGameEnergy) == true)
            {
                return LevelType.Energy;
            }
        }
        // Reached without an event or when neither case fits; without a board the kind is Default.
        return course.GameBoard.OrNone()?.Level.LevelConfig.LevelType ?? LevelType.Default;
    }

    private static Dictionary<string, string> FactsOfLevel()
    {
        // A new table each time, so a key is present only if its condition holds now; in
        // m_progressionSet an old value would stay.
        Dictionary<string, string> facts = [];
        GameManager course = GameManager.Instance;
        GameBoard? board = course.GameBoard.OrNone();
        // Both counts are left out for levels without bombs, rather than told as 0.
        if (board is { IsCurrentLevelWithBombs: true })
        {
            facts["lighting_on_bomb_count"] = $"{board.LightingUseOnBombCount}";
            facts["defuse_bomb_count"] = $"{board.LightingUseOnBombFromDialogCount}";
        }
        if (SpecialEventsUtils.GetDataForActiveEvent() is { } specialEvent)
        {
            // The lookup takes the Uid as it is; only the text that is sent is in lower case.
            facts["event_game_moves"] = $"{SpecialEventsUtils.GetStatForEvent("movesInCurrentSublevel", specialEvent.Uid)}";
            facts["eventgame"] = specialEvent.Uid.ToLowerInvariant();
        }
        if (board is not null)
        {
            facts["config_name"] = board.Level.LevelConfig.FilePath;
            facts["replay"] = Flag(course.IsReplay);
        }
        return facts;
    }
}
