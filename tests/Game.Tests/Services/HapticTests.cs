namespace TavinWendle.Tests;

public sealed class HapticTests
{
    [Fact]
    public void A_great_moment_is_felt_more()
    {
        using HeadlessGame game = new();
        (Action Moment, HapticPulse Pulse)[] cases =
        [
            (static () => HapticEngineManager.BoostUsed(PieceType.Crystal), HapticPulse.MediumImpact),
            (static () => HapticEngineManager.BoostUsed(PieceType.Saw), HapticPulse.Success),
            (static () => HapticEngineManager.SuperMatch(4), HapticPulse.MediumImpact),
            (static () => HapticEngineManager.SuperMatch(5), HapticPulse.HeavyImpact),
            (HapticEngineManager.UsualMatch, HapticPulse.LightImpact),
        ];
        Assert.All(cases, static one =>
        {
            one.Moment();
            Assert.Equal(one.Pulse, RunningGame.Single<HapticDevice>().Last);
        });
    }
}
