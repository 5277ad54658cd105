namespace TavinWendle;

/// <summary>The story with which a land begins. Each state is kept first, then shown.</summary>
public class BaseIntroLogic : MapFsmObject2
{
    protected BaseIntroGraphics Graphics => field ??= GetComponent<BaseIntroGraphics>()!;

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        Graphics.UpdateGraphics(FsmObject.CurrentState, isLoading);
    }
}

/// <summary>The scenes with which a land begins.</summary>
public abstract class BaseIntroGraphics : ObjectGraphics
{
    public virtual void UpdateGraphics(FsmState state, bool isLoading)
    {
    }
}
