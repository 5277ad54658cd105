namespace TavinWendle;

/// <summary>Explains the stages of a level when the player first meets them.</summary>
public sealed class TutorialStage
{
    public TutorialStage(SceneObject parent, SceneObject target, SceneObject target2)
    {
    }
}
