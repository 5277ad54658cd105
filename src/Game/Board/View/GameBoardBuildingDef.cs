namespace TavinWendle;

/// <summary>The broken building of a level: its goals and where it stands.</summary>
public class GameBoardBuildingDef
{
    private static readonly Vector2 s_defaultPosition = new(48, 64);

    public GameBoardBuildingDef(Config.Container container)
    {
        if (container.IsValueExists("missions"))
        {
            Missions = [.. container.GetValue<Config.Container>("missions").ValuesAsDictionary<Mission>()!.Values];
        }
        TargetType = Missions.FindLast(static mission => mission.Name?.StartsWith(nameof(MissionName.Build), StringComparison.Ordinal) == true)?.NamePart(1);
        IsCustomPosition = container.IsValueExists("targetPosition") || container.IsValueExists("targetOffset");
        TargetPosition = container.GetValue("targetPosition", s_defaultPosition);
        TargetOffset = container.GetValue("targetOffset", Vector2.Zero);
    }

    public List<Mission> Missions { get; } = [];

    /// <summary>The piece that is built, by its name.</summary>
    public string? TargetType { get; }
    public bool IsCustomPosition { get; }
    public Vector2 TargetPosition { get; }
    public Vector2 TargetOffset { get; }
}
