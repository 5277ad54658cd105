using System.Xml.Linq;

namespace TavinWendle.Tests.Map;

/// <summary>What the build says to whoever writes a story with a name that doesn't exist.</summary>
public sealed class StoryContentTests : IDisposable
{
    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("""<Trigger at="0" target="john" trigger="Wave"/>""", null)]
    [InlineData("""<Trigger at="0" target="john" trigger="Wafe"/>""", "the animator of \"john\" knows no \"Wafe\"; did you mean \"Wave\"?")]
    [InlineData("""<Play at="0" target="john" state="Dance"/>""", "the animator of \"john\" knows no \"Dance\"")]
    [InlineData("""<Trigger at="0" target="stone" trigger="Wave"/>""", "\"stone\" has no animator")]
    [InlineData("""<Active at="0" value="true"/>""", "this needs a \"target\", the id of an object in this file")]
    [InlineData("""<Camera at="0" time="1"/>""", "the camera needs to know where \"to\"")]
    [InlineData("""<Sound at="0" sound="boom"/>""", "there is no sound \"boom\"")]
    [InlineData("""<Scenario at="0" play="Goodbye"/>""", "this object has no scenario \"Goodbye\"")]
    public void A_scenario_names_only_what_is_there(string action, string? fault) =>
        Assert.Equal(fault, Check(new ScenariosCheck(), $"""
            <node> <Scenario uid="Hello">{action}</Scenario> <node id="john"> <Animator machine="Moves"/> </node> <node id="stone"/> </node>
            """));

    [Theory]
    [InlineData("""<Want price="p" from="1" states="WantResources Rebuilded"/>""", null)]
    [InlineData("""<Mark states="HasResources"/>""", "states: there is no state \"Army:HasResources\"; did you mean \"Army:HasResourses\"?")]
    [InlineData("""<Block level="15" until="Done"/>""", "until: there is no state \"Army:Done\"")]
    public void Parts_of_a_story_belong_to_states_that_it_has(string part, string? fault) =>
        Assert.Equal(fault, Check(new QuestStatesCheck(), $"""<node> <FsmObject name="Army" firstState="Hi"/> <TestQuest/> {part} <state id="Hi"/> </node>"""));

    private static string? Check(IContentCheck check, string story)
    {
        LooseFiles files = new();
        files.Add(story, "Story.xml");
        files.Add("""<animator> <state name="Idle"/> <state name="Wave" on="Wave"/> </animator>""", "Moves.xml");
        Library.Current.Add(files);
        List<ContentFault> faults = [];
        check.Check(new CheckedContent(Library.Current, [new("Story", XElement.Parse(story))], [], static _ => true, faults.Add));
        return faults.FirstOrDefault()?.Text;
    }
}
