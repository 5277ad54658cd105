namespace Config;

/// <summary>A path with the one kind of value that is ever stored there, and what a reader gets while there is none.</summary>
public readonly record struct Key<T> : IKey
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

    Type IKey.Kind => typeof(T);

    public override string ToString() => Path;
}

/// <summary>A key whose kind is known only while the game runs.</summary>
public interface IKey
{
    string Path { get; }
    Type Kind { get; }
}
