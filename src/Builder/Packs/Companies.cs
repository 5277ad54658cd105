using System.Text.RegularExpressions;

namespace TavinWendle.Builder;

/// <summary>
/// Knows which pictures are seen together: those of every level first, then the pieces that merge and the boosters, the
/// limbs of the figures, and last what most players don't see today: the other worlds.
/// </summary>
internal static partial class Companies
{
    public const int Any = 9;
    public const int Seldom = 10;

    public static int Of(string id) =>
        Field().IsMatch(id) ? 0 : Chains().IsMatch(id) ? 1 : Pieces().IsMatch(id) ? 2 : Interface().IsMatch(id) ? 3 : id.StartsWith("Figures/", StringComparison.Ordinal) ? 4 : Distant().IsMatch(id) ? Seldom : Any;

    [GeneratedRegex("^(Cells/|Gameboard/|GameBoard/(?!black_|sheriff_|levelshield|anger|fuse|target))")]
    private static partial Regex Field();

    [GeneratedRegex("^Pieces/([AB][0-9]+(_super)?|Crystal|Saw|Booster.*|DivazaZuza/.*)$")]
    private static partial Regex Chains();

    [GeneratedRegex("^(Pieces|Modifiers)/")]
    private static partial Regex Pieces();

    [GeneratedRegex("^(Fx|Ui|Dialog|Bonuses)/")]
    private static partial Regex Interface();

    [GeneratedRegex("^(gameField/(?!world_1$)|World_[2-7]/|Infinite/|minimap_)")]
    private static partial Regex Distant();
}
