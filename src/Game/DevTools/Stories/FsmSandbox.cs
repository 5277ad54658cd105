namespace TavinWendle;

/// <summary>Lets a developer take all stories of the map one step further, wherever they are due.</summary>
public sealed class FsmSandbox : Component
{
    public void OnStepClick() => EventDispatcher.Instance.Raise(new FsmTransitionStepEvent());
}

/// <summary>Hangs on an object that is tried out, so that tools find it. It does nothing else.</summary>
public sealed class TestObj1 : Component;

/// <summary>Marks an object whose states a tool writes beside it. In the game it does nothing.</summary>
public sealed class FsmStateRender : Component;
