namespace TavinWendle;

/// <summary>Whole texts kept among the preferences, as if they were files.</summary>
public sealed class PlayerPrefsFileSystem
{
    public static PlayerPrefsFileSystem Instance => RunningGame.Single<PlayerPrefsFileSystem>();

    public bool IsFileExists(string fullPath) => Preferences.Has(fullPath);

    public string? LoadFromFile(string fullPath) => IsFileExists(fullPath) ? Preferences.GetText(fullPath) : null;

    public bool SaveToFile(string fullPath, string content) => Preferences.SetText(fullPath, content);

    public bool RemoveFile(string fullPath)
    {
        if (!IsFileExists(fullPath))
        {
            return false;
        }
        Preferences.Delete(fullPath);
        return true;
    }

    /// <summary>Deletes every preference, not only the texts kept here.</summary>
    public void DeleteAll() => Preferences.DeleteAll();

    public string IdentXml(string xml) => Config.XmlPrinter.Ident(xml);
}
