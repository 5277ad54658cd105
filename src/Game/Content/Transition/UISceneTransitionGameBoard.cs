namespace TavinWendle;

/// <summary>Shows the board of a level being built while the level loads.</summary>
public sealed class UISceneTransitionGameBoard : Component
{
    [Required, Doc("The word for loading.")]
    public IText Label { get; set; } = null!;

    [Required, Doc("Shows a tip.")]
    public IText HelpMessage { get; set; } = null!;

    [Required, Doc("Fades the whole screen.")]
    public CanvasGroup ViewCanvas { get; set; } = null!;

    public void Hide(bool isAnimate) => Host.Active = false;
}
