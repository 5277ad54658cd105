/*
 * Lights a row of stage items up to the present stage. UpdateProgress goes through the items and
 * gives each its state, and an item swaps its two views and may flash. Items remember their state
 * and skip a call that changes nothing, unless it is forced.
 */
namespace TavinWendle;

/// <summary>Shows how many stages of a level are done.</summary>
public class TargetUIStagedProgressBar : Component, IStagedProgressBar
{
    [Doc("One for each stage.")]
    public List<StagedProgressBarItem> Items { get; set; } = [];

    /// <summary>
    /// Forced, because an item starts with its state at false and would otherwise skip that state,
    /// leaving its views as the scene has them.
    /// </summary>
    public void InitProgress(int currentStage, int maxStage) => UpdateProgress(currentStage, maxStage, false, true);

    public void UpdateProgress(int currentStage, int maxStage, bool isAnimate, bool isForce)
    {
        for (int i = 0; i < Items.Count; i++)
        {
            // Stages count from 0: at stage 2 the items 0, 1 and 2 are lit, and below 0 none is.
            Items[i].SetState(currentStage >= i, isAnimate, isForce);
        }
    }
}

public abstract class StagedProgressBarItem : Component, IStagedProgressBarItem
{
    public abstract bool CurrentState { get; }

    public abstract SceneObject ActiveItem { get; }

    public abstract SceneObject UnActiveItem { get; }

    public abstract void SetState(bool state, bool isAnimate, bool isForce);
}

/// <summary>A stage of an event level, done or not.</summary>
public class EventGameStagedProgressBarItem : StagedProgressBarItem
{
    private bool m_currentState;

    [Required, Doc("Seen when the stage is done.")]
    public SceneObject ActiveView { get; set; } = null!;

    [Required, Doc("Seen before.")]
    public SceneObject UnactiveView { get; set; } = null!;

    [Doc("Flashes when it is done.")]
    public SceneObject? FlashEffect { get; set; }

    public override bool CurrentState => m_currentState;

    public override SceneObject ActiveItem => ActiveView;

    public override SceneObject UnActiveItem => UnactiveView;

    public override void SetState(bool state, bool isAnimate, bool isForce)
    {
        if (state == m_currentState && !isForce)
        {
            return;
        }
        m_currentState = state;
        ActiveView.Active = state;
        UnactiveView.Active = !state;
        // The flash needs isAnimate, so InitProgress lights the stages without it.
        if (state && isAnimate)
        {
            FlashEffect?.Active = true;
        }
    }
}
