namespace TavinWendle;

/// <summary>What an event is about, roughly. The name is sent in lower case.</summary>
public enum AnalyticsDetails1
{
    None = 0,
    Economy = 1,
    Progression = 2,
    Social = 3,
    Custom = 4,
}

/// <summary>How a currency is earned: for money, in play, or as a help on the board.</summary>
public enum AnalyticsCurrencyType
{
    hard = 0,
    soft = 1,
    boost = 2,
}

/// <summary>What an event is about, more exactly.</summary>
public enum AnalyticsDetails2
{
    None = 0,
    Collect = 1,
    Spend = 2,
    Tutorial = 3,
    Main = 4,
    Side = 5,
    Quest = 6,
    Building = 7,
    Special_building = 8,
    Login = 9,
    Logout = 10,
    Button = 11,
    Event = 12,
    Dialog = 13,
    Context_offer = 14,
    Event_Game = 15,
    Share = 16,
    Interaction = 17,
    Rate_app = 18,
    Piggy_bank = 19,
    Taskbar = 20,
    Box = 21,
}

/// <summary>What happened to the thing that an event names.</summary>
public enum AnalyticsDetails3
{
    None = 0,
    Soft = 1,
    Items = 2,
    Start = 3,
    Success = 4,
    Fail = 5,
    Rebuild = 6,
    Showed = 7,
    Closed = 8,
    Click = 9,
    Send = 10,
    Ask = 11,
    Claim = 12,
    Unlock = 13,
}
