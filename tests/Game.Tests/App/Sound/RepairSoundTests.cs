using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.App;

public class RepairSoundTests
{
    private static readonly string[] s_clips =
        ["repair_process", "repair_saw", "repair_brush", "spin", "spin_waves", "repair_congrats", "repair_cheer", "repair_bells"];

    /// <summary>Hours lie between them, and often the end of the game.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_repairs_in_a_row_never_sound_alike(bool isChestBehind)
    {
        TestInstallation? disk = null;
        List<(string Work, string Flash)> heard = [];
        for (int repair = 0; repair < 4; repair++)
        {
            using TestMap map = new(disk);
            heard.Add((Listen(GameSoundManager.PlayBuildObjectEffect), Listen(GameSoundManager.PlayCongratulateEffect)));
            if (isChestBehind)
            {
                Assert.NotEqual(heard[^1].Flash, Listen(GameSoundManager.PlayCongratulateEffect));
            }
            Config.UserManager.ForceSave();
            disk = map.Disk();
        }
        Assert.All(heard.Zip(heard.Skip(1)), static pair => Assert.True(pair.First.Work != pair.Second.Work && pair.First.Flash != pair.Second.Flash));
    }

    private static string Listen(Action play)
    {
        play();
        string clip = s_clips.Single(AudioManager.Instance!.ClipIsPaying);
        AudioManager.Instance!.StopClip(clip);
        return clip;
    }
}
