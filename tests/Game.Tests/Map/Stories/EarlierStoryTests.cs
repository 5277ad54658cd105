namespace TavinWendle.Tests.Map;

/// <summary>What decides between two ways in the stories that Millbrook told before.</summary>
public sealed class EarlierStoryTests : IDisposable
{
    private const string Telling = "Earlier";

    private readonly TestMap m_map = new(telling: Telling);

    public void Dispose() => m_map.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void They_come_to_their_end(bool isEndedByForce)
    {
        foreach (string name in StoryPlayer.NamesOn(Scenes.MapEngland, Telling))
        {
            using StoryPlayer player = new(Scenes.MapEngland, name, isEndedByForce, Telling);
            string? fault = player.Play();
            Assert.True(fault is null, fault);
        }
    }

    [Theory]
    [InlineData(FsmStateApiary.WaitForQuest, FsmStateBear.QuestBoberNoApiary)]
    [InlineData(FsmStateApiary.Rebuilded, FsmStateBear.QuestBober)]
    [InlineData(FsmStateApiary.Disabled, FsmStateBear.QuestBober)]
    public void The_bear_waits_for_bees_before_she_waits_for_honey(FsmStateApiary apiary, FsmStateBear next)
    {
        Library.Current.Template("Apiary")!.Copy().Name = "Apiary";
        m_map.Game.Frame();
        SetState(new FsmState(apiary));
        SetState(new FsmState(FsmStateBear.QuestBubble));
        Scene.Find<BearLogic>()!.OnWantResourcesCancel();
        Assert.Equal(new FsmState(next), FsmController.Instance.GetStateOfObject("Bear"));
    }

    [Theory]
    [InlineData("12", FsmStateJohn.Hi)]
    [InlineData("13", FsmStateJohn.AskScissorsBober)]
    public void John_answers_a_tap_when_Tavin_stands_beside_him(string last, FsmStateJohn next)
    {
        SetState(new FsmState(FsmStateJohn.Hi));
        CheatSheetLevelsController.ForceUnlockLevel(last);
        Scene.Find<JohnLogic>()!.OnClick();
        Assert.Equal(new FsmState(next), FsmController.Instance.GetStateOfObject("John"));
    }

    [Theory]
    [InlineData(false, FsmStateOrphans.WaitForTavin)]
    [InlineData(true, FsmStateOrphans.WantResources)]
    public void The_children_want_a_home_when_Tavin_has_come_so_far(bool isNear, FsmStateOrphans next)
    {
        SetState(new FsmState(FsmStateOrphans.BakerRebuilded));
        if (isNear)
        {
            CheatSheetLevelsController.ForceUnlockLevel("30");
        }
        Scene.Find<OrphansLogic>()!.OnGrabDialogCancel();
        Assert.Equal(new FsmState(next), FsmController.Instance.GetStateOfObject("Orphans"));
    }

    private static void SetState(FsmState state) => FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject(state.GetObjectName())!, state);
}
