namespace TavinWendle;

/// <summary>Leads the story objects of the map from state to state.</summary>
public sealed class FsmController
{
    public static FsmController Instance => RunningGame.Single<FsmController>();

    public static void Destroy() => RunningGame.ForgetSingle<FsmController>();
}
