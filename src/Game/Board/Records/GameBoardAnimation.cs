namespace TavinWendle;

/// <summary>One thing that a step of the rules did and that the board shows later.</summary>
public class GameBoardAnimation
{
    public GameBoardAnimationData? AnimationData { get; private set; }

    /// <summary>What drops out onto the board, and flies from there to its counters.</summary>
    public virtual IEnumerable<BonusDef> Prizes => [];

    /// <summary>Stores the data and answers the record itself, ready to be queued.</summary>
    public virtual GameBoardAnimation Init(GameBoardAnimationData data)
    {
        AnimationData = data;
        return this;
    }
}

public class GameBoardAnimationData
{
    /// <summary>The step whose queue this record starts by itself, at the right moment of its own animation.</summary>
    public StepDef? StartNextStepDef { get; set; }
}

/// <summary>A record that knows how it is shown.</summary>
public interface IGameBoardAnimation
{
    /// <summary>
    /// Begins to show the record. When it is over it calls <see cref="GameBoardRenderer.AnimationCompleted"/> once, from a
    /// tween with the id <see cref="GameBoardRenderer.AnimationId"/>, or at once when there is nothing to show.
    /// </summary>
    void Animate(GameBoardRenderer context);
}
