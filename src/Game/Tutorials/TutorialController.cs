namespace TavinWendle;

/// <summary>Runs the tutorial of a level.</summary>
public partial class TutorialController : Component
{
    public TutorialGeneric? GetCurrentTutorial() => null;

    /// <summary>The tutorial that the level has, whether or not it runs.</summary>
    public Type? GetTutorialForLevel() => null;

    /// <summary>Nothing is sold while a lesson runs.</summary>
    public bool IsLockShop() => GameManager.Instance.CurrentStage <= 1 && GetCurrentTutorial() is { IsWorks: true };

    /// <summary>Explains the storage, unless another tutorial runs.</summary>
    public void RunStorageTutorial(bool shortVersion)
    {
    }
}

/// <summary>Guides the player step by step.</summary>
public partial class TutorialGeneric
{
    /// <summary>The piece sources show themselves when the level stands.</summary>
    public virtual bool AllowAutoShowRespawnOnLevelLoad => false;

    public bool IsWorks { get; protected set; }

    public int GetStep() => 0;
}

public partial class TutorialStorage : TutorialGeneric;

public partial class TutorialJohn : TutorialGeneric;
