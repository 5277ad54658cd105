using Config;

namespace TavinWendle;

/// <summary>Every value of the player's progress: its place in the saved tree, its kind, and what holds while it is missing.</summary>
public static partial class UMFields
{
    /// <summary>Kept among the preferences, not in the progress.</summary>
    public const string DEBUG_ACTIVE = "Debug/Active";

    // The progress itself
    public static readonly Key<int> VERSION = new("Version");
    public static readonly Key<string> GAME_VERSION = new("GameVersion", "");
    public static readonly Key<string> INSTALL_ID = new("InstallId", "");
    public static readonly Key<bool> FIRST_RUN = new("FirstRun");
    public static readonly Key<bool> FOCUS_ON = new("FocusOn", true);
    public static readonly Key<bool> LEGACY_ENGLAND = new("LegacyEngland", false);
    public static readonly Key<string> PENDING_UPDATE_IDS = new("Updates/PendingIds");
    public static readonly Key<string> APPLIED_UPDATE_IDS = new("Updates/AppliedIds");
    public static readonly Key<DateTime> FORCED_REQUEST_TIMESTAMP = new("Updates/ForcedRequestTimestamp");
    public static readonly Key<DateTime> REQUEST_TIMESTAMP = new("Updates/RequestTimestamp");
    public static readonly Key<Container> PENDING_FORCED_UPDATE = new("PendingForced");
    public static readonly Key<Container> SERVER_TIMERS = new("ServerTimers");
    public static readonly Key<Container> SEGMENT_TIMERS = new("SegmentTimers");
    public static readonly Key<string> REQUESTS_DELIVERY_KEY = new("RequestsDelivery/Queue");

    // Settings
    public static readonly Key<bool> SOUND = new("Sound", true);
    public static readonly Key<bool> MUSIC = new("Music", true);
    public static readonly Key<bool> NOTIFICATION = new("Notification/Used", true);
    public static readonly Key<string> LANGUAGE = new("Language");

    // Lives, rewards and shop
    public static readonly Key<Container> LIVES_KEY = new("Lives");
    public static readonly Key<CounterInt> LIFES_CURRENT_KEY = new("Lives/Current");
    public static readonly Key<DateTime> LIFES_TIMESTAMP = new("Lives/Timestamp");
    public static readonly Key<string> PENDING_REWARD = new("PendingReward");
    public static readonly Key<Container> PENDING_CLAIM = new("PendingClaim");
    public static readonly Key<string> PENDING_CLAIM_LEVEL = new("PendingClaim/Level");
    public static readonly Key<string> PENDING_CLAIM_REWARD = new("PendingClaim/Reward");
    public static readonly Key<string> PENDING_DELIVERY_CALLBACK = new("PendingDeliveryCallback");
    public static readonly Key<bool> PURCHASE_SERVICE_KEY = new("purchaseServiceKey", false);
    public static readonly Key<string> DELIVERED_ORDERS = new("Purchases/Delivered", "");
    public static readonly Key<DateTime> PLAY_MONEY_DAY = new("PlayMoney/Day");
    public static readonly Key<int> PLAY_MONEY_LEFT = new("PlayMoney/Left");
    public static readonly Key<bool> STARTER_PACK_FINISH = new("starterPackFinish");
    public static readonly Key<DateTime> STARTER_PACK_TIMESTAMP = new("starterPackTimeStamp");
    public static readonly Key<bool> IS_MARRY_POINTS_PURCHASED_USING_COINS = new("isMarryPointsPurchased", false);
    public static readonly Key<bool> MERRY_MARKS_FULL_QUESTION = new("MerryMarksFullQuestion");
    public static readonly Key<int> AD_COUNT = new("AD/Count", 3);
    public static readonly Key<DateTime> AD_TIMESTAMP = new("AD/Timestamp");
    public static readonly Key<DateTime> AD_USED_FOR_LIFE_TIMESTEMP = new("AD/LifeTimestamp");
    public static readonly Key<int> RATE_APP_STEP = new("RateApp/step", 0);
    public static readonly Key<DateTime> RATE_APP_TIMESTAMP = new("RateApp/Timestamp");
    public static readonly Key<bool> LOGIN_BONUS_USED = new("LoginBonusUsed", false);
    public static readonly Key<bool> LOGIN_BONUS_REFIL_USED = new("LoginBonusRefilUsed");
    public static readonly Key<DateTime> LOGIN_BONUS_REFIL_TIMESTAMP = new("LoginBonusRefilTimeStamp");
    public static readonly Key<int> LOGIN_BONUS_REFIL_SHOW_COUNT = new("LoginBonusRefilShowCount", 0);

    // The board
    public static readonly Key<int> HELIPAD_PROGRESS = new("HelipadProgress", 0);
    public static readonly Key<PieceType> HELIPAD_PIECE = new("HelipadPiece", PieceType.None);
    public static readonly Key<int> TUTORIAL_STORAGE_STATE = new("TutorialStorageState", 0);
    public static readonly Key<bool> MEDAL_EXPLAINED = new("MedalExplained", false);
    public static readonly Key<bool> BOOSTERS_TUTORIAL_SHOWED = new("BoostersTutorialShowed", false);
    public static readonly Key<int> GAMEBOARD_UPSELL_ANALYTICS_COINS_COUNT = new("GameBoardUpsell/analytics_coins", 0);
    public static readonly Key<DateTime> GAMEBOARD_UPSELL_CURRENT_TIMESTAMP = new("GameBoardUpsell/timer_current");
    public static readonly Key<bool> GAMEBOARD_UPSELL_FINISH = new("GameBoardUpsell/timer_finish");
    public static readonly Key<DateTime> GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP = new("GameBoardUpsell/timer_delay_current");
    public static readonly Key<bool> GAMEBOARD_UPSELL_DELAY_FINISH = new("GameBoardUpsell/timer_delay_finish");
    public static readonly Key<DateTime> GAMEBOARD_SPECIAL_EVENT_CURRENT_TIMESTAMP = new("timer_special_event_current");
    public static readonly Key<bool> GAMEBOARD_SPECIAL_EVENT_FINISH = new("timer_special_event_finish");

    // The maps
    public static readonly Key<Container> MAP = new("Map");
    public static readonly Key<string> MAP_CURRENT_SCENE = new("Map/CurrentScene");
    public static readonly Key<string> MAP_CURRENT_SCENE_NEED_TO_LOAD = new("Map/CurrentSceneNeedToLoad");
    public static readonly Key<Container> FSM = new("Fsm");
    public static readonly Key<string> FSM_PAYMENTS = new("Fsm/payments", "");
    public static readonly Key<string> PENDING_AVATAR_MOVE_LEVEL = new("PendingAvatarMoveLevel");
    public static readonly Key<bool> MAP_IS_INTRO_COMPLETED = new("Map/IsIntroCompleted", false);
    public static readonly Key<bool> MAP_IS_BUILDING_TUTORIAL_COMPLETED_1 = new("Map/IsBuildingTutorialCompleted1", false);
    public static readonly Key<bool> MAP_IS_BUILDING_TUTORIAL_COMPLETED_2 = new("Map/IsBuildingTutorialCompleted2", false);
    public static readonly Key<bool> MAP_IS_FRANCE_INTRO_COMPLETED = new("Map/IsFranceIntroCompleted");
    public static readonly Key<bool> MAP_IS_WORLD_3_INTRO_COMPLETED = new("Map/IsWorld3IntroCompleted");
    public static readonly Key<bool> MAP_IS_WORLD_4_INTRO_COMPLETED = new("Map/IsWorld4IntroCompleted");
    public static readonly Key<bool> MAP_IS_WORLD_5_INTRO_COMPLETED = new("Map/IsWorld5IntroCompleted");
    public static readonly Key<bool> MAP_IS_WORLD_6_INTRO_COMPLETED = new("Map/IsWorld6IntroCompleted");
    public static readonly Key<bool> MAP_IS_WORLD_7_INTRO_COMPLETED = new("Map/IsWorld7IntroCompleted");
    public static readonly Key<bool> MAP_IS_WORLD_8_INTRO_COMPLETED = new("Map/IsWorld8IntroCompleted");
    public static readonly Key<bool> MAP_ARE_STONES_EXPLAINED = new("Map/AreStonesExplained", false);
    public static readonly Key<bool> MAP_IS_HELIPAD_UNLOCKED = new("Map/IsHelipadUnlocked", false);
    public static readonly Key<bool> IS_TUTORIAL_STAGE_COMPLETED = new("isTutorialStageComplated", false);
    public static readonly Key<string> LAST_SENT_USER_POSITION = new("LastSentUserPosition");

    // Tasks, piggy bank, daily bonus and events
    public static readonly Key<string> TASKS_ACTIVE = new("Tasks/Active");
    public static readonly Key<string> TASKS_COMPLETED = new("Tasks/Completed");
    public static readonly Key<DateTime> TASKS_TIMER_START = new("Tasks/TimerStart");
    public static readonly Key<string> SCHEDULE_KEY = new("scheduleKey");
    public static readonly Key<int> PIGGY = new("Piggy/Index", 0);
    public static readonly Key<int> PIGGY_STATE = new("Piggy/State", 0);
    public static readonly Key<int> PIGGY_SKIPPED = new("Piggy/Skipped", 0);
    public static readonly Key<bool> PIGGY_TUTORIAL = new("Piggy/Tutorial", false);
    public static readonly Key<DateTime> PIGGY_TIMER = new("Piggy/Timer");
    public static readonly Key<bool> PIGGY_TIMER_FINISH = new("Piggy/TimerComplete");
    public static readonly Key<DateTime> PIGGY_TIMER_PAUSE = new("Piggy/TimerPause");
    public static readonly Key<string> DAILY_BONUS_SEQUENCE = new("DailyBonus/Sequence");
    public static readonly Key<DateTime> DAILY_BONUS_SEQUENCE_START_TIME = new("DailyBonus/SequenceStartTime");
    public static readonly Key<string> DAILY_BONUS_SEQUENCE_BEFORE = new("DailyBonus/SequenceBefore");
    public static readonly Key<DateTime> DAILY_BONUS_SEQUENCE_BEFORE_START_TIME = new("DailyBonus/SequenceBeforeStartTime");
    public static readonly Key<int> DAILY_BONUS_TIMEZONE_OFFSET = new("DailyBonus/TimezoneOffset");
    public static readonly Key<bool> DAILY_BONUS_SKIPPED_BY_NO_CONNECTION = new("DailyBonus/SkipByNoConnection", false);
    public static readonly Key<bool> SPECIAL_EVENT_FREE_ENERGY_USED = new("specialevent/freeEnergyUsed", false);

    // What the analytics remember
    public static readonly Key<Container> ANALYTICS = new("Analytics");
    public static readonly Key<DateTime> ANALYTICS_INSTALL_DATE = new("Analytics/InstallDate");
    public static readonly Key<DateTime> ANALYTICS_UPDATE_DATE = new("Analytics/UpdateDate");
    public static readonly Key<DateTime> ANALYTICS_LAST_SESSION_DATE = new("Analytics/LastSessionDate");
    public static readonly Key<int> PLAY_TIME = new("Analytics/PlayTime", 0);
    public static readonly Key<bool> FIRST_RAVE_LOGIN = new("Analytics/FirstRaveLogin", false);
    public static readonly Key<string> INAP_ORDERS_CACHE = new("Analytics/InappOrdersCache");
    public static readonly Key<string> ANALYTICS_COMPLETED_INAPS_LIST = new("Analytics/CompletedInapps");
    public static readonly Key<Container> ABTest = new("ABTest");
    public static readonly Key<string> ABTestName = new("ABTest/Name");
    public static readonly Key<string> ABTestGroup = new("ABTest/Group");
}
