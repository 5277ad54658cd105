/*
 * Feeds StoriesCheck a small story, its animator and a map that uses it, with one piece of text
 * exchanged per row, and compares the faults it reports. The untouched texts must give no fault,
 * so that a fault in another row comes from its exchange. Rows without an expected text are
 * variants that the checker has to accept.
 */
namespace TavinWendle.Tests.Map;

public class StoriesCheckTests
{
    /// <summary>
    /// The numbers in the expected texts count the lines of this story: the outer node is 1, "Hi"
    /// is 3, "WantResources" with its price condition is 5 and the Scenario is 9. A line put in
    /// between shifts the expectations below it. "HasResources" leads to "Rebuilding", which has no
    /// state element here; the Forces attribute of TestLook names the step from there to
    /// "Rebuilded".
    /// </summary>
    private const string Smithy = """
        <node>
          <MapCollectObjectLogic/> <TestLook/> <Price tag="barn" prices="Wood:2"/>
          <state id="Hi"> <Go to="QuestBubble" when="13:1 completed"/> </state>
          <state id="QuestBubble"> <Hello at="body" next="WantResources">Well</Hello> </state>
          <state id="WantResources"> <Light from="4" to="6" currency="Wood"/> <Go to="HasResources" when="can pay barn"/> </state>
          <state id="HasResources"> <Ask price="barn" ok="Rebuilding">Well</Ask> </state>
          <state id="Rebuilded"> <Go to="Disabled" when="14:1 completed"/> <Share content="World1Bakery" next="Disabled"/> </state>
          <node id="body"> <Animator machine="Moves"/> </node>
          <Scenario uid="A"> <Trigger at="0" target="body" trigger="Happy"/> </Scenario>
        </node>
        """;

    /// <summary>
    /// The animator that "body" names as its machine. "Happy" is its one trigger, which is why
    /// "Hapy" in the Scenario is told as a fault.
    /// </summary>
    private const string Moves = """<animator><state name="Still" clip="a" on="Happy"/><clip name="a" length="1"/></animator>""";

    private const string Map = """<scene> <use t="World1Bakery"/> </scene>""";

    /// <summary>
    /// Each row gives the text to look for, what to put in its place, and the beginning of the
    /// expected fault, or null where none may come.
    /// </summary>
    [Theory]
    [InlineData("", "", null)]
    [InlineData("<use t=\"World1Bakery\"/>", "", "1: no map holds this story; write <use t=\"World1Bakery\"/> into that of its land")]
    [InlineData("can pay barn", "can pay bran", "5: there is no <Price tag=\"bran\"/> here, so it would cost nothing; did you mean \"barn\"?")]
    [InlineData("Wood:2", "Wood:2 Iron:1", "5: no level is lit that pays \"Iron\", which \"barn\" costs too")]
    [InlineData("13:1 completed", "13:1 complete", "3: a level can't be \"complete\"; did you mean \"completed\"?")]
    [InlineData("13:1 completed", "13:4 completed", "3: \"13:4\" names no stage; write \"13:1\"")]
    [InlineData("13:1 completed", "rewarde", "3: \"rewarde\" is no condition; did you mean \"rewarded\"?")]
    [InlineData("13:1", "133:1", "3: this land has no level \"133\"; did you mean \"13\"?")]
    [InlineData("<TestLook/>", "<TestLook statesWhenRebuilded=\"Rebuilded, Disabled\"/>", "2: World1Bakery has no state \"Rebuilded,\"; did you mean \"Rebuilded\"?")]
    [InlineData("<TestLook/>", "<TestLook boardsLevels=\"12, 13\"/>", "2: this land has no level \"12,\"; did you mean \"12\"?")]
    [InlineData("content=\"World1Bakery\"", "content=\"World1Bakry\"", "7: the table SharingData has no \"World1Bakry\"; did you mean \"World1Bakery\"?")]
    [InlineData("at=\"body\"", "showPoint=\"@bodi\"", "4: nothing on the map is called \"bodi\"; did you mean \"body\"?")]
    [InlineData("at=\"body\"", "at=\"bodi\"", "4: there is nobody with the id \"bodi\" who could say this; did you mean \"body\"?")]
    [InlineData("next=\"WantResources\">Well", "next=\"WantResources\">Soup: no coins", "4: \"Soup:\" would be taken for a speaker's name and not be said; begin with another word")]
    [InlineData("<Hello at=\"body\" next=\"WantResources\">Well</Hello>", "<Say next=\"WantResources\">Jon: Well</Say>", "4: \"Jon:\" would be taken for a speaker's name and not be said; write the speaker before it, such as \"Tavin: Jon:\"; did you mean \"John\"?")]
    [InlineData("<Hello at=\"body\" next=\"WantResources\">Well</Hello>", "<Say next=\"WantResources\">John: Soup: no coins</Say>", null)]
    [InlineData("trigger=\"Happy\"", "trigger=\"Hapy\"", "9: the animator \"Moves\" of \"body\" has no trigger \"Hapy\"; did you mean \"Happy\"?")]
    [InlineData(" next=\"WantResources\"", "", "4: the story stops in \"QuestBubble\"")]
    [InlineData("<Go to=\"HasResources\" when=\"can pay barn\"/>", "<Go to=\"Hi\" when=\"12:1 completed\"/>", "6: no way leads to \"HasResources\"")]
    [InlineData("<Go to=\"Disabled\" when=\"14:1 completed\"/>", "<Go to=\"WantResources\" when=\"14:1 completed\"/>", null)]
    [InlineData("<Hello at=\"body\" next=\"WantResources\">Well</Hello>", "<Go to=\"Hi\" when=\"12:1 completed\"/>", "3: the story could run in a circle for ever: Hi > QuestBubble > Hi")]
    [InlineData("<state id=\"Rebuilded\">", "<state id=\"Rebuilding\"> <Go to=\"Disabled\" when=\"4:1 completed\"/> </state> <state id=\"Rebuilded\">", "7: the scene of \"Rebuilding\" ends by itself")]
    public void A_fault_is_told_with_its_line_and_cure(string right, string wrong, string? told)
    {
        using TestMap map = new();
        // Replace throws on an empty search text, so the row with "" passes the texts on as they
        // are. The exchange is made in both texts and at each place where the search text stands,
        // so it has to be long enough to hit only what is meant: content="World1Bakery" leaves the
        // map's t="World1Bakery" alone.
        string[] texts = [.. new[] { Smithy, Map }.Select(text => right.Length == 0 ? text : text.Replace(right, wrong, StringComparison.Ordinal))];
        LooseFiles files = new();
        files.Add(texts[0], "World1Bakery.xml");
        files.Add(Moves, "Moves.xml");
        // The library's own reports are dropped; only what StoriesCheck hands to the callback
        // below ends up in the list.
        Library library = new() { Report = static _ => { } };
        library.Add(files);
        List<string> faults = [];

        CheckedData table = new(nameof(GameData), "tables", new("GameData"), "");
        // The story is given to the checker as parsed from the same changed text that the library
        // holds, so both show the same fault. The callback writes line and text in the form that
        // the rows use, such as "4: the story stops in ...".
        new StoriesCheck().Check(new CheckedContent(
            library, [new("World1Bakery", ContentFile.Parse(texts[0], "World1Bakery.xml")), new("Map", ContentFile.Parse(texts[1], "Map.xml"))], [table], _ => true, fault => faults.Add($"{fault.Place.Line}: {fault.Text}")));

        if (told is null)
        {
            Assert.Empty(faults);
        }
        else
        {
            // One exchange may break more than one thing: without its next, "QuestBubble" stops,
            // and nothing leads to "WantResources" either. So it is enough that one of the faults
            // begins with the expected text, and a row may leave off the end of a message.
            Assert.Contains(faults, fault => fault.StartsWith(told, StringComparison.Ordinal));
        }
    }
}

/// <summary>A scene that ends by itself, and nothing to see.</summary>
[Forces("Rebuilding>Rebuilded")]
public sealed class TestLook : StoryLook;
