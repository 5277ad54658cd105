namespace TavinWendle;

/// <summary>Counts one currency. What is won flies here.</summary>
public partial class ResourceItem : Component
{
    [Doc("What it counts.")]
    public CurrencyType CurrentCurrencyType { get; set; }

    [Doc("Shown when something flies to it, and hidden afterwards.")]
    public bool IsAutoShowHide { get; set; } = true;

    [Doc("Belongs to the panel above the board.")]
    public bool IsMainPanel { get; set; } = true;

    public virtual void SetVisableState(
        bool state, bool isAnimate, float duration, float delayBeforeAnimate, bool isAutoChangeState, float delayBeforeChangeState)
    {
    }
}
