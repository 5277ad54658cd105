using TavinWendle;

namespace Backend;

/// <summary>One player in a table of the best.</summary>
public readonly record struct RatingsRecord(string UserId, int Position, int Value);

public delegate void RatingsRequestCallback(BackendResponse response, List<RatingsRecord> records);

/// <summary>Tables of the best players. The backend keeps none yet, so nobody is asked.</summary>
public static class Rating
{
    public const int LIMIT = 30;

    public enum Scope
    {
        Friends = 0,
        Global = 1,
    }

    public enum Timing
    {
        Day = 0,
        Week = 1,
        Alltime = 2,
    }

    public static void GetRatings(string leaderboard, RatingsRequestCallback callback)
    {
    }
}
