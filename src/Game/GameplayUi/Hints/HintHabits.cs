using Config;

namespace TavinWendle;

/// <summary>What the player has done often, or has just been told by a lesson, needs no standing hint any more.</summary>
internal static class HintHabits
{
    /// <summary>What has merged floats, and the player says where it lands.</summary>
    public const string Floating = "Floating";

    private const int Often = 3;

    public static bool IsKnown(string hint) => UserManager.Instance.GetValue(UMFields.HINT_PRACTICE(hint)) >= Often;

    /// <summary>At least once.</summary>
    public static bool IsPractised(string hint) => UserManager.Instance.GetValue(UMFields.HINT_PRACTICE(hint)) > 0;

    public static void Practise(string hint)
    {
        if (!IsKnown(hint))
        {
            UserManager.Instance.SetValue(UMFields.HINT_PRACTICE(hint), UserManager.Instance.GetValue(UMFields.HINT_PRACTICE(hint)) + 1);
        }
    }

    public static void Learn(string hint) => UserManager.Instance.SetValue(UMFields.HINT_PRACTICE(hint), Often);

    public static void Forget(string hint) => UserManager.Instance.SetValue(UMFields.HINT_PRACTICE(hint), 0);
}
