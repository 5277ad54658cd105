namespace TavinWendle;

/// <summary>
/// What opens at which level of Millbrook's road. Lessons stand in <see cref="TutorialController"/>, stories in the milestones of
/// their land, and what the shop sells in the table GameData.
/// </summary>
internal static class OpeningLevels
{
    // Boosters come in this level.
    public const int Crystal = 5;
    public const int Lightning = 7;
    public const int John = 13;
    public const int GrowingDrops = 23;
    public const int Mirror = 34;

    // These come when its first stage is won.
    public const string StoryTasks = "4";
    public const string ListOfLands = "6";
    public const string DailyTasks = "6";
    public const string DailyGifts = "7";
    public const string MoreStages = "10";
    public const string Events = "23";

    /// <summary>The one after <see cref="DailyTasks"/>.</summary>
    public const string FirstWithDailyTasks = "7";

    public const string FirstWithObstacles = "15";
}
