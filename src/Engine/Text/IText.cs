using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>The thickness of the letters.</summary>
public enum FontFace { Regular, Medium, Bold, Black }

/// <summary>A text on a canvas or in the world.</summary>
public interface IText
{
    string Value { get; set; }
    float FontSize { get; set; }
    bool AutoSize { get; set; }
    bool Wrap { get; set; }
    float LineSpacing { get; set; }

    /// <summary>The size that the text would like to have, as it stands now.</summary>
    Vector2 PreferredSize { get; }

    /// <summary>Lays the text out at once, so that sizes can be read in the same call.</summary>
    void Rebuild();
}
