/*
 * Shows words on a canvas by passing settings and requests to a TextBlock, which keeps the values,
 * lays them out and draws. The text gives itself to the block as owner, so that the block can read
 * its box and outline and mark it as changed. A changed setting only makes the layout stale; the
 * next drawing or reading that needs it does the work.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A text on a canvas.</summary>
public sealed class Text : Graphic, IText
{
    private readonly TextBlock m_block;

    /// <summary>
    /// Made here because a field initializer cannot use this.
    /// </summary>
    public Text() => m_block = new TextBlock(this);

    /// <summary>
    /// Null becomes an empty text. Setting the same words after a change of language still discards
    /// the layout.
    /// </summary>
    [Doc("The words. \"\\n\" breaks lines; tags in angle brackets change size, colour and weight."), ContentName("text"), Words]
    public string Value { get => m_block.Value; set => m_block.Value = value; }

    [Doc("Height of the letters in units.")]
    public float FontSize { get => m_block.FontSize; set => m_block.FontSize = value; }

    [Doc("Takes the largest size between the two bounds at which the text fits its box.")]
    public bool AutoSize { get => m_block.AutoSize; set => m_block.AutoSize = value; }

    [Doc("Smallest automatic size.")]
    public float MinSize { get => m_block.MinSize; set => m_block.MinSize = value; }

    /// <summary>
    /// With 0, a font size of 28 and a smallest size of 10, the search runs from 10 to 28.
    /// </summary>
    [Doc("Largest automatic size; 0 is the font size.")]
    public float MaxSize { get => m_block.MaxSize; set => m_block.MaxSize = value; }

    [Doc("Breaks lines that are wider than the box.")]
    public bool Wrap { get => m_block.Wrap; set => m_block.Wrap = value; }

    [Doc("Units added between the lines.")]
    public float LineSpacing { get => m_block.LineSpacing; set => m_block.LineSpacing = value; }

    [Doc("Thickness of the letters.")]
    public FontFace Face { get => m_block.Face; set => m_block.Face = value; }

    [Doc("Shows small letters as capitals.")]
    public bool Capitals { get => m_block.Capitals; set => m_block.Capitals = value; }

    [Doc("Where the text lies in its box.")]
    public Align Align { get => m_block.Align; set => m_block.Align = value; }

    /// <summary>
    /// Counts only while there is an outline, as the letters themselves are drawn without a drop.
    /// </summary>
    [Doc("Units by which the outline reaches further down, like a low shadow.")]
    public float OutlineDrop { get => m_block.OutlineDrop; set => m_block.OutlineDrop = value; }

    /// <summary>The size that shows, automatic or not.</summary>
    public float ShownSize => m_block.ShownSize;

    public Vector2 PreferredSize => m_block.PreferredSize;

    /// <summary>The size of the lines as they stand in the box.</summary>
    public Vector2 LinesSize => m_block.LinesSize;

    internal TextBlock Block => m_block;

    public void Rebuild() => m_block.Rebuild();

    protected override void Draw(Quads quads) => m_block.Draw(quads);
}
