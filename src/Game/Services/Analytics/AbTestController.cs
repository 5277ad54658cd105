using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>
/// Puts each player into one group of the test that the balance document names, by the last digit of his id: wherever he
/// plays, it is the same group.
/// </summary>
public static class AbTestController
{
    public const string GROUPS = "ABCDEFGHIJKLMNOP";

    private const int Digits = 16;

    public static string? GetActiveTest() => Read(UMFields.ABTestName);

    /// <summary>The letter of the player's group; nothing without a test.</summary>
    public static string? GetTestGroup() => Read(UMFields.ABTestGroup);

    /// <summary>-1 without a group.</summary>
    public static int GetTestGroupAsInt() => GetTestGroup() is { Length: 1 } group ? GROUPS.IndexOf(group[0], StringComparison.Ordinal) : -1;

    /// <summary>A test that is over is forgotten, a new one begins. Who is in a test stays in his group.</summary>
    public static void Update()
    {
        string? stored = GetActiveTest();
        AbTestDef? wanted = GameData.Instanse.AbTest;
        if (stored == wanted?.TestName)
        {
            return;
        }
        if (stored is not null)
        {
            UserManager.Instance.Remove(UMFields.ABTest);
            UnregisterTest(stored);
        }
        if (wanted is null)
        {
            return;
        }
        if (GenerateTestGroup(wanted.GroupsCount) is not { } group)
        {
            return;
        }
        UserManager.Instance.SetValue(UMFields.ABTestName, wanted.TestName);
        UserManager.Instance.SetValue(UMFields.ABTestGroup, group);
        RegisterTest(wanted.TestName);
    }

    public static void RegisterTest(string testName) => AnalyticsEvents.SendAbTestEvent(GetTestGroup(), testName, true);

    public static void UnregisterTest(string testName) => AnalyticsEvents.SendAbTestEvent(GetTestGroup(), testName, false);

    /// <summary>The sixteen digits are cut into equal runs. Those that are left over draw lots.</summary>
    public static string? GenerateTestGroup(int groupsCount)
    {
        if (groupsCount is < 1 or > Digits)
        {
            Log.Error(groupsCount < 1 ? "AbTestController: GenerateTestGroup: groupsCount <= 0" : $"a test has 1 to {Digits} groups, not {groupsCount}");
            return null;
        }
        if (RaveController.Instance is not { } account)
        {
            return null;
        }
        string? id = account.CurrentRaveId;
        if (string.IsNullOrEmpty(id))
        {
            return null;
        }
        if (!int.TryParse(id[^1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out int digit))
        {
            return null;
        }
        int run = Digits / groupsCount;
        return digit < run * groupsCount ? GROUPS[digit / run].ToString() : RandomUtils.RandomString(1, GROUPS[..groupsCount]);
    }

    private static string? Read(Key<string> key) => UserManager.Instance.GetValue(key, "") is { Length: > 0 } text ? text : null;
}
