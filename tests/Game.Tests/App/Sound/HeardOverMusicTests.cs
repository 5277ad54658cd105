using TavinWendle.Tests.Board;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.App;

/// <summary>Plays the same moment twice, once without music and once with nothing else.</summary>
public class HeardOverMusicTests
{
    private const double Moment = 0.5;
    private const double Silence = -50;
    private const string Empty = "00 00 00 / 00 00 00 / 00 00 00";
    private const string Merge = "A1 A1 00 / 00 00 00 / 00 00 00";
    private const string Chain = "A1 A1 00 / 00 00 A2 / 00 00 A2";

    [Theory]
    [InlineData("figure_set", Empty)]
    [InlineData("moves_few", Empty)]
    [InlineData("match", Merge)]
    [InlineData("match_body_0", Merge)]
    [InlineData("amazing", Chain)]
    public void What_a_move_does_is_louder_than_the_tune(string clip, string cells) => Compare(
        clip, () => new DrawnBoard(new TestLevel { Cells = cells, First = "A1", Moves = 10 }), static board => board.Game, static board => board.Drop(DrawnBoard.Next, 2, 2));

    [Fact]
    public void The_hero_is_heard_as_he_walks() => CompareOnMap("move", static () =>
    {
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        hero.ChangePosition(LevelsController.Instance.GetLevelById(hero.CurrentPosition)!.NextInBranch!.Id, static () => { });
    });

    [Fact]
    public void A_ship_is_heard_as_it_sails() =>
        CompareOnMap("ship_sail", static () => Scene.Find<PortGraphics>()!.UpdateGraphics(FsmStatePort.ShipLeave, animated: true));

    private static void CompareOnMap(string clip, Action act) => Compare(clip, static () => new TestMap(), static map => map.Game, _ => act());

    private static void Compare<T>(string clip, Func<T> open, Func<T, HeadlessGame> gameOf, Action<T> act) where T : IDisposable
    {
        double start = 0;
        double sounds = Hear(isMusic: false, game => start = game.Until(() => AudioManager.Instance!.GetAudioSource(clip) is { Time: > 0 }));
        double tune = Hear(isMusic: true, game => game.Seconds(start));
        Assert.InRange(tune, Silence, sounds);

        double Hear(bool isMusic, Action<HeadlessGame> wait)
        {
            using T place = open();
            Config.UserManager.Instance.SetValue(UMFields.MUSIC, isMusic);
            Config.UserManager.Instance.SetValue(UMFields.SOUND, !isMusic);
            SmallSpeaker speaker = new();
            Mixer.Current.Output = speaker;
            act(place);
            wait(gameOf(place));
            gameOf(place).Seconds(Moment);
            return speaker.LoudestOfLast(Moment);
        }
    }
}
