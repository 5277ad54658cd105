namespace TavinWendle.Engine;

/// <summary>What a property means to whoever writes content. Only properties with it can be set there, and are copied.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class DocAttribute(string text) : Attribute
{
    public string Text { get; } = text;
}

/// <summary>Without a value of its own in content, the reference is looked for; if nothing fits, the build fails.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RequiredAttribute : Attribute;
