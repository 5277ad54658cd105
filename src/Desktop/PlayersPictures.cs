using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>The folder where the player keeps his pictures. The game puts its own into a folder of its name there.</summary>
internal static class PlayersPictures
{
    /// <summary>A picture of the same name is replaced. False if there is no such folder, or nothing can be written there.</summary>
    public static bool Keep(string folder, string name, byte[] png)
    {
        string pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        if (pictures.Length == 0)
        {
            return false;
        }
        try
        {
            string own = Directory.CreateDirectory(Path.Combine(pictures, folder)).FullName;
            File.WriteAllBytes(Path.Combine(own, Path.GetFileName(name)), png);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"the picture \"{name}\" can't be kept: {error.Message}");
            return false;
        }
    }
}
