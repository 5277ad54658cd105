/*
 * Checks the JSON reader and writer by round trip and by literal text. The trees are compared
 * through their Serialize text, so a value that changes kind on the way shows up as well as one
 * that changes its amount. The other tests give Json.Read hand-written objects and look at the
 * number read or at the exception.
 */
using System.Text.Json;
using Config;

namespace TavinWendle.Tests;

public class JsonTests
{
    [Fact]
    public void A_tree_of_all_kinds_reads_back_the_same()
    {
        Container tree = new();
        tree.SetValue("int", 1);
        tree.SetValue("long", 2L);
        tree.SetValue("float", 0.5f);
        tree.SetValue("counter", new CounterInt(3));
        tree.SetValue("longCounter", new CounterLong(4));
        // An apostrophe and double quotes in one text, so the single-quote format has to cope with
        // both.
        tree.SetValue("text", "it's \"so\"");
        tree.SetValue("flag", true);
        tree.SetValue("place", new Vector2(1, 2));
        tree.SetValue("cell", new CellPoint(3, 4));
        tree.SetValue("piece", PieceType.A5);
        tree.SetValue("price", new Price(CurrencyType.Wood, 5));
        tree.SetValue("time", new DateTime(2019, 1, 31, 13, 45, 7));
        tree.SetValue("type", typeof(IntValue));
        tree.SetValue("empty", new Container());
        Container read = Json.ReadWithSingleQuotes<Container>(Json.WriteWithSingleQuotes(tree))!;
        Assert.Equal(tree.Serialize("config"), read.Serialize("config"));
    }

    /// <summary>
    /// Without "_v" the counter is 0, and the nested "a" ahead of "_v" is skipped.
    /// </summary>
    [Theory]
    [InlineData("{}", 0)]
    [InlineData("{\"_v\":0}", 0)]
    [InlineData("{\"a\":{\"b\":[1]},\"_v\":7}", 7)]
    public void A_counter_is_the_value_of_its_object(string text, int value) => Assert.Equal(value, Json.Read<CounterInt>(text).Value);

    [Theory]
    [InlineData("{\"_d\":{\"a\":{\"_t\":\"System.Diagnostics.Process\",\"_v\":{}}}}")]
    [InlineData("{\"_d\":{\"type\":{\"_t\":\"Config.TypeValue\",\"_v\":\"System.IO.File, mscorlib\"}}}")]
    public void No_class_from_outside_is_made(string text) => Assert.Throws<JsonException>(() => Json.Read<Container>(text));
}
