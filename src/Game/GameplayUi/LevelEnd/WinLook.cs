namespace TavinWendle;

/// <summary>How a win is celebrated: as much as it is worth, and never twice alike in a row.</summary>
public static class WinLook
{
    private const int EasyWinsFromRainToRain = 4;

    /// <summary>Coins rain after a win that took something, and now and then after an easy one. Who won for the second time wants to go on.</summary>
    public static bool HasRain =>
        GameManager.Instance is { IsReplay: false } course
        && ((LevelComplexity)course.GameBoard.Level.LevelConfig.Complexity > LevelComplexity.Easy || Turn % EasyWinsFromRainToRain == EasyWinsFromRainToRain - 1);

    /// <summary>The very first win begins each list, and the next level has the next one.</summary>
    private static int Turn => Math.Max(0, (GameManager.Instance.CurrentLevel?.LevelNumber + GameManager.Instance.CurrentStage ?? 0) - 2);

    /// <summary>One of these, in turn.</summary>
    public static T Choose<T>(IReadOnlyList<T> looks) => looks[Turn % looks.Count];

    /// <summary>Shows one of these, in turn, and hides the others.</summary>
    public static void ShowOne(IReadOnlyList<SceneObject> looks)
    {
        SceneObject chosen = Choose(looks);
        foreach (SceneObject look in looks)
        {
            look.Active = look == chosen;
        }
    }

    /// <summary>The key of what the shield says: the more stars, the more praise.</summary>
    public static string FindWords() => GameManager.Instance is { CurrentLevel.IsSide: true } ? "win.scene.shield.text.side" : WinStars.Earned switch
    {
        WinStars.Most => GameManager.Instance.IsGreatWin ? "gameboard.cheer.amazing" : "gameboard.cheer.perfect",
        2 => "gameboard.wellDone",
        _ => "win.scene.shield.text.main",
    };
}
