/*
 * Handles the buttons of the cheat screen that touch content packs, progress, notifications and
 * the way out. The pack methods work on PackCache and then drop what VariantLoader holds for the
 * first land. Leaving runs through OnBackClick, which compares the typed level with the last
 * unlocked one and calls Exit directly or after a question. Reset and the question act only in the
 * callbacks of their dialogs, after the method itself has returned.
 */
using System.Globalization;

namespace TavinWendle;

// What the buttons at the edge of the screen do.
public sealed partial class CheatSheetController
{
    private const string AboutNotifications = """
        <size=60%><align="left">Test mode enabled. One day will be equal to 15s for all scheduled DAYS (1, 3, 5, 15) notifications.

        Warnings:
        1. Lives notification time will be set to 7 seconds (no matter how much lives we are waiting for). Also, lives will not be actually restored, it's just a test of the notification.
        2. Test mode will be automatically reseted on the next app restart.
        3. Notifications are disabled for a night time (from 22:00 all notifications will be moved to 10:00).</align></size>
        """;

    /// <summary>Every content pack counts as changed until the game ends.</summary>
    public void ResetHashForBundles()
    {
        const int Range = 1_000_000;
        // Without settings the loop runs over an empty list.
        foreach (TKBundleSettings pack in TKBundlesVersionsSettings.Instance?.BundlesSettings ?? [])
        {
            // The number becomes 32 hexadecimal digits with leading zeros: 255 ends in ff, and -1
            // ends in ffffffff because a negative int is written in two's complement.
            string version = RandomUtils.IntRangeRandom(-Range, Range).ToString("x32", CultureInfo.InvariantCulture);
            // The old version is needed here, so the pack may take its new one only afterwards.
            PackCache.Current.Reissue(pack.BundleVersion, version);
            pack.BundleVersion = version;
        }
        VariantLoader.Instance?.RemoveBundles(Scenes.MapEngland);
    }

    public void CleanCache()
    {
        PackCache.Current.Clear();
        VariantLoader.Instance?.RemoveBundles(Scenes.MapEngland);
    }

    /// <summary>Begins the game anew. The first land must be there, or there would be nothing to begin with.</summary>
    public void OnBtnResetClick()
    {
        DialogMessageBox.CreateAndShow()
            .AddTitle(Translate("resetProgress.dialog.title"))
            .SetMessage(Translate("resetProgress.dialog.message"))
            .AddButton(new DialogButtonDef(), static () => BundleLoader.Instance.Load(Scenes.MapEngland, static result =>
            {
                // Progress is wiped only after a good load. On failure it stays as it is, and the
                // error goes to the log.
                if (result.IsOk)
                {
                    UserManagerInitializer.ResetAll();
                    return;
                }
                BundleLoadErrorParser.PrintErrorToLog(result);
                Log.Error("CheatSheet: LoadBundles for England: FAILED!");
            }, isSilent: false), false);
    }

    public void OnBtnLocalNotificationTestmodeClick()
    {
        LocalNotificationsController.Init(debug: true);
        StandardDialogsFactory.ShowWithTitleMessageAndOk("Info", AboutNotifications);
    }

    /// <summary>A level that was typed but not applied is not forgotten without a word.</summary>
    public void OnBackClick()
    {
        if (LevelsController.Instance.GetLastUnlockedLevelId() == CheatSheetLevelsController.TextToLevel(CheatSheetLevelsController.GetInput().Value))
        {
            Exit();
            return;
        }
        DialogMessageBox.CreateAndShow()
            .AddTitle("Confirmation")
            .SetMessage("You are change level, but not apply the changes. Do you want to change level before exit?")
            .AddButton(new DialogButtonDef { Text = "YES" }, () =>
            {
                // YES leaves only if the change was applied, NO leaves without it, and CANCEL has
                // no callback, so the screen stays.
                if (CheatSheetLevelsController.ApplyLevelChange())
                {
                    Exit();
                }
            })
            .AddButton(new DialogButtonDef { Text = "NO" }, Exit)
            .AddButton(new DialogButtonDef { Text = "CANCEL" });
    }

    public void Exit()
    {
        // The position is stored before the scene is loaded, so the stored avatar matches the last
        // unlocked level by then.
        PlayerAvatar.SetPositionInConfig(LevelsController.Instance.GetLastUnlockedLevelId());
        ScenesManager.Instance.LoadScene(Scenes.Main);
    }
}
