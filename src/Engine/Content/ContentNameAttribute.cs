namespace TavinWendle.Engine;

/// <summary>
/// How content calls a component or a property when that is not its own name. On a component a small letter makes it
/// an object with this component (<c>sprite</c>), a capital letter a short name (<c>Say</c>).
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Property, AllowMultiple = true, Inherited = false)]
public sealed class ContentNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The name counts only inside the element of this component.</summary>
    public Type? Inside { get; init; }
}

/// <summary>The property takes the words that stand between the element's tags.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class WordsAttribute : Attribute
{
    /// <summary>Lines mean something; else all blanks are one.</summary>
    public bool KeepLines { get; init; }

    /// <summary>
    /// Each line is a text for players: the build puts it into the language tables, and the property gets its key. The key
    /// is the file's name and that of the state around it. What stands before a colon names the speaker and stays.
    /// </summary>
    public bool AsKeys { get; init; }
}

/// <summary>The property's text is an icon id, or several; the build sees to it that their pictures exist.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class IconIdAttribute : Attribute;
