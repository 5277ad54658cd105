using System.Xml;

namespace TavinWendle;

/// <summary>A special event: when it runs, its stages and its last reward.</summary>
public sealed class SpecialEventData
{
    /// <summary>Stands between the name of an event and the number of its round.</summary>
    private const string Round = "Again";

    public string Uid { get; set; } = "";
    public string EventDateFrom { get; set; } = "";
    public string EventDateTo { get; set; } = "";
    public List<SpecialEventStageMapData> StagesData { get; set; } = [];
    public List<Price> Rewards { get; set; } = [];

    public DateTime FromDate => ToUtc(EventDateFrom);
    public DateTime ToDate => ToUtc(EventDateTo);

    /// <summary>The event whose house and whose words it has: itself, or the one that came in the first round.</summary>
    public static string LookOf(string uid) => uid.Split(Round)[0];

    /// <summary>The same event in a later round.</summary>
    public SpecialEventData Again(int round, TimeSpan later) => new()
    {
        Uid = $"{Uid}{Round}{round}",
        EventDateFrom = XmlConvert.ToString(FromDate + later, XmlDateTimeSerializationMode.Utc),
        EventDateTo = XmlConvert.ToString(ToDate + later, XmlDateTimeSerializationMode.Utc),
        StagesData = StagesData,
        Rewards = Rewards,
    };

    /// <summary>What keeps the event from being played; nothing if it can be.</summary>
    public string? FindFault()
    {
        try
        {
            return FromDate >= ToDate ? $"the event \"{Uid}\" ends before it begins"
                : Uid.Length == 0 || !Uid.All(char.IsAsciiLetterOrDigit) ? $"the event \"{Uid}\" needs a name of letters and digits"
                : StagesData.Count == 0 ? $"the event \"{Uid}\" has no stages"
                : !StagesData.Select(static data => data.Stage).Order().SequenceEqual(Enumerable.Range(0, StagesData.Count))
                    ? $"the stages of the event \"{Uid}\" must be numbered from 0 on"
                : null;
        }
        catch (FormatException)
        {
            return $"the event \"{Uid}\" has a date that can't be read";
        }
    }

    private static DateTime ToUtc(string text)
    {
        DateTime date = XmlConvert.ToDateTime(text, XmlDateTimeSerializationMode.RoundtripKind);
        return date.Kind == DateTimeKind.Unspecified ? TimeZoneInfo.ConvertTimeToUtc(date, Clock.Zone) : date.ToUniversalTime();
    }
}

public sealed class SpecialEventStageMapData
{
    public int Stage { get; set; }
    public string LevelName { get; set; } = "";
    public List<SpecialEventStageRewardsData> StageRewards { get; set; } = [];

    public List<Price> GetRewardsForLevel(int level) =>
        level >= 0 && level < StageRewards.Count ? StageRewards[level].Rewards : [];
}

public sealed class SpecialEventStageRewardsData
{
    public int SubLevel { get; set; }
    public List<Price> Rewards { get; set; } = [];
}
