namespace TavinWendle;

/// <summary>Which facts about the player travel with an event.</summary>
[Flags]
public enum AnalyticsSets
{
    None = 0,
    Basic = 1,
    Player = 2,
    Economy = 4,
    Progression = 8,
    Social = 16,
}

/// <summary>Who plays. The names are sent as they stand, as in all sets.</summary>
public enum AnalyticsPlayerSet
{
    userlvl = 0,
    maxlevel = 1,
    timeplayed = 2,
    ispaying = 3,
    isfb = 4,
    abgroup = 5,
}

/// <summary>What the player owns, and what an event gives or takes.</summary>
public enum AnalyticsEconomySet
{
    premiumbal = 0,
    itemid = 1,
    sourceid = 2,
    tierid = 3,
    txnid = 4,
    crbal = 5,
    johnbal = 6,
    ltbal = 7,
    stonebal = 8,
    lifebal = 9,
    item_name = 10,
    bundle_id = 11,
    free_boost = 12,
    unlimited_lives = 13,
    coins_used = 14,
}

/// <summary>How the level stands.</summary>
public enum AnalyticsProgressionSet
{
    boost = 0,
    restart = 1,
    abandon = 2,
    extra_moves = 3,
    req_build = 4,
    req_collect = 5,
    req_score = 6,
    req_moves = 7,
    req_free_cells = 8,
    storage_usage = 9,
    cr_inv = 10,
    lt_inv = 11,
    john_inv = 12,
    lvl_type = 13,
    blackknight_attacks = 14,
}

/// <summary>How the player is signed in.</summary>
public enum AnalyticsSocialSet
{
    login_channel = 0,
}
