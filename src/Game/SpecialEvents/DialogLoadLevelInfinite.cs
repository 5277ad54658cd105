namespace TavinWendle;

/// <summary>Stands between the map and a level of the event.</summary>
public sealed class DialogLoadLevelInfinite : DialogGeneric2
{
    [Required, Doc("The board of the level.")] public SceneObject Preview { get; set; } = null!;
    [Required, Doc("The goal that comes next.")] public MissionView CurrentMissionView { get; set; } = null!;
}
