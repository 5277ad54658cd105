namespace TavinWendle.Tests.Map;

public sealed class ScenarioTests : IDisposable
{
    // The baker runs from her house to the well; the smith takes her place.
    private const string Walk = """
        <node>
          <Scenario uid="Errand" disableTouch="true">
            <Play at="0" target="baker" state="Run" from="0.5" speed="2"/> <Bool at="0" target="smith" name="Ready" value="true"/>
            <Camera at="0.2" to="well" time="0.5"/> <Zoom at="0.2" size="560" time="0.4"/>
            <Teleport at="0.5" target="baker" to="well" fade="0.1" delayBeforeShow="0.3" particlePrefab="fx.spawn" trigger="Wave" mirror="true"/>
            <Active at="0.6" target="smith" value="true"/> <Active first="true" at="0.7" target="sign" value="false"/>
            <Scenario at="0.8" play="Greeting"/> <Shake at="0.9" force="20 10" duration="0.3"/>
            <Wait at="1.5"/>
          </Scenario>
          <Scenario uid="Greeting"> <Trigger at="0.1" target="smith" trigger="Happy"/> <Sound at="0.1" sound="char_appear" volume="0.5"/> </Scenario>
          <Scenario uid="Swap"> <Teleport at="0" action="HideAndShow" mode="TwoTargets" target="baker" target2="smith"/> </Scenario>
          <Scenario uid="Empty" disableTouch="true"/>
          <node id="house" pos="-120 -1000"> <use t="FigureBaker" id="baker"/> <use t="FigureBlacksmith" id="smith" pos="70 0" active="false"/> </node>
          <node id="well" pos="120 -760"/> <sprite id="sign" sprite="Map/signpost"/>
        </node>
        """;

    private readonly TestMap m_map = new();
    private readonly List<string> m_told = [];
    private readonly SceneObject m_village;
    private readonly AnimatorScenario m_scenario;

    public ScenarioTests()
    {
        LooseFiles files = new();
        files.Add(Walk, "Errands.xml");
        Library.Current.Add(files);
        m_village = Library.Current.Template("Errands")!.Copy();
        m_scenario = m_village.GetComponent<AnimatorScenario>()!;
        m_map.Game.Frame();
    }

    private SceneObject Baker => m_village.Find("baker")!;

    private SceneObject Smith => m_village.Find("smith")!;

    private static bool IsFree => InputController.Instance.InputEnabled && TestMap.Map.TouchCameraControl.IsTouchEnable;

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_scenario_moves_people_and_camera_in_its_time()
    {
        Assert.False(m_village.Find("sign")!.Active);
        Play("Errand");
        m_map.Game.Frame();
        m_map.Picture("scenario-1");
        Assert.False(IsFree);
        Assert.Equal("Run", Baker.Find<Animator>()!.StateOf());

        m_map.Game.Seconds(0.72);
        Assert.True(Smith.Active);
        Assert.False(Baker.Active);
        m_map.Picture("scenario-2");

        m_map.Game.Seconds(0.6);
        m_map.Picture("scenario-3");
        Assert.Equal("Happy", Smith.Find<Animator>()!.StateOf());
        Assert.True(AudioManager.Instance!.ClipIsPaying("char_appear"));
        Assert.Equal(("well", true, "Wave"), (Baker.Parent!.Name, Baker.Scale.X < 0, Baker.Find<Animator>()!.StateOf()));
        Assert.Equal(560, Camera.Main.Size, 1);
        Assert.False(IsFree);

        m_map.Game.Seconds(0.3);
        Assert.True(IsFree);
        Assert.Equal(["Errand begins", "Errand is over"], m_told);
    }

    [Fact]
    public void A_new_pass_ends_the_old_one_first()
    {
        Play("Errand");
        m_map.Game.Seconds(0.3);
        Play("Errand");
        Assert.Equal(["Errand begins", "Errand is over", "Errand begins"], m_told);
        Assert.Single(InputController.Instance.InputBlockers);

        m_map.Game.Seconds(0.4);
        Assert.False(Smith.Active);
        m_map.Game.Seconds(1.3);
        Assert.True(IsFree && Smith.Active);
    }

    [Fact]
    public void The_end_of_one_may_begin_another_without_a_gap_in_the_lock()
    {
        m_scenario.PlayScenario("Empty", _ => Play("Errand"));
        m_map.Game.Seconds(0.05);
        Assert.False(InputController.Instance.InputEnabled);
        m_map.Game.Seconds(2);
        Assert.True(IsFree);

        Play("errand");
        Assert.Equal(["Errand begins", "Errand is over"], m_told);
    }

    [Fact]
    public void Whoever_leaves_the_map_takes_no_lock_along()
    {
        Play("Errand");
        m_village.Destroy();
        m_map.Game.Seconds(3);
        Assert.True(IsFree);
        Assert.Equal(["Errand begins"], m_told);
    }

    [Fact]
    public void Somebody_else_may_appear_instead()
    {
        Play("Swap");
        m_map.Game.Seconds(0.1);
        Assert.Equal((false, true), (Baker.Active, Smith.Active));
    }

    private void Play(string uid) => m_scenario.PlayScenario(uid, one => m_told.Add($"{one.Uid} is over"), one => m_told.Add($"{one.Uid} begins"));
}
