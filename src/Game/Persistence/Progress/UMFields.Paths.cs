using Config;

namespace TavinWendle;

/// <summary>Values that there is one of for each world, building, event and so on.</summary>
public static partial class UMFields
{
    public static Key<CounterInt> ACHIEVEMENTS_PROGRESS_PATH(string achievementId) => new($"AchievementsProgress/{achievementId}");

    /// <summary>A balance, or what it was before its last change.</summary>
    public static Key<CounterInt> Balance(CurrencyType currency, string posfix = "") => new($"{currency}{posfix}", 0);

    public static Key<string> FSM_STATE(string objectName) => new($"Fsm/States/{objectName}", "None");

    public static Key<bool> FSM_FLAG(string name) => new($"Fsm/Flags/{name}", false);

    /// <summary>How often the player has done what a hint tells.</summary>
    public static Key<int> HINT_PRACTICE(string hint) => new($"HintPractice/{hint}", 0);

    // A world
    public static Key<CounterInt> LEVELS_LAST_UNLOCKED(string worldName) => new($"Levels/{worldName}/LastUnlocked", 0);

    public static Key<bool> IS_All_STAGE_COMPLETE(string worldName) => new($"Levels/{worldName}/IsAllStageComplete", false);

    public static Key<string> LEVELS_STAGE_COMPLETED(string worldName) => new($"Levels/{worldName}/StageCompleted");

    // Buildings
    public static Key<int> MAP_SPECIAL_BUILDING_LEVEL(SpecialBuildingType type) => new($"Map/SpecialBuildingLevel/{type}");

    public static Key<int> MAP_SPECIAL_BUILDING_ELEMENT_REWARD_COINS(SpecialBuildingType type, BuildingElementEnum element) =>
        new($"Map/SpecialBuilding/RewardCoins/{type}/{element}", 0);

    public static Key<CounterInt> MAP_BUILDING_ELEMENT_REWARD_COINS(string buildingGuid, CurrencyType currency) =>
        new($"Map/Building/{buildingGuid}/{currency}");

    public static Key<string> ManufacturerData(ManufacturerType manufacturerType) => new($"Map/Manufactures/{manufacturerType}");

    // Special events
    public static Key<CounterInt> CURRENT_SPECIAL_EVENT_STAGE(string eventId) => new($"specialevent/{eventId}/stage");

    public static Key<CounterInt> CURRENT_SPECIAL_EVENT_LEVEL(string eventId) => new($"specialevent/{eventId}/level");

    public static Key<CounterInt> CURRENT_SPECIAL_EVENT_SUBLEVEL(string eventId) => new($"specialevent/{eventId}/sublevel");

    public static Key<int> CURRENT_SPECIAL_EVENT_START_STATE(string eventId) => new($"specialevent/{eventId}/startstate", 0);

    public static Key<int> CURRENT_SPECIAL_EVENT_FINISH_STATE(string eventId) => new($"specialevent/{eventId}/finishstate", 0);

    public static Key<int> CURRENT_SPECIAL_EVENT_RESULT_REWARD_STATE(string eventId) => new($"specialevent/{eventId}/resultrewardstate", 0);

    public static Key<int> CURRENT_SPECIAL_EVENT_ENTER_STATE(string eventId) => new($"specialevent/{eventId}/enterstate", 0);

    public static Key<int> CURRENT_SPECIAL_EVENT_SECOND_RUN(string eventId) => new($"specialevent/{eventId}/secondRun", 0);

    public static Key<CounterLong> CURRENT_SPECIAL_EVENT_STAT(string statId, string eventId) => new($"specialevent/{eventId}/stats/{statId}");

    public static Key<bool> CURRENT_SPECIAL_EVENT_PENDING_DAILY_ENERGY(string eventId) => new($"specialevent/{eventId}/pendingDailyEnergy", false);

    public static Key<bool> CURRENT_SPECIAL_EVENT_REFILLED(string eventId) => new($"specialevent/{eventId}/refilled", false);

    public static Key<DateTime> CURRENT_SPECIAL_EVENT_SERVED_UNTIL(string eventId) => new($"specialevent/{eventId}/servedUntil");

    public static Key<string> CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_WORLD(string eventId) => new($"specialevent/{eventId}/Levels/World");

    public static Key<DateTime> CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_TIME(string eventId) => new($"specialevent/{eventId}/Levels/Timestamp");

    public static Key<string> CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LIST(string eventId) => new($"specialevent/{eventId}/Levels/List");

    // The cache of answers of the friends' service; these are not in the progress
    public const string SOCIAL_CACHE_GIFTS_CONSUME_LEVEL = "Social/Cache/Gifts/Consume";

    public static string SOCIAL_CACHE_GIFTS_SENT_BY_ID(string giftId) => $"Social/Cache/Gifts/Sent/{giftId}";

    public static string SOCIAL_CACHE_GIFTS_SENT(string socialId, string giftId) => $"{SOCIAL_CACHE_GIFTS_SENT_BY_ID(giftId)}/{socialId}";

    public static Key<DateTime> SOCIAL_GIFTS_WERE_SET_RIGHT(string giftId) => new($"Social/GiftsWereSetRight/{giftId}");

    public static string SOCIAL_CACHE_GIFTS_CONSUME_QUEUE(string giftId) => $"{SOCIAL_CACHE_GIFTS_CONSUME_LEVEL}/{giftId}";
}
