namespace TavinWendle;

/// <summary>
/// The accounts of all who have logged in on this machine, by their names. So nobody opens the account of somebody else, and each
/// finds his own again.
/// </summary>
internal static class AccountsHere
{
    private const string Key = "SocialAccount/Players";

    /// <summary>Whoever came first is at home here; the others are his guests.</summary>
    public static (string Id, string Name) First => All[0];

    /// <summary>Older games let two players have one name, which led only to the first of them. The other one has a number behind it.</summary>
    private static List<(string Id, string Name)> All
    {
        get
        {
            List<(string Id, string Name)> all = [];
            foreach (string[] parts in Preferences.GetText(Key).Split('\n').Select(static line => line.Split(' ', 2)).Where(static parts => parts.Length == 2))
            {
                all.Add((parts[0], FreeName(all, parts[0], parts[1])));
            }
            return all;
        }
        set => Preferences.SetText(Key, string.Join('\n', value.Select(static one => $"{one.Id} {one.Name.ReplaceLineEndings(" ")}")));
    }

    /// <summary>Nothing if nobody of this name has been here.</summary>
    public static string? Find(string name) => Find(All, name);

    /// <summary>From now on this free name leads to him.</summary>
    public static void Keep(string id, string name)
    {
        List<(string Id, string Name)> all = All;
        int known = all.FindIndex(one => one.Id == id);
        if (known < 0)
        {
            all.Add((id, name));
        }
        else
        {
            all[known] = (id, name);
        }
        All = all;
    }

    /// <summary>This name, with a number if it leads to somebody else here.</summary>
    public static string FreeName(string id, string name) => FreeName(All, id, name);

    /// <summary>Gives a player another account. His place here stays his.</summary>
    public static void Replace(string id, string by) => All = [.. All.Select(one => one.Id == id ? (by, one.Name) : one)];

    private static string? Find(List<(string Id, string Name)> all, string name) => all.Find(one => one.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).Id;

    private static string FreeName(List<(string Id, string Name)> all, string id, string name)
    {
        string free = name;
        for (int number = 2; Find(all, free) is { } owner && owner != id; number++)
        {
            free = $"{name} {number}";
        }
        return free;
    }
}
