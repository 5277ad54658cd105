using static TavinWendle.FsmStateWorld7Fire;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The road burns and the river is frozen. Pumps are the answer to both.</summary>
[Forces("TavinTeleport>Disabled")]
public sealed class World7FireGraphics : MapCollectObjectGraphics
{
    private Wait? m_scene;

    [Required, Doc("Wet ground, once the pump beside level 13 is won.")]
    public SceneObject Patch1 { get; set; } = null!;

    [Required, Doc("The same for level 14.")]
    public SceneObject Patch2 { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state == Rebuilding && !isLoading)
        {
            Play(PutOut());
        }
        else
        {
            base.UpdateGraphics(state, isLoading);
        }
        if (isLoading)
        {
            ShowLook(state.To<FsmStateWorld7Fire>());
        }
        else if (state == TavinTeleport)
        {
            Play(ReturnTavin());
        }
        TogglePatches();
    }

    /// <summary>The hero holds the pump himself.</summary>
    public override void OnSpinEffectExplosion()
    {
        m_scene = PlayThrough(Scenario, "CutScene");
        ShowHero(isVisible: false);
    }

    public void TogglePatches()
    {
        Patch1.Active = IsWon("w7-13", 2);
        Patch2.Active = IsWon("w7-14", 2);
    }

    private void ShowLook(FsmStateWorld7Fire state)
    {
        if (state is Hi or Highlighted or WantResources or HasResources)
        {
            Scenario.PlayScenario("IDLE");
        }
        else if (state == Disabled)
        {
            Scenario.PlayScenario("CompletedQuest");
        }
    }

    private IEnumerable<Wait> PutOut()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        yield return m_scene!;
        Next(Rebuilded);
    }

    private IEnumerable<Wait> ReturnTavin()
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "TeleportTavin");
            PuffHero(isVisible: true);
        }
        Next(Disabled);
    }
}
