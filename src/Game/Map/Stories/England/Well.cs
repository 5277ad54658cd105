/*
 * Shows the well broken or repaired, and after each change keeps friends off levels 13 and 14 as
 * long as the quest may need them.
 */
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Looking into it cost a coin, so nobody looked, and it fell in.</summary>
public sealed class World1WellGraphics : ObjectGraphicsType2
{
    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        if (!animated)
        {
            Scenario.PlayScenario("QuestComplete");
        }
        ToggleFriendsAvatars(state);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        ToggleFriendsAvatars(state);
    }

    private static void ToggleFriendsAvatars(FsmState state)
    {
        // Disabled keeps nobody off, and Hi does so only once level 13 is won. Every other state
        // does.
        if (state != FsmStateWell.Disabled && (state != FsmStateWell.Hi || IsWon("13")))
        {
            KeepFriendsOff("13", "14");
        }
    }
}
