namespace TavinWendle;

/// <summary>One thing that a step of the rules did and that the board shows later.</summary>
public class GameBoardAnimation
{
    public GameBoardAnimationData? AnimationData { get; private set; }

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
