namespace TavinWendle;

/// <summary>A coin that jumps up and away when it starts, and falls.</summary>
[Needs(typeof(FallingBody))]
public sealed class RigidBodyCoin : Component
{
    private const int MostSideways = 10000;
    private const int LeastUp = 25000;
    private const int MostUp = 35000;

    protected override void OnStarted() => GetComponent<FallingBody>()!.Push(
        new Vector2(RandomUtils.IntRangeRandom(-MostSideways, MostSideways), RandomUtils.IntRangeRandom(LeastUp, MostUp)));
}
