namespace TavinWendle;

public sealed class SocialSettingsData
{
    public string FacebookInvitationUrl { get; set; } = "";
    public string FacebookInvitationPreviewUrl { get; set; } = "";
}

public sealed class AchievementsData
{
    public List<AchievementDef> AchievementDefs { get; set; } = [];

    public AchievementDef? GetDefByUid(string uid) => AchievementDefs.Find(def => def.Uid == uid);
}

public sealed class AchievementDef
{
    public string Uid { get; set; } = "";
    public int Points { get; set; }
}

public sealed class AbTestDef
{
    public string TestName { get; set; } = "";
    public int GroupsCount { get; set; }
}

public sealed class DailyBonusData
{
    public int Day { get; set; }
    public string Icon { get; set; } = "";
    public float IconScale { get; set; }
    public List<Price> Rewards { get; set; } = [];
}

/// <summary>A post that the player may share.</summary>
public sealed class SharingDef
{
    public string Uid { get; set; } = "";
    public string FeedUrl { get; set; } = "";
    public string ImageUrl { get; set; } = "";
    public string MessageKey { get; set; } = "";
}

/// <summary>What watching an advert gives.</summary>
public sealed class AdData
{
    [ReadLater] public int MaxCountInDay { get; set; }
    public List<Price> Rewards { get; set; } = [];
}
