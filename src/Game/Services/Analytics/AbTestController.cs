namespace TavinWendle;

/// <summary>Puts each player into one group of the present test.</summary>
public sealed class AbTestController
{
    public static AbTestController Instance => RunningGame.Single<AbTestController>();

    public void Update()
    {
    }
}
