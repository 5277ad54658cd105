namespace TavinWendle;

/// <summary>A finger moves that came down on something touchable.</summary>
public sealed class CommonBehaviourTouchMovedEvent : GameEvent
{
    public Vector3 TouchPosition;
}

/// <summary>
/// The base of what can be touched in the world: the touch area beside it tells it of the pointer. While input is
/// locked it hears nothing, so a press may stay without its release.
/// </summary>
public abstract class CommonBehaviour : Component, ITouched
{
    public virtual void OnTouchBegan(Vector3 touchPosition) { }

    public virtual void OnTouchMoved(Vector3 touchPosition) { }

    public virtual void OnTouchEnded(Vector3 touchPosition) { }

    public virtual void OnTouchCanceled(Vector3 touchPosition) { }

    public void EmulateMouseDown(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            OnTouchBegan(touchPosition);
        }
    }

    public void EmulateMouseUp(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            OnTouchEnded(touchPosition);
        }
    }

    void ITouched.OnPressed(Vector3 at) => EmulateMouseDown(at);

    void ITouched.OnReleased(Vector3 at) => EmulateMouseUp(at);

    void ITouched.OnLost(Vector3 at) => OnTouchCanceled(at);

    void ITouched.OnDragged(Vector3 at)
    {
        if (InputController.Instance.InputEnabled)
        {
            EventDispatcher.Instance.Raise(new CommonBehaviourTouchMovedEvent { TouchPosition = at });
            OnTouchMoved(at);
        }
    }
}
