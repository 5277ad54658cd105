namespace TavinWendle.Builder.Levels;

/// <summary>An archetype of levels: what it asks for, on what ground, and what lies in the way.</summary>
internal sealed class Recipe
{
    public required string Id { get; init; }

    public required string Name { get; init; }

    public Ground Ground { get; init; }

    /// <summary>Somebody's tower stands on the field.</summary>
    public bool HasSite { get; init; }

    /// <summary>For small and for large levels: "Build_A4=1 Build_A3=5".</summary>
    public required (string Small, string Large) Goals { get; init; }

    /// <summary>The pieces that come, for small and for large levels.</summary>
    public (string Small, string Large) First { get; init; } = (LevelDraft.AnyPieces, LevelDraft.AnyPieces);

    public (string? Small, string? Large) Weights { get; init; }

    public bool HasGiftBoxes { get; init; }

    public int FilledPercent { get; init; }

    /// <summary>Made to rest: luck may win it, and chains may be rare.</summary>
    public bool IsRest { get; init; }

    /// <summary>The most pieces that openings may lay.</summary>
    public int MostPieces { get; init; } = 10;

    /// <summary>Pieces that stand on the field from the start, for small and for large levels.</summary>
    public (string Small, string Large) Standing { get; init; } = ("", "");

    /// <summary>Puts what is special onto the field, before the openings. False if it can't be done there.</summary>
    public Func<LevelDraft, bool>? Prepare { get; init; }

    /// <summary>The same after the openings, for what wants to lie beside pieces.</summary>
    public Func<LevelDraft, bool>? Finish { get; init; }
}
