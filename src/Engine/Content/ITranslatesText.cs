namespace TavinWendle.Engine;

/// <summary>
/// The component that replaces a text of the form <c>$key</c> on its object by its translation. Content adds it where such
/// a text is written.
/// </summary>
public interface ITranslatesText;
