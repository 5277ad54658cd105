using System.Text.RegularExpressions;

namespace TavinWendle.Builder;

/// <summary>
/// Knows which pictures are seen together: first the people of every map, then what else every map shows, then the interface
/// and what else lives on maps, then the board with its pieces, and last what most players don't see today: the other worlds.
/// </summary>
internal static partial class Companies
{
    /// <summary>The first of those that belong to the board.</summary>
    public const int Field = 6;

    public const int Any = 10;
    public const int Seldom = 11;

    private static readonly Regex[] s_inOrder = [Everybody(), EveryMap(), Interface(), Village(), Figures(), TaskIcons(), Board(), Chains(), Pieces()];

    public static int Of(string id) =>
        Array.FindIndex(s_inOrder, company => company.IsMatch(id)) is >= 0 and var company ? company : Distant().IsMatch(id) ? Seldom : Any;

    /// <summary>Whoever sees one of these pictures sees most of them. Of all others a scene shows a few here and there.</summary>
    public static bool AreTogether(int company) => company is 0 or 1 or (>= Field and < Any);

    /// <summary>The hero, and what most people wear: a figure from one sheet is drawn in one go.</summary>
    [GeneratedRegex("^Figures/(hero_(arm|body|head|kettle|leg|scarf|staff)|(arm|coat)_(blue|green|red|straw|teal|violet|white)|item_spear|shadow" +
        "|soldier_head|sheriff_calm|girl_happy|village_woman_happy)$")]
    private static partial Regex Everybody();

    /// <summary>Buttons, pins and goals of a map.</summary>
    [GeneratedRegex("^(Ui/(arrow|badge|bubble|counter|icon_settings|plus|round|star)$|Dialog/(btnBlue|btnGreen|ribbon)$|Fx/(glow|leaf|puff|twinkle)$" +
        "|iconHeartInfinity$|Bonuses/icon(Bee|Coin|MiniMap|Stone)$|Gameboard/Bonuses/icon(Clone|Gem|John|Thunder)_gs$|Board/(goal|beam_leaves_[a-z]+)$" +
        "|Map/(mapBTN|pin_|quest_button|target_|award_bubble|(butterfly_orange|duck|gold_chest|gull|wave)$)|Tasks/frame$|ico_back_lock|transparent_pixel$" +
        "|(Friends/mail|Piggy/piggy|Shop/starter|Pieces/Crystal)$)")]
    private static partial Regex EveryMap();

    [GeneratedRegex("^((Fx|Ui|Dialog|Bonuses|Gameboard/Bonuses)/|Board/(goal|beam_leaves_[a-z]+)$|Tutorial/Finger|(iconHeartInfinity|mapIconHeart)$)")]
    private static partial Regex Interface();

    /// <summary>What lives on a map. The ground is drawn only once, and of the monuments one state is seen.</summary>
    [GeneratedRegex("^(Map/(?!rainbow$|.*_[1-6]([abc]|_during)?$)|Tasks/frame$|ico_back_lock|(transparent_pixel|monument_board)$|(Friends/mail|Piggy/piggy|Shop/starter)$)")]
    private static partial Regex Village();

    [GeneratedRegex("^Figures/")]
    private static partial Regex Figures();

    [GeneratedRegex("^icon(?!.*Tutorial)")]
    private static partial Regex TaskIcons();

    [GeneratedRegex("^(Cells/|Gameboard/|Board/(?!black_|sheriff_|anger|fuse|target))")]
    private static partial Regex Board();

    [GeneratedRegex("^Pieces/([AB][0-9]+(_super)?|Crystal|Saw|Booster.*|DivazaZuza/.*)$")]
    private static partial Regex Chains();

    [GeneratedRegex("^(Pieces|Modifiers)/")]
    private static partial Regex Pieces();

    [GeneratedRegex("^(gameField/|World_[2-7]/|Infinite/|minimap_)")]
    private static partial Regex Distant();
}
