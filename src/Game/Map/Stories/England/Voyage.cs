using static TavinWendle.FsmStateSailor1;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The chart was torn into six tolls. Together again, it leads to the next land, with one piece upside down. The end of the sailor's first wish begins it.</summary>
[Forces("Hi>QuestBubble")]
public sealed class Sailor1Logic : ObjectLogicType1<FsmStateSailor1>
{
    /// <summary>Before that nothing of it is seen, and no state counts as shown.</summary>
    public override void UpdateGraphics(FsmState newState, bool animated)
    {
        if (IsIn(FsmStateSailor.Disabled))
        {
            base.UpdateGraphics(newState, animated);
        }
        else
        {
            GetComponent<Sailor1Graphics>()!.SetGraphicsHided();
        }
    }

    protected override void Show(FsmStateSailor1 state, bool animated)
    {
        if (state < Rebuilding)
        {
            Graphics.SetGraphicsBroken(new FsmState(state), animated);
        }
        else
        {
            Graphics.SetGraphicsFixed(new FsmState(state), animated);
        }
    }
}

/// <summary>The ship with the hero on board.</summary>
[Forces("Sailing>Sailed")]
public sealed class Sailor1Graphics : ObjectGraphicsType1
{
    [Required, Doc("The sailor without a chart.")] public SceneObject SailorSad { get; set; } = null!;
    [Required, Doc("The sailor on board.")] public SceneObject SailorHappy { get; set; } = null!;
    [Required, Doc("The hero stands here on the ship.")] public SceneObject TavinPoint { get; set; } = null!;
    [Required, Doc("The ship's voyage ends here.")] public SceneObject ShipFinalPoint { get; set; } = null!;
    [Required, Doc("The ship. It knows the trigger Sailing.")] public Animator ShipAnimator { get; set; } = null!;
    [Doc("The clip of the voyage, which gives the scene its length.")] public string ShipSailingClip { get; set; } = "sail";

    /// <summary>The sailor's first wish comes before this one.</summary>
    public void SetGraphicsHided() => Broken.Active = Fixed.Active = SailorSad.Active = false;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        Scene.Find<SailorGraphics>()?.SadSailorHost.Active = false;
        SailorSad.Active = true;
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        if (animated && state == Rebuilding)
        {
            base.SetGraphicsFixed(state, animated);
        }
        else if (animated && state == Sailing)
        {
            Play(SailAway());
        }
        else if (!animated)
        {
            base.SetGraphicsFixed(state, animated);
            GoOnBoard();
            if (state == Sailed)
            {
                ShipAnimator.Host.SetParent(ShipFinalPoint, keepPlace: false);
            }
        }
    }

    public override void OnSpinEffectExplosion() => GoOnBoard();

    private void GoOnBoard()
    {
        Scene.Find<ShipStatesSwitcher>()?.DisableAll();
        SailorSad.Active = false;
        SailorHappy.Active = true;
        Hero.Host.SetParent(TavinPoint, keepPlace: false);
        Hero.Host.LocalPosition = Vector3.Zero;
    }

    /// <summary>The counters are back before the chest opens. Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> SailAway()
    {
        Wait reward;
        using (HideTopPanel())
        {
            using (HoldInput())
            {
                ShipAnimator.SetTrigger("Sailing");
                GameSoundManager.PlayShipSailEffect();
                yield return ScrollTo(ShipFinalPoint, ShipAnimator.LengthOf(ShipSailingClip), Ease.InOutSine);
            }
            reward = GiveReward();
            yield return Wait.Seconds(0.5f);
        }
        yield return reward;
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        OpenNextLand(Sailed);
    }
}
