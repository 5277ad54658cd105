/*
 * Slides the booster drawer open and shut, and swaps the two toggles to match. Starting the map,
 * new boosters and a return after a long absence can show it for a while, after which it shuts by
 * itself. Slides and the pending shutting share m_animationId, so whatever starts later cancels
 * what was waiting. OnToggleBooster does all the sliding, and the active CloseTogle marks the
 * drawer as open.
 */
using Config;

namespace TavinWendle;

// The drawer with the boosters. It shows itself when there is news of them.
public partial class MapTopPanelController
{
    private const float ANIMATION_CHANGE_TIME = 7;
    private const float SlideSeconds = 0.5f;
    private const float OpenAt = -95;
    private const float ShutAt = -32;
    private const int BoostersWorthShowing = 2;

    private readonly string m_animationId = UniqueAnimationId.Get();
    /// <summary>
    /// Makes just the next slide take no time, so that the drawer is shut at the start without
    /// being seen to move.
    /// </summary>
    private bool m_isStart;

    /// <summary>
    /// This stays true while the drawer slides shut, for the toggles are swapped only at the end of
    /// that slide.
    /// </summary>
    private bool IsBagOpen => BoosterPanel.Host.IsActive && CloseTogle.Host.Active;

    /// <summary>A tap on these words would open a booster's window.</summary>
    private bool IsBagOverWords => CloseTogle.Interactable && DialogRebuild.Covers(BoosterPanel.WorldBox);

    [Required, Doc("The drawer.")]
    public UiRect BoosterPanel { get; set; } = null!;

    [Required, Doc("All that can be tapped in the drawer.")]
    public CanvasGroup BoosterTiles { get; set; } = null!;

    [Required, Doc("Opens the drawer.")]
    public Toggle OpenTogle { get; set; } = null!;

    [Required, Doc("Shuts the drawer.")]
    public Toggle CloseTogle { get; set; } = null!;

    public void OnToggleBooster(bool isOpen)
    {
        Tweens.Kill(m_animationId);
        float seconds = m_isStart ? 0 : SlideSeconds;
        m_isStart = false;
        // Both toggles rest until the slide ends. IsBagOverWords relies on this: otherwise OnFrame
        // would restart the shutting slide on every frame while words lie below.
        OpenTogle.Interactable = CloseTogle.Interactable = false;
        if (isOpen)
        {
            // When opening, the tiles must take taps from the start. When shutting, the swap waits
            // for the end.
            ShowToggle(isOpen: true);
        }
        Vector2 to = new(0, isOpen ? OpenAt : ShutAt);
        Tweens.Value(BoosterPanel.AnchoredPosition, to, seconds, at => BoosterPanel.AnchoredPosition = at)
            .Ease(isOpen ? Ease.OutBack : Ease.InBack)
            .Id(m_animationId)
            .OnEnd(() =>
            {
                ShowToggle(isOpen);
                OpenTogle.Interactable = CloseTogle.Interactable = true;
            });
    }

    /// <summary>Answers whether the drawer was open.</summary>
    public bool ShutBoosters()
    {
        bool wasOpen = IsBagOpen;
        if (wasOpen)
        {
            OnToggleBooster(isOpen: false);
        }
        return wasOpen;
    }

    public void OnAddBoosterClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogShop.CreateAndShow(ShopType.All)?.IsBosterOpen = true;
    }

    private void ShowToggle(bool isOpen)
    {
        OpenTogle.Host.Active = !isOpen;
        CloseTogle.Host.Active = isOpen;
        // What lies behind the beam takes no taps through it.
        BoosterTiles.TakesPointer = isOpen;
    }

    private void StartBoosterPanel()
    {
        if (BoostersUtils.GetBoosterCountAll() >= BoostersWorthShowing && UserManager.Instance.GetValue(UMFields.FOCUS_ON))
        {
            UserManager.Instance.SetValue(UMFields.FOCUS_ON, false);
            // The drawer is left as the scene has it and shut after the wait, with no slide to
            // open it.
            ShutLater();
            ApplyHideStack(animated: true);
        }
        else
        {
            m_isStart = true;
            OnToggleBooster(isOpen: false);
        }
    }

    private void ShowBoosters()
    {
        Tweens.Kill(m_animationId);
        if (!CloseTogle.Host.Active)
        {
            OnToggleBooster(isOpen: true);
        }
        // This must come after OnToggleBooster, which kills everything under the shared id and
        // would take the new timer with it.
        ShutLater();
    }

    private void ShutLater() => Later(ANIMATION_CHANGE_TIME, () => OnToggleBooster(isOpen: false)).Id(m_animationId);

    private void OnAddBoster(AddBosterEvent e)
    {
        if (BoostersUtils.IsBooster(e.Currency))
        {
            ShowBoosters();
        }
    }

    private void OnUpdateAfterFocus(UpdateAfterFocusEvent e)
    {
        const float LongAway = 5;
        UserManager.Instance.SetValue(UMFields.FOCUS_ON, false);
        if (e.NoFocusTime >= LongAway && BoostersUtils.GetBoosterCountAll() >= BoostersWorthShowing)
        {
            ShowBoosters();
        }
    }
}
