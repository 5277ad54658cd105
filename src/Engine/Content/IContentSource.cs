using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>A place that holds content by name: a folder of loose files or a pack.</summary>
public interface IContentSource
{
    /// <summary>The names of all templates, scenes, animators and other described things.</summary>
    IEnumerable<string> Names { get; }

    /// <summary>The element that describes the thing of this name, whatever its case; null if this source has none.</summary>
    XElement? Find(string name);

    /// <summary>The ids of all pictures.</summary>
    IEnumerable<string> SpriteIds => [];

    /// <summary>The picture of this icon id, letter by letter.</summary>
    Sprite? Sprite(string id) => null;

    /// <summary>The picture that texts show under this name.</summary>
    Sprite? TextSprite(string name) => null;

    /// <summary>The sound of this clip id, letter by letter.</summary>
    SoundClip? Sound(string id) => null;

    /// <summary>The stored text of a data file, whatever its case.</summary>
    string? Text(string name) => null;
}
