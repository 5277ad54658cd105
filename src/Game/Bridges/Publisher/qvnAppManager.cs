/*
 * Declares calls for launching, checking and installing other apps, each of which throws
 * NotImplementedException whatever it is given. Nothing is looked up or started, and no state or
 * order links the calls. A caller on this platform has to avoid them or catch the exception.
 */
namespace QVNSDK;

/// <summary>Starts other programs of the publisher. Only other platforms have them: here each of these fails at once.</summary>
public static class qvnAppManager
{
    public static bool launchApp(string bundleIdentifier) => throw new NotImplementedException();

    public static bool launchAppWithParams(string bundleIdentifier, string parameterString) => throw new NotImplementedException();

    /// <summary>
    /// A missing app isn't answered with false but with the exception, so this can't serve as a
    /// test before a launch.
    /// </summary>
    public static bool isAppInstalled(string bundleIdentifier) => throw new NotImplementedException();

    public static void launchStoreWithApp(string appID) => throw new NotImplementedException();

    public static bool isQuorvaneGamesAppInstalled() => throw new NotImplementedException();

    public static void launchStoreWithQuorvaneGamesApp() => throw new NotImplementedException();

    public static bool launchOrInstallQuorvaneGamesApp() => throw new NotImplementedException();

    public static bool launchQuorvaneGamesAppStrategyGuideWithWrappingID(string wrappingID) => throw new NotImplementedException();

    public static bool launchQuorvaneGamesAppStrategyGuideWithWrappingIDChapterIndexPageIndex(string wrappingID, uint chapterIndex, uint pageIndex) =>
        throw new NotImplementedException();

    public static bool openReferralURL(string url) => throw new NotImplementedException();

    public static void cancelCurrentReferral() => throw new NotImplementedException();

    /// <summary>
    /// Leaving out the id makes no difference: both overloads throw.
    /// </summary>
    public static bool launchQuorvaneGamesAppWithForum() => throw new NotImplementedException();

    public static bool launchQuorvaneGamesAppWithForum(string id) => throw new NotImplementedException();
}
