using static TavinWendle.FsmStateWorld7Sleigh;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>In one of the lost mailbags are six letters from six lands, all for Tavin.</summary>
[Forces("CameraMove>FinalBubble")]
public sealed class World7SleighGraphics : MapWellObjectGraphics
{
    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state == CameraMove)
        {
            Play(ReadLetters());
        }
        else if (isLoading && state != FinalBubble)
        {
            Scenario.PlayScenario(state.ToEnumInt() < (int)Rebuilding ? "IDLE" : "CompletedQuest");
        }
    }

    private IEnumerable<Wait> ReadLetters()
    {
        yield return PlayThrough(Scenario, "CameraMove");
        Next(FinalBubble);
    }
}
