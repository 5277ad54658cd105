namespace TavinWendle;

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
