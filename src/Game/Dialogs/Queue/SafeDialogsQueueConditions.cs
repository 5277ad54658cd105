/*
 * Tests that SafeDialogsQueue asks in IsQuiet before it lets a waiting item act; a single false
 * sets its count of good checks back to zero. The rebuild and camera tests are asked only on maps.
 */
namespace TavinWendle;

/// <summary>One thing that makes a moment quiet.</summary>
public interface ISafeDialogsQueueCondition
{
    bool Check();
}

public sealed class SafeDialogsQueueConditionInputEnabled : ISafeDialogsQueueCondition
{
    public bool Check() => InputController.Instance.InputEnabled;
}

public sealed class SafeDialogsQueueConditionNoDialogsDisplayed : ISafeDialogsQueueCondition
{
    public bool Check() => DialogsController.Instance.GetCountDialogs() == 0;
}

/// <summary>Follows the loading screen.</summary>
public sealed class SafeDialogsQueueConditionNoSceneLoadingInProgress : ISafeDialogsQueueCondition
{
    /// <summary>
    /// Kept up to date by events, as only the state Showed counts as loading; false until the first
    /// event comes.
    /// </summary>
    private bool m_isLoadingInProgress;

    public SafeDialogsQueueConditionNoSceneLoadingInProgress() => EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(
        ended => m_isLoadingInProgress = ended.State == SceneTransitionState.Showed);

    public bool Check() => !m_isLoadingInProgress;
}

public sealed class SafeDialogsQueueConditionNoDialogRebuildDisplayed : ISafeDialogsQueueCondition
{
    public bool Check() => !DialogRebuild.IsAnyDialogRebuildDisplayed;
}

public sealed class SafeDialogsQueueConditionCameraIsNotMovedAtTheLastFrame : ISafeDialogsQueueCondition
{
    /// <summary>
    /// A scene without a TouchCameraControl passes, since null doesn't match the pattern.
    /// </summary>
    public bool Check() => Scene.Find<TouchCameraControl>() is not { IsCameraChangedInTheLastFrame: true };
}
