namespace Config;

/// <summary>A path with the one kind of value that is ever stored there, and what a reader gets while there is none.</summary>
public readonly record struct Key<T>
{
    public Key(string path) => Path = path;

    public Key(string path, T defaultValue)
    {
        Path = path;
        Default = defaultValue;
        HasDefault = true;
    }

    public string Path { get; }
    public T? Default { get; }
    public bool HasDefault { get; }

    public override string ToString() => Path;
}
