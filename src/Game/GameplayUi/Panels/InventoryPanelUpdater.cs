/*
 * Swaps two signs on a booster slot by scaling one up while the other shrinks to nothing. Both
 * objects stay active, so either can be brought back by another tween.
 */
namespace TavinWendle;

/// <summary>Shows on a booster slot either the count or that the booster is free.</summary>
public sealed class InventoryPanelUpdater : Component
{
    private const float SecondsToSwap = 0.2f;
    private const float SecondsToFade = 0.1f;
    private const float FullSize = 0.99f;

    private bool m_isInitialized;

    [Required, Doc("The count.")]
    public SceneObject Indicator { get; set; } = null!;

    [Required, Doc("Says that the booster is free.")]
    public SceneObject FreePanel { get; set; } = null!;

    public void ShowFreePanelAndHideIndicator()
    {
        FreePanel.ScaleTo(FullSize, SecondsToSwap).Ease(Ease.OutCirc);
        Indicator.ScaleTo(0, SecondsToSwap);
        Indicator.Find<SpriteRenderer>()?.FadeTo(0, SecondsToFade);
    }

    public void HideFreePanelAndShowIndicator()
    {
        Indicator.ScaleTo(1, SecondsToSwap).Ease(Ease.InCirc);
        // Before the start only the scale is animated and the sprite's opacity is left alone.
        // Afterwards this undoes the fade made by ShowFreePanelAndHideIndicator.
        if (m_isInitialized)
        {
            Indicator.Find<SpriteRenderer>()?.FadeTo(1, SecondsToFade);
        }
        FreePanel.ScaleTo(0, SecondsToSwap);
    }

    protected override void OnStarted()
    {
        // Starts at scale zero, so the count is what shows until the free panel is asked for.
        FreePanel.Scale = Vector3.Zero;
        FreePanel.Find<WorldText>(inactive: true)?.Value = Translate("dialog.wantToFreeRefill.banner");
        m_isInitialized = true;
    }
}
