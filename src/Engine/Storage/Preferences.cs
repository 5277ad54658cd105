using System.Globalization;
using System.Text;

namespace TavinWendle.Engine;

/// <summary>Texts by key that outlive the program. Without a folder they live in memory only.</summary>
public static class Preferences
{
    private static PreferenceStore Store => RunningGame.Single<PreferenceStore>();

    /// <summary>Keeps everything in this folder from now on.</summary>
    public static void Use(string folder) => RunningGame.SetSingle(new PreferenceStore(folder));

    /// <summary>There is a folder for them.</summary>
    public static bool AreKept => Store.HasFolder;

    /// <summary>A value has reached the disk.</summary>
    public static event Action Written
    {
        add => Store.Written += value;
        remove => Store.Written -= value;
    }

    public static bool Has(string key) => Store.Read(key) is not null;

    public static string GetText(string key, string otherwise = "") => Store.Read(key) ?? otherwise;

    public static int GetInt(string key, int otherwise = 0) =>
        int.TryParse(Store.Read(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public static bool GetBool(string key, bool otherwise = false) => GetInt(key, otherwise ? 1 : 0) != 0;

    /// <summary>There is something on the disk under this key that can't be read. The next value puts it aside.</summary>
    public static bool IsUnreadable(string key) => !Has(key) && Store.IsUnreadable(key);

    /// <summary>The disk has this very value, so there is nothing to write.</summary>
    public static bool IsSaved(string key, string value) => Store.IsSaved(key, value);

    /// <summary>False if it could not be written; the value then holds for this run only.</summary>
    /// <param name="isUrgent">On the disk when this returns, even if the power fails the next moment.</param>
    public static bool SetText(string key, string value, bool isUrgent = true) => Store.Write(key, value, isUrgent);

    /// <summary>Gives a value another key, in the place of what was there. Needs no room on the disk.</summary>
    public static void Rename(string key, string to) => Store.Rename(key, to);

    public static bool SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static bool SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);

    public static void Delete(string key) => Store.Delete(key);

    public static void DeleteAll() => Store.DeleteAll();
}

/// <summary>One file a key. A power cut leaves the old value or the new one, never half of it.</summary>
public sealed class PreferenceStore
{
    private const string Ending = ".pref";
    private const string Unfinished = ".new";
    private const string Unreadable = ".unreadable";
    private const int LongestName = 120;

    private readonly Dictionary<string, string?> m_known = [];
    private readonly HashSet<string> m_unsaved = [];
    private readonly HashSet<string> m_unread = [];
    private readonly string? m_folder;

    public PreferenceStore()
    {
    }

    public PreferenceStore(string folder)
    {
        m_folder = folder;
        try
        {
            MakeFolder(folder);
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            Log.Warning($"preferences are kept for this run only: {error.Message}");
            m_folder = null;
        }
    }

    public event Action? Written;

    public bool HasFolder => m_folder is not null;

    public bool IsUnreadable(string key) => m_unread.Contains(key);

    public string? Read(string key)
    {
        if (m_known.TryGetValue(key, out string? value))
        {
            return value;
        }
        try
        {
            value = m_folder is not null && Path.Exists(FileOf(key)) ? Files.ReadWhole(FileOf(key), waits: m_unread.Count == 0) : null;
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            Log.Warning($"the preference \"{key}\" can't be read: {error.Message}");
            m_unread.Add(key);
        }
        m_known[key] = value;
        return value;
    }

    public bool IsSaved(string key, string value) =>
        m_folder is not null && m_known.TryGetValue(key, out string? known) && known == value && !m_unsaved.Contains(key) && File.Exists(FileOf(key));

    public bool Write(string key, string value, bool isUrgent = true)
    {
        bool isOld = m_folder is null || IsSaved(key, value);
        m_known[key] = value;
        if (isOld)
        {
            return m_folder is not null;
        }
        string file = FileOf(key);
        try
        {
            // Somebody may have deleted it while the game runs.
            MakeFolder(m_folder!);
            using (FileStream stream = new(file + Unfinished, FileMode.Create, FileAccess.Write))
            {
                stream.Write(Encoding.UTF8.GetBytes(value));
                stream.Flush(flushToDisk: isUrgent);
            }
            if (m_unread.Contains(key))
            {
                PutAside(file);
            }
            // Whoever keeps the file for good must not hold up the game each time.
            Files.Replace(file, by: file + Unfinished, waits: !m_unsaved.Contains(key));
            m_unread.Remove(key);
            m_unsaved.Remove(key);
            Written?.Invoke();
            return true;
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            Log.Warning($"the preference \"{key}\" can't be saved: {error.Message}");
            m_unsaved.Add(key);

            // A full disk gets its room back.
            DeleteFile(file + Unfinished);
            return false;
        }
    }

    public void Rename(string key, string to)
    {
        m_known[to] = Read(key);
        m_known[key] = null;
        if (m_folder is null || !File.Exists(FileOf(key)))
        {
            return;
        }
        try
        {
            Files.Replace(FileOf(to), by: FileOf(key));
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            Log.Warning($"the preference \"{key}\" can't be renamed: {error.Message}");
        }
    }

    public void Delete(string key)
    {
        m_known[key] = null;
        if (m_folder is not null)
        {
            DeleteFile(FileOf(key));
            Written?.Invoke();
        }
    }

    public void DeleteAll()
    {
        m_known.Clear();
        if (!Directory.Exists(m_folder))
        {
            return;
        }
        foreach (string file in Directory.GetFiles(m_folder, $"*{Ending}"))
        {
            DeleteFile(file);
        }
    }

    private static void MakeFolder(string folder)
    {
        if (!Directory.Exists(folder) && !OperatingSystem.IsWindows())
        {
            // Some of them hold a token, so nobody but their owner may look in.
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        Directory.CreateDirectory(folder);
    }

    /// <summary>Whoever mends the disk or its rights finds the old value again.</summary>
    private static void PutAside(string file)
    {
        if (Directory.Exists(file))
        {
            Directory.Move(file, file + Unreadable);
        }
        else if (File.Exists(file))
        {
            File.Move(file, file + Unreadable, overwrite: true);
        }
    }

    private static void DeleteFile(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            Log.Warning($"\"{Path.GetFileName(file)}\" can't be deleted: {error.Message}");
        }
    }

    private static bool IsDiskTrouble(Exception error) => error is IOException or UnauthorizedAccessException or NotSupportedException;

    // Keys have slashes and capitals; some disks know neither apart, so capitals are marked too.
    private string FileOf(string key)
    {
        StringBuilder name = new();
        foreach (byte sign in Encoding.UTF8.GetBytes(key))
        {
            bool isPlain = sign is >= (byte)'a' and <= (byte)'z' or >= (byte)'0' and <= (byte)'9' or (byte)'_' or (byte)'-';
            name.Append(isPlain ? (char)sign : char.IsAsciiLetterUpper((char)sign) ? $"^{(char)(sign + 32)}" : $"%{sign:x2}");
        }
        if (name.Length > LongestName)
        {
            string sum = Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(Encoding.UTF8.GetBytes(key)));
            name.Length = LongestName - sum.Length;
            name.Append(sum);
        }
        return Path.Combine(m_folder!, name + Ending);
    }
}
