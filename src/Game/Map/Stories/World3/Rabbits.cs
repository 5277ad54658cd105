/*
 * Shows who stands at the tree and reveals the animals behind the bush. UpdateGraphics picks the
 * figures by won levels; a live AnimalsIntro plays RevealAnimals, which leads on to
 * HighlightButton, while a load settles the bush without a scene.
 */
using static TavinWendle.FsmStateRabbits2;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A soldier with an axe must count the squirrels, and would rather count a lying tree. John holds the tree.</summary>
[Forces("AnimalsIntro>HighlightButton")]
public sealed class Rabbits2Graphics : MapWellObjectGraphics
{
    [Required, Doc("The animals' place.")] public SceneObject RabbitsAnchor { get; set; } = null!;
    [Required, Doc("The bush that hides them.")] public SpriteRenderer BushForRabbitsSprite { get; set; } = null!;
    [Required, Doc("Template of the cloud in which they appear.")] public SceneObject FxSpawnParticles { get; set; } = null!;
    [Required, Doc("John, who holds the tree.")] public Animator JohnView { get; set; } = null!;
    [Required, Doc("The soldier beside him.")] public Animator SoldierView { get; set; } = null!;
    [Required, Doc("The soldier while he still has his axe.")] public Animator SoldierWithAxeView { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        // Winning w3-25 swaps the figures: the soldier with the axe goes, and John and the soldier
        // beside him come until w3-27 is won.
        JohnView.Host.Active = SoldierView.Host.Active = IsWon("w3-25") && !IsWon("w3-27");
        SoldierWithAxeView.Host.Active = IsWon("w3-20") && !IsWon("w3-25");
        if (isLoading)
        {
            // Can hide the bush but not bring it back. It is hidden from AnimalsIntro on, that
            // state included.
            BushForRabbitsSprite.Host.Active &= state.To<FsmStateRabbits2>() < AnimalsIntro;
        }
        else if (state == AnimalsIntro)
        {
            Play(RevealAnimals());
        }
    }

    private IEnumerable<Wait> RevealAnimals()
    {
        using (HoldInput())
        {
            ScrollTo(RabbitsAnchor, 1, Ease.OutExpo);
            BushForRabbitsSprite.SetAlpha(1);
            yield return Wait.Seconds(1);
            SpawnEffectAtPos(FxSpawnParticles, RabbitsAnchor.Position, 2);
            GameSoundManager.PlayCharAppearEffect();
            BushForRabbitsSprite.FadeTo(0, 0.5f);
            yield return Wait.Seconds(0.5f);
            // The fade takes the same half second as the wait before, so the bush is unseen when
            // it is switched off.
            BushForRabbitsSprite.Host.Active = false;
            yield return Wait.Seconds(0.5f);
            // The way back takes 1.5 seconds but is waited for only 0.5, so HighlightButton begins
            // while the camera still moves.
            ScrollTo(Hero.Host, 1.5f, Ease.OutExpo);
            yield return Wait.Seconds(0.5f);
        }
        Next(HighlightButton);
    }
}
