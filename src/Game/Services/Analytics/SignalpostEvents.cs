/*
 * Reports named moments of play to the publisher's SDK as custom placements. The named methods
 * pass fixed strings through Send, which alone touches the SDK, and nothing is stored here.
 * SendLevelSuccess does more: after the win itself it sends a second placement that sorts the
 * player by the current map and the completed stages.
 */
using QVNSDK;

namespace TavinWendle;

/// <summary>Tells the publisher of moments in the game.</summary>
public static class SignalpostEvents
{
    private const string EndOfBeginning = "16";
    private const string EndOfRegularPlay = "34";

    public static void Send(string placementName) => qvnGameReporting.logCustomPlacement(placementName);

    public static void SendGameLaunched() => Send("game_launched");

    public static void SendGameResumed() => Send("game_resumed");

    public static void SendLoadGame() => Send("load_game");

    public static void SendLoadLevel() => Send("load_level");

    public static void SendLevelStart() => Send("level_start");

    /// <summary>Also tells how far the player has come.</summary>
    public static void SendLevelSuccess(int level)
    {
        Send("level_success");
        LevelsControllerEngine levels = LevelsController.Instance;
        // The && binds tighter than the ||, so a current map other than MapEngland means senior at
        // once, whatever the stages say. On MapEngland, 34 and 16 both completed give senior, 16
        // alone gives regular, and neither gives new. 34 without 16 also ends as new.
        if (ScenesManager.Instance.GetCurrentMapScene() != Scenes.MapEngland || levels.IsStageCompleted(EndOfRegularPlay, 1) && levels.IsStageCompleted(EndOfBeginning, 1))
        {
            SendLevelWinSeniorPlayer();
        }
        else if (levels.IsStageCompleted(EndOfBeginning, 1))
        {
            SendLevelWinRegularPlayer();
        }
        else
        {
            SendLevelWinNewPlayer();
        }
    }

    public static void SendLevelWinNewPlayer() => Send("level_win_new_player");

    public static void SendLevelWinRegularPlayer() => Send("level_win_regular_player");

    public static void SendLevelWinSeniorPlayer() => Send("level_win_senior_player");

    public static void SendLevelQuit() => Send("level_quit");

    public static void SendMapLevelSuccess() => Send("map_level_success");

    public static void SendMailOpen() => Send("mail_open");

    public static void SendMailClose() => Send("mail_close");

    public static void SendOptionsEnter() => Send("options_enter");

    public static void SendShopEnter() => Send("shop_enter");

    public static void SendShopClose() => Send("shop_close");

    public static void SendChapterStart() => Send("chapter_start");

    public static void SendChapterSuccess() => Send("chapter_success");
}
