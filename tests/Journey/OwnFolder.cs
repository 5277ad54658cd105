namespace TavinWendle.Journey;

/// <summary>A folder that no other journey uses while this one runs.</summary>
public sealed class OwnFolder : IDisposable
{
    private const string Mark = "in-use";

    private readonly FileStream m_mark;

    private OwnFolder(string path)
    {
        Directory.CreateDirectory(path);
        m_mark = new FileStream(System.IO.Path.Combine(path, Mark), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        Path = path;
    }

    public string Path { get; }

    /// <summary>The folder itself, or the first free one of those numbered after it. It is free again when the program ends, however it does.</summary>
    public static OwnFolder Take(string path)
    {
        for (int number = 1; ; number++)
        {
            try
            {
                return new OwnFolder(number == 1 ? path : $"{path}-{number}");
            }
            catch (IOException) when (number < 100)
            {
            }
        }
    }

    public void Dispose() => m_mark.Dispose();
}
