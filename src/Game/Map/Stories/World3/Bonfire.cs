/*
 * Keeps the fire and the two soldiers in step with the story. Each update settles by won levels
 * who is here; then a live BonfireTurnOff plays PutOut, while a load from there up to WaitForQuest
 * hides the fire without a scene. SetGraphicsFixed lights it again.
 */
using static TavinWendle.FsmStateBonfire;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Two soldiers put out their own fire so that nobody sees them. Now they cannot see each other.</summary>
public sealed class BonfireGraphics : MapWellObjectGraphics
{
    [Required, Doc("Noll.")]
    public Animator Soldier1Animator { get; set; } = null!;

    [Required, Doc("Perkin, who joins him after his cliff.")]
    public Animator Soldier2Animator { get; set; } = null!;

    [Required, Doc("The fire.")]
    public ParticleSystem BonfireEffect { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        UpdateViewForSoldiers();
        if (isLoading && state.To<FsmStateBonfire>() is >= BonfireTurnOff and <= WaitForQuest)
        {
            BonfireEffect.Host.Active = false;
        }
        else if (state == BonfireTurnOff)
        {
            Play(PutOut());
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        // Undoes both ways of going out: a load switches the host off, and PutOut ends the loop
        // and shrinks the fire to nothing.
        BonfireEffect.Host.Active = true;
        BonfireEffect.Host.Scale = Vector3.One;
        BonfireEffect.Loops = true;
    }

    public void UpdateViewForSoldiers()
    {
        // Noll is here from w3-3 and Perkin from w3-8, and w3-12 sends both away.
        bool areHere = !IsWon("w3-12");
        Soldier1Animator.Host.Active = areHere && IsWon("w3-3");
        Soldier2Animator.Host.Active = areHere && IsWon("w3-8");
    }

    private IEnumerable<Wait> PutOut()
    {
        using (HoldInput())
        {
            BonfireEffect.Loops = false;
            BonfireEffect.Host.ScaleTo(0, 0.8f);
            GameSoundManager.PlaySound("fire_out");
            yield return Wait.Seconds(1);
            yield return ScrollTo(Hero.Host, 0.8f, Ease.OutSine);
        }
    }
}
