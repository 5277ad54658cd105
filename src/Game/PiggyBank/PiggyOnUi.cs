namespace TavinWendle;

/// <summary>A piggy in the interface makes room: the one on the map and its button are enough.</summary>
public sealed class PiggyOnUi : MapPiggy
{
    protected override void OnStarted() => Host.Destroy();
}
