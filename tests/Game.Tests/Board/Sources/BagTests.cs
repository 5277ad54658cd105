using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

/// <summary>The open bag and a hand that is quicker than the field, or taps once too often.</summary>
public class BagTests
{
    /// <summary>A hasty hand taps twice. On the cell lies a coin, or a full chest.</summary>
    [Theory]
    [InlineData(1, 0.05)]
    [InlineData(1, 0.2)]
    [InlineData(0, 0.2)]
    public void Taps_that_close_the_bag_do_nothing_else(int x, double between)
    {
        using DrawnBoard play = Open(Souls.SoulItems.On<FieldRewardSoul>(1, 1, "reward=Coin:4") + Souls.SoulItems.Chest(0, 1, 0, PieceType.A2), "E1");
        Assert.True(Field.IsOpenChest(new CellPoint(0, 1)));
        for (int i = 0; i < 2; i++)
        {
            play.Tap(PlaceOf(x, 1));
            play.Game.Seconds(between);
        }
        play.Game.Seconds(3);
        Assert.Equal((false, 0, 0), (GameManager.Instance.IsShopOpened, Field.CurrentStep, CurrencyHelper.GetResourceAmount(CurrencyType.Coin)));
    }

    /// <summary>
    /// The bag wants to close for the manor that John has lifted, and the player is at its next booster already. If he comes too late for that, the manor
    /// must not go where he meant the crystal to go.
    /// </summary>
    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(0.9, 1)]
    public void What_john_has_lifted_waits_for_the_next_booster_out_of_the_bag(double after, int crystalsLeft)
    {
        using DrawnBoard play = Open();
        play.Tap(PlaceOf(InBag(PieceType.Helicopter)));
        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(InBag(PieceType.Crystal)));
        play.Game.Seconds(0.2);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(4);
        Assert.Equal(crystalsLeft, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal));

        if (Next.FloatsOver is not null)
        {
            play.Tap(PlaceOf(2, 2));
            play.Game.Seconds(3);
        }
        Assert.Equal((PieceType.B2, true, 1f), (Next.GetContainedPieceType(), Next.IsPieceSelected, Next.GetContainedPiece()!.Alpha));
    }

    /// <summary>As beside the field. Then nothing is in hand, and a tap beside the bag closes it.</summary>
    [Theory]
    [InlineData(0.3, true, 0)]
    [InlineData(1, false, 1)]
    public void The_second_tap_puts_a_booster_back_into_the_bag(double between, bool isInHand, int left)
    {
        using DrawnBoard play = Open();
        for (int i = 0; i < 2; i++)
        {
            play.Tap(PlaceOf(InBag(PieceType.Crystal)));
            play.Game.Seconds(between);
        }
        Assert.Equal((isInHand, isInHand), (InBag(PieceType.Crystal).IsPieceSelected, Scene.FindAll<TutorialCell>().Count > 0));
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(1);
        Assert.Equal((isInHand, left), (GameManager.Instance.IsShopOpened, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal)));
    }

    [Fact]
    public void A_tap_beside_field_and_bag_puts_the_booster_back_and_closes_the_bag()
    {
        using DrawnBoard play = Open();
        play.Tap(PlaceOf(InBag(PieceType.Crystal)));
        play.Game.Seconds(0.3);
        play.Tap(PlaceOf(2, 2) + new Vector2(PlaceOf(2, 2).X - PlaceOf(1, 2).X, 0));
        play.Game.Seconds(2);
        Assert.Equal((false, true, 1, 0), (GameManager.Instance.IsShopOpened, Next.IsPieceSelected, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal), Field.CurrentStep));
    }

    /// <summary>The knight or the sheriff has had his turn after a booster out of the bag. Nobody sees the stump.</summary>
    [Fact]
    public void Below_the_open_bag_no_piece_comes_into_the_hand()
    {
        using DrawnBoard play = Open();
        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = false });
        play.Game.Seconds(1);
        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = true });
        play.Game.Seconds(1);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1);
        Assert.Equal((false, 0, true), (GameManager.Instance.IsShopOpened, Field.CurrentStep, Next.IsPieceSelected));
    }

    private static ShopItem InBag(PieceType booster) => Scene.FindAll<ShopItem>().Single(one => one.CurrentType == booster);

    private static DrawnBoard Open(string more = "", string left = "00")
    {
        DrawnBoard play = new(new TestLevel { Cells = $"A2 A2 00 / {left} 00 00 / B2 00 00", Field = more }, static () =>
        {
            CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
            CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false);
        });
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(1);
        return play;
    }
}
