using Config;

namespace TavinWendle.Tests;

public class ContainerTests
{
    public ContainerTests() => RunningGame.Begin();

    [Fact]
    public void A_path_makes_its_containers_and_tells_everyone_on_the_way()
    {
        List<string> heardByAll = [];
        List<string> heardByRoot = [];
        Container root = new();
        root.OnContainerContentChanged += heardByRoot.Add;
        EventDispatcher.Instance.AddListener<ContainerContentChangedEvent>(e => heardByAll.Add(e.Key));

        root.SetValue("Lives/Current", new CounterInt(5));

        Assert.Equal(["Lives", "Current", "Current"], heardByAll);
        Assert.Equal(["Lives", "Current"], heardByRoot);
        Assert.Equal(
            "<item name=\"config\" ><item name=\"Lives\" ><item name=\"Current\" value=\"5\" type=\"Config.ObscuredIntValue\" /></item></item>",
            root.Serialize("config"));

        heardByAll.Clear();
        heardByRoot.Clear();
        root.SetValue("Lives/Current", new CounterInt(5), isCallOnContainerContentChanged: false);
        root.ShiftValue("Lives/Current", new CounterInt(1));
        root.Remove("Lives/Current");
        Assert.False(root.Remove("Lives/Current"));
        Assert.Equal(["Current", "Current", "Current", "Lives/Current", "Current", "Lives/Current"], heardByAll);
        Assert.Equal(["Current", "Lives/Current", "Lives/Current"], heardByRoot);
    }

    [Fact]
    public void Nothing_is_converted_on_reading()
    {
        Container root = new();
        root.SetValue("Coin", new CounterInt(5));
        root.SetValue("Coin", 7);
        Assert.Equal(7, root.GetValue<CounterInt>("Coin").Value);
        Assert.Throws<InvalidCastException>(() => root.GetValue("Coin", 0));
        Assert.Throws<InvalidCastException>(() => root.ShiftValue("Coin", 1));
        Assert.Throws<InvalidCastException>(() => root.SetValue("Coin", "7"));
        Assert.Throws<InvalidCastException>(() => root.IsValueExists("Coin/Small"));
        Assert.Equal("Field not found: Map", Assert.Throws<KeyNotFoundException>(() => root.GetValue<bool>("Map/IsIntroCompleted")).Message);
        Assert.False(root.GetValue("Map/IsIntroCompleted", false));
        Assert.Equal(["Coin"], root.KeysAsList);
    }

    [Fact]
    public void A_new_item_takes_the_place_that_was_freed_last()
    {
        Container root = new();
        root.SetValue("first", 1);
        root.SetValue("second", 2);
        root.SetValue("third", 3);
        root.Remove("second");
        root.SetValue("fourth", 4);
        Assert.Equal(["first", "fourth", "third"], root.KeysAsList);
    }

    public static TheoryData<Action<Container>, string> TextForms => new()
    {
        { c => c.SetValue("v", 1 / 3f), "0.3333333" },
        { c => c.SetValue("v", 12345678f), "1.234568E+07" },
        { c => c.SetValue("v", 0.00001f), "1E-05" },
        { c => c.SetValue("v", new Vector2(1.5f, -0.25f)), "1.5;-0.25" },
        { c => c.SetValue("v", new DateTime(2019, 1, 31, 13, 45, 7, 250)), "01/31/2019 13:45:07" },
        { c => c.SetValue("v", new Price(CurrencyType.Coin, 100)), "Coin:100" },
        { c => c.SetValue("v", new CellPoint(3, 4)), "3,4" },
        { c => c.SetValue("v", PieceType.A3), "A3" },
        { c => c.SetValue("v", true), "True" },
        { c => c.SetValue("v", -5L), "-5" },
        { c => c.SetValue("v", typeof(IntValue)), "Config.IntValue" },
        { c => c.SetValue("v", "a & \"b\" <c>\t\n\u0001é"), "a &amp; &quot;b&quot; &lt;c&gt;&#x9;&#xA;&#x1;é" },
    };

    [Theory]
    [MemberData(nameof(TextForms))]
    public void What_is_written_reads_back_the_same(Action<Container> set, string form)
    {
        Container root = new();
        set(root);
        string text = root.Serialize("config");
        Assert.Contains($"value=\"{form}\"", text);
        Assert.Equal(text, root.CloneContainer().Serialize("config"));
    }

    [Theory]
    [InlineData("<item value=\"1\" type=\"Config.IntValue\"/>", "Item has null or empty name")]
    [InlineData("<item name=\"a\" value=\"1\" type=\"System.Diagnostics.Process\"/>", "Unknown item type: System.Diagnostics.Process")]
    [InlineData("<item name=\"a\" value=\"1\" type=\"UserManager\"/>", "Unknown item type: UserManager")]
    [InlineData("<item name=\"a\" value=\"one\" type=\"Config.IntValue\"/>", "one")]
    [InlineData("<item name=\"a\"/><item name=\"a\"/>", "two items")]
    public void A_damaged_item_is_named(string items, string message)
    {
        Exception error = Assert.ThrowsAny<Exception>(() => new Container().Deserialize(System.Xml.Linq.XElement.Parse($"<x>{items}</x>")));
        Assert.Contains(message, error.Message);
    }
}
