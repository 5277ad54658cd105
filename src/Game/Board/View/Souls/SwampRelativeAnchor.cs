namespace TavinWendle;

/// <summary>The place of a cell within its swamp: at an edge, in a corner, at the end of a strip or alone.</summary>
public enum SwampRelativeAnchor
{
    NONE = 0,
    L = 1,
    C = 2,
    R = 3,
    TL = 4,
    TC = 5,
    TR = 6,
    BL = 7,
    BC = 8,
    BR = 9,
    CC = 10,
    CR = 11,
    CL = 12,
    CT = 13,
    CB = 14,
    MR = 15,
    MB = 16,
    ML = 17,
    MT = 18,
}

/// <summary>Pictures to choose from for some of these places.</summary>
public sealed class SwampRelativeAnchorSprites : Component
{
    [Doc("The places, each followed by a semicolon.")]
    public string Anchors { get; set; } = "";

    [Doc("Their pictures.")]
    public List<SpriteRenderer> CenterPatternSprites { get; set; } = [];

    public Sprite? GetRandomSprite() =>
        CenterPatternSprites.Count == 0 ? null : CenterPatternSprites[RandomUtils.IntRangeRandom(0, CenterPatternSprites.Count)].Sprite;
}
