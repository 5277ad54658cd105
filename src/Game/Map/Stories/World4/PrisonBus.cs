using static TavinWendle.FsmStateWorld4PrisonBus;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A cart full of people who stood in the shade without a ticket.</summary>
[Forces("CameraFocus>Highlighted")]
public sealed class World4PrisonBusGraphics : MapCollectObjectGraphics
{
    private const float FadeSeconds = 0.5f;

    [Required, Doc("The guards.")] public SceneObject SoldiersHost { get; set; } = null!;
    [Required, Doc("Everybody who was in the cart.")] public SceneObject PeasantsHost { get; set; } = null!;
    [Required, Doc("He finds his cousins first.")] public SceneObject Peasant1 { get; set; } = null!;
    [Required, Doc("She finds them next.")] public SceneObject Peasant2 { get; set; } = null!;
    [Required, Doc("He finds them last.")] public SceneObject Peasant3 { get; set; } = null!;
    [Doc("The first one leaves when this is won.")] public string LevelToHidePeasant1 { get; set; } = "w4-12";
    [Doc("The second one leaves when this is won.")] public string LevelToHidePeasant2 { get; set; } = "w4-16";
    [Doc("The third one leaves when this is won.")] public string LevelToHidePeasant3 { get; set; } = "w4-20";

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state == CameraFocus)
        {
            Play(FocusToTavin());
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        SoldiersHost.Active = false;
        EnablePeasants(animated: false);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        SoldiersHost.Active = true;
        PeasantsHost.Active = false;
    }

    public override void OnSpinEffectExplosion()
    {
        EnablePeasants(animated: true);
        SoldiersHost.Active = false;
    }

    private static void FadeIn(SceneObject who) => CascadeOpacity.AnimateSprite(who, 1, FadeSeconds, null, Ease.Linear, includeInactive: true);

    private void EnablePeasants(bool animated)
    {
        PeasantsHost.Active = true;
        Peasant1.Active = !IsWon(LevelToHidePeasant1);
        Peasant2.Active = !IsWon(LevelToHidePeasant2);
        Peasant3.Active = !IsWon(LevelToHidePeasant3);
        if (animated)
        {
            CascadeOpacity.SetForSprite(PeasantsHost, 0, includeInactive: true);
            Later(0.3f, () => FadeIn(Peasant1));
            Later(0.6f, () => FadeIn(Peasant2));
            Later(0.9f, () => FadeIn(Peasant3));
        }
    }

    private static IEnumerable<Wait> FocusToTavin()
    {
        yield return ScrollTo(Hero.Host, 1, Ease.InOutCubic);
        Next(Highlighted);
    }
}
