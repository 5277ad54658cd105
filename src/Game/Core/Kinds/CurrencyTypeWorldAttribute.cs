namespace TavinWendle;

/// <summary>The world that a resource belongs to; the main scene stands for all worlds.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CurrencyTypeWorldAttribute(Scenes world, bool isKeyResource = false) : Attribute
{
    public Scenes World { get; } = world;
    public bool IsKeyResource { get; } = isKeyResource;
}
