/*
 * Lays a piece at 0,5 and taps again soon after, to pin down when the second tap counts although
 * the board has meanwhile changed by itself. Levels are kept by name in two dictionaries, and
 * theories that are given a name look their level up there. TapTwice returns the piece on the
 * second cell and the step count; the two longer tests drive the board themselves.
 */
using static TavinWendle.Tests.Board.DrawnBoard;
using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>After each move something changes the cell at 1,1 by itself. The player taps his next cell before he can have seen that.</summary>
public class UnseenChangeTests
{
    /// <summary>
    /// The "--" cells shut off the left end of row 1, so with Below a man at 0,1 can step only to
    /// 1,1.
    /// </summary>
    private const string Above = "00 00 00 00 00 00 / 00 00 00 00 00 00 / 00 00 00 00 00 00 / -- -- -- -- 00 00 / ";
    private const string Below = " 00 -- 00 00 / -- -- -- -- 00 00";
    private const string BesideEqual = " 00 A3 00 00 / -- -- -- -- 00 00";
    /// <summary>
    /// The last line is row 0, so the arrows form a ring: 0,1 to 1,1, down to 1,0, left to 0,0 and
    /// up again.
    /// </summary>
    private const string Belt = "<item name=\"carousel\" type=\"CarouselDefsValue\">- - - - - -\n- - - - - -\n- - - - - -\n- - - - - -\nr d - - - -\nu l - - - -</item>";

    /// <summary>
    /// Static fields are set in the order they are written, so this must stand above the
    /// dictionaries, or they would be built with null.
    /// </summary>
    private static readonly string s_blizzard = On<BlizzardMasterSoul>(4, 0, "startStrength=3", "defaultStrength=1", "maxStrength=3");

    private static readonly Dictionary<string, TestLevel> s_levels = new()
    {
        ["a man walks"] = Of(Above + "B1 00" + Below),
        ["a belt turns"] = Of(Above + "B3 00 00 -- 00 00 / 00 00 -- -- 00 00", Belt),
        ["a swamp spreads"] = Of(Above + "00 00" + Below, Swamp(0, 1, 2)),
        ["a cloud drifts"] = Of(Above + "00 00" + Below, Swarm(0, 1)),
        ["a blizzard freezes a piece"] = Of(Above + "00 A1" + Below, s_blizzard),
        ["a bomb bursts"] = Of(Above + "00 TB" + Below, Bomb(1, 1, 1, PieceType.A1, 1)),
    };

    /// <summary>At 2,1 the next piece would merge before, or only then.</summary>
    private static readonly Dictionary<string, TestLevel> s_merges = new()
    {
        ["a belt brings a piece"] = Of(Above + "A3 00 00 A3 00 00 / 00 00 -- -- 00 00", Belt, "A3"),
        ["a belt takes a piece"] = Of(Above + "00 A3 00 A3 00 00 / 00 00 -- -- 00 00", Belt, "A3"),
        ["a cloud hides a piece"] = Of(Above + "00 A3" + BesideEqual, Swarm(0, 1), "A3"),
        ["a blizzard freezes a piece"] = Of(Above + "00 A3" + BesideEqual, s_blizzard, "A3"),
    };

    public static TheoryData<string, double> Kinds => Quickly(s_levels);

    public static TheoryData<string, double> Merges => Quickly(s_merges);

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_quick_tap_counts_wherever_nothing_has_changed(string kind, double secondsBetween)
    {
        (PieceType, int) laid = kind == "a bomb bursts" ? (PieceType.Free, 1) : (PieceType.A8, 2);

        // Here the change itself happens, so only the first move may count. The piece left there
        // differs by kind and is not checked.
        Assert.Equal(1, TapTwice(s_levels[kind], secondsBetween, 1, 1).Moves);
        // A8 comes second and lands as move 2. After a bomb even the far cell 3,4 must stay free
        // and the count stays 1.
        Assert.Equal(laid, TapTwice(s_levels[kind], secondsBetween, 2, 1));
        Assert.Equal(laid, TapTwice(s_levels[kind], secondsBetween, 3, 4));
    }

    [Theory]
    [MemberData(nameof(Merges))]
    public void A_quick_tap_does_not_count_where_the_piece_would_do_something_else(string kind, double secondsBetween)
    {
        // With A3 at 3,1, a belt that brings A3 to 1,1 gives this cell two equal neighbours
        // instead of one. The other levels take one of two away.
        Assert.Equal((PieceType.Free, 1), TapTwice(s_merges[kind], secondsBetween, 2, 1));
    }

    /// <summary>A man leaves the cell, or a piece that would have merged leaves the one beside it. Many people click on everything twice, and mean nothing by it.</summary>
    [Theory]
    [InlineData("a man walks", 0, false)]
    [InlineData("a man walks", 0, true)]
    [InlineData("a belt takes a piece", 2, false)]
    [InlineData("a belt takes a piece", 2, true)]
    public void Who_taps_again_once_he_has_seen_it_means_it(string kind, int x, bool clicksTwice)
    {
        using DrawnBoard play = Open(s_levels.GetValueOrDefault(kind) ?? s_merges[kind]);
        // No piece fits at 3,1, so these taps make no move. They only show whether the player taps
        // once or twice, and the result below hangs on that.
        for (int i = 0; i < 5; i++)
        {
            play.Tap(PlaceOf(3, 1));
            play.Game.Seconds(0.3);
            if (clicksTwice)
            {
                play.Tap(PlaceOf(3, 1));
            }
            play.Game.Seconds(1);
        }
        play.Tap(PlaceOf(0, 5));
        // These taps come 0.4 and 0.8 seconds after the move. The later one counts only for a
        // player who taps once, which gives step 2.
        for (int i = 0; i < 2; i++)
        {
            play.Game.Seconds(0.4);
            play.Tap(PlaceOf(x, 1));
        }
        play.Game.Seconds(3);

        Assert.Equal(clicksTwice ? 1 : 2, Field.CurrentStep);
    }

    /// <summary>A cloud comes over the piece at 1,1. The one at 3,1 lies there as before.</summary>
    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(1, true, 1)]
    [InlineData(3, false, 0)]
    [InlineData(3, true, 0)]
    public void Lightning_strikes_at_once_but_only_what_the_player_has_seen(int x, bool isDrag, int left)
    {
        using DrawnBoard play = Open(s_merges["a cloud hides a piece"]);
        // One lightning is in stock, so the amount at the end tells whether it struck (0) or was
        // refused (1).
        CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, null, false);
        InventoryItem lightning = Unlock(PieceType.Saw);
        play.Tap(PlaceOf(0, 5));
        play.Game.Seconds(0.05);
        if (isDrag)
        {
            play.Drop(lightning, x, 1);
        }
        else
        {
            play.Tap(PlaceOf(lightning));
            play.Tap(PlaceOf(x, 1));
        }
        play.Game.Seconds(3);

        Assert.Equal(left, CurrencyHelper.GetResourceAmount(CurrencyType.VazaSaw));
    }

    private static TheoryData<string, double> Quickly(Dictionary<string, TestLevel> levels) =>
        [.. levels.Keys.SelectMany(static kind => new[] { (kind, 0.05), (kind, 0.4) })];

    private static (PieceType There, int Moves) TapTwice(TestLevel level, double secondsBetween, int x, int y)
    {
        using DrawnBoard play = Open(level);
        play.Tap(PlaceOf(0, 5));
        play.Game.Seconds(secondsBetween);
        play.Tap(PlaceOf(x, y));
        play.Game.Seconds(3);
        return (At(x, y), Field.CurrentStep);
    }

    private static DrawnBoard Open(TestLevel level)
    {
        DrawnBoard play = new(level);
        // Gives a cloud at 0,1 its way to 1,1. Levels without a cloud there pass through
        // unchanged.
        Field.GetSoulForCellPoint(new CellPoint(0, 1))?.GetSoulForType<SwarmMoveCellModifierSoul>()?.AddMovePoint(new CellPoint(1, 1));
        return play;
    }

    private static TestLevel Of(string cells, string souls = "", string second = "A8") => new() { Cells = cells, Field = souls, First = $"A7 {second} A7" };
}
