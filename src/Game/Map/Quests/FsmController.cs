namespace TavinWendle;

/// <summary>Leads the story objects of the map from state to state.</summary>
public sealed class FsmController
{
    public static FsmController Instance => RunningGame.Single<FsmController>();

    /// <summary>Sets the state of an object, whatever its transitions say.</summary>
    public void SetStateForObject(FsmObject thing, FsmState state)
    {
    }

    public static void Destroy() => RunningGame.ForgetSingle<FsmController>();
}
