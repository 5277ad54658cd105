using static TavinWendle.FsmStateBakery2;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The bakery itself. Whether the baker stays in it depends on what the children have for him.</summary>
[Forces("Rebuilding>WaitForGrab"), Forces("Rebuilding>Disabled"), Forces("Rebuilded>WaitForGrab"), Forces("Rebuilded>Disabled")]
public sealed class BakeryLogic : ObjectLogicType2
{
    /// <summary>The baker leaves when he is fetched, not when he has been thanked.</summary>
    public override void OnRebuildedDlgCancel()
    {
    }

    public void ProcessRebuildState()
    {
        if (OrphansLogic.CanBakerBake)
        {
            Next(WaitForGrab);
        }
        else
        {
            Next(Disabled);
            ReleaseBlocker();
        }
    }

    protected override bool IsMended(FsmState state) => base.IsMended(state) || state == WaitForGrab;

    protected override void OnEntered(FsmState state)
    {
        if (state == Rebuilding || state == Rebuilded)
        {
            ProcessRebuildState();
        }
        else if (state == Disabled)
        {
            ReleaseBlocker();
        }
    }
}
