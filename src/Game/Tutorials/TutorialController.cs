namespace TavinWendle;

/// <summary>Runs the tutorial of a level.</summary>
public partial class TutorialController : Component
{
    public TutorialGeneric? GetCurrentTutorial() => null;

    /// <summary>Explains the storage, unless another tutorial runs.</summary>
    public void RunStorageTutorial(bool shortVersion)
    {
    }
}

/// <summary>Guides the player step by step.</summary>
public partial class TutorialGeneric
{
    public int GetStep() => 0;
}

public partial class TutorialStorage : TutorialGeneric;
