namespace TavinWendle;

/// <summary>Something that is gone once a stage of a level is won.</summary>
public sealed class QuestResourseHiderDef
{
    [Doc("Id of the level.")]
    public string LevelId { get; set; } = "";

    [Doc("The stage.")]
    public int Stage { get; set; } = 1;

    [Doc("What is gone.")]
    public SceneObject? Target { get; set; }
}

/// <summary>Takes things away that the player has already won. What is won later is gone when the map is next seen.</summary>
public sealed class QuestResourseHider : Component
{
    [Doc("The things."), ContentName("gone")]
    public List<QuestResourseHiderDef> Targets { get; set; } = [];

    protected override void OnStarted()
    {
        foreach (QuestResourseHiderDef one in Targets.Where(static one => LevelsController.Instance.IsStageCompleted(one.LevelId, one.Stage)))
        {
            one.Target?.Active = false;
        }
    }
}
