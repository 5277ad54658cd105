namespace TavinWendle;

/// <summary>Brings data from wherever they are kept. The callback gets them, or an error text.</summary>
public interface IDataMapper<T>
{
    void LoadData(Action<T?, string?>? callback);
}

/// <summary>Takes its data from a mapper.</summary>
public interface IDataLoader<T>
{
    void LoadData(IDataMapper<T> mapper);
}

/// <summary>Reads JSON that came with the program, or that is given.</summary>
public sealed class ResourceConfigDataMapper<T> : IDataMapper<T>
{
    private readonly string? m_dataPath;
    private readonly string? m_dataToParse;
    private readonly bool m_isUseEncripting;

    public ResourceConfigDataMapper(string dataPath, bool isUseEncripting)
    {
        m_dataPath = dataPath;
        m_isUseEncripting = isUseEncripting;
    }

    public ResourceConfigDataMapper(string dataToParse) => m_dataToParse = dataToParse;

    public void LoadData(Action<T?, string?>? callback)
    {
        string? text = m_dataToParse ?? ShippedFiles.ReadText(m_dataPath!);
        if (text is null)
        {
            callback?.Invoke(default, "resource not founded: " + m_dataPath);
            return;
        }
        callback?.Invoke(Json.Read<T>(m_isUseEncripting ? CipherUtility.Decrypt(text) : text), null);
    }
}
