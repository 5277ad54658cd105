using static TavinWendle.FsmStateCrest;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Down with the sheriff's price list, up with Millbrook's own sign.</summary>
[Forces("Rebuilding>Rebuilded"), Forces("Rebuilded>FinalDialog")]
public sealed class CrestGraphics : ObjectGraphicsType2
{
    [Required, Doc("The pole with the flag.")]
    public SceneObject Stick { get; set; } = null!;

    [Doc("Seconds in which the place is empty.")]
    public float DelayBeforeRaise { get; set; } = 0.8f;

    [Doc("Seconds in which the sign is admired.")]
    public float DelayAfterRaise { get; set; } = 2.6f;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        // While the lady gives thanks, the new sign stays where it is.
        bool isUp = state == FinalDialog;
        base.SetGraphicsBroken(state, animated);
        Broken.Active = !isUp && state != QuestCompleted;
        Fixed.Active = Stick.Active = isUp;
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        Broken.Active = false;
        Fixed.Active = Stick.Active = state != Rebuilding || !animated;
        if (state == Rebuilding)
        {
            GameSoundManager.PlayFalldownFlag();
            Play(Wait(DelayBeforeRaise, Rebuilded));
        }
        else if (state == Rebuilded && animated)
        {
            Trigger(Fixed, "Raise");
            Trigger(Stick, "Raise");
            GameSoundManager.PlayBuildHouseEffect();
            Play(Wait(DelayAfterRaise, FinalDialog));
        }
        else
        {
            Trigger(Fixed, "Idle");
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<StartFireworksAndRebuildEvent>(UpStick);
    }

    /// <summary>The castle is almost whole: Millbrook's flag goes up once more.</summary>
    private void UpStick(StartFireworksAndRebuildEvent e)
    {
        if (e.BuildingItem == BuildingElementEnum.Element3)
        {
            Stick.Active = true;
            Trigger(Stick, "Raise");
        }
    }

    private IEnumerable<Wait> Wait(float seconds, FsmStateCrest next)
    {
        using (HoldInput())
        {
            yield return Engine.Wait.Seconds(seconds);
        }
        Next(next);
    }
}
