namespace TavinWendle;

/// <summary>Somebody who waits until the player has collected enough. Each state is kept first, then shown.</summary>
public class MapCollectObjectLogic : MapFsmObject2
{
    protected IMapCollectObjectGraphics Graphics => field ??= GetComponent<IMapCollectObjectGraphics>()!;

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        Graphics.UpdateGraphics(FsmObject.CurrentState, isLoading);
    }
}

/// <summary>Somebody who waits until a level is won. Each state is kept first, then shown.</summary>
public class MapWellObjectLogic : MapFsmObject2
{
    protected IWellObjectGraphics Graphics => field ??= GetComponent<IWellObjectGraphics>()!;

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        Graphics.UpdateGraphics(FsmObject.CurrentState, isLoading);
    }
}
