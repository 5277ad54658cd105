using System.Text.Json;

namespace TavinWendle;

/// <summary>Brings data from wherever they are kept. The callback gets them, or an error text.</summary>
public interface IDataMapper<T>
{
    void LoadData(Action<T?, string?>? callback);

    /// <summary>Writes the data back, where that is possible.</summary>
    void UploadData(T data, Action<string?>? callback);
}

/// <summary>Takes its data from a mapper.</summary>
public interface IDataLoader<T>
{
    void LoadData(IDataMapper<T> mapper);
}

/// <summary>Reads JSON that came with the program, or that is given.</summary>
public sealed class ResourceConfigDataMapper<T> : IDataMapper<T>
{
    private static readonly JsonSerializerOptions s_indented = new(Json.Options) { WriteIndented = true };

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
        if (m_dataToParse is null)
        {
            LoadDataFromAssets(callback);
        }
        else
        {
            LoadDataFromString(callback);
        }
    }

    public void LoadDataFromString(Action<T?, string?>? callback) => callback?.Invoke(Json.Read<T>(m_dataToParse!), null);

    public void LoadDataFromAssets(Action<T?, string?>? callback)
    {
        if (ResourceText.Read(m_dataPath!, m_isUseEncripting) is { } text)
        {
            callback?.Invoke(Json.Read<T>(text), null);
        }
        else
        {
            callback?.Invoke(default, "resource not founded: " + m_dataPath);
        }
    }

    public static string SerializeDataToString(T data) => JsonSerializer.Serialize(data, s_indented);

    /// <summary>For authors: puts the table into the data folder, from where it can be taken over.</summary>
    public void UploadData(T data, Action<string?>? callback) => Files.WriteText($"Resources/{m_dataPath}.txt", SerializeDataToString(data));
}

/// <summary>Reads one list out of several files; those that are missing are skipped.</summary>
public sealed class MultiResourceConfigDataMapper<T>(IReadOnlyList<string> dataPathes, bool isUseEncripting) : IDataMapper<List<T>>
{
    public void LoadData(Action<List<T>?, string?>? callback) => callback?.Invoke(
        [.. dataPathes.Select(path => ResourceText.Read(path, isUseEncripting)).OfType<string>().SelectMany(static text => Json.Read<List<T>>(text) ?? [])],
        null);

    public void UploadData(List<T> data, Action<string?>? callback) => throw new NotImplementedException();
}

internal static class ResourceText
{
    public static string? Read(string path, bool isScrambled) =>
        ShippedFiles.ReadText(path) is { } text ? isScrambled ? CipherUtility.Decrypt(text) : text : null;
}
