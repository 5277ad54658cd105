/*
 * Connects the counter to its events. A plain change of balance jumps straight to the new total,
 * whereas an animated change goes through CountTo, which runs the number up in a tween. Handlers
 * react only to their own currency, and the animator's trigger only on the counter of coins.
 */
namespace TavinWendle;

// What the counter hears.
public partial class ResourceItem
{
    private void Subscribe()
    {
        this.Hear<UpdateResourceValueEvent>(OnUpdateResourceValue, ListnerPriority.Low);
        this.Hear<BagBulbEvent>(OnBagBulb);
        this.Hear<CoinPanelAnimationTypeEvent>(OnCoinPanelAnimationType);
        this.Hear<UpdateTextResourceWidthAnimationEvent>(OnUpdateTextWithAnimation);
        this.Hear<UpdateAccordanceWithMapDefForUiEvent>(OnUpdateAccordance);
    }

    private void OnUpdateResourceValue(UpdateResourceValueEvent e)
    {
        if (e.Currency == CurrentCurrencyType)
        {
            UpdateValueLabel(e.Total);
        }
    }

    private void OnCoinPanelAnimationType(CoinPanelAnimationTypeEvent e)
    {
        if (CurrentCurrencyType == CurrencyType.Coin)
        {
            Animator?.SetTrigger($"{e.AnimationType}");
        }
    }

    private void OnUpdateAccordance(UpdateAccordanceWithMapDefForUiEvent e) => UpdateAccordance(e.ItemType, e.RewardValue);

    private void OnUpdateTextWithAnimation(UpdateTextResourceWidthAnimationEvent e)
    {
        if (e.type == CurrentCurrencyType)
        {
            CountTo(e.newValue, e.oldValue, e.startDelay);
        }
    }

    /// <summary>Counts up, never from less than is already shown. At the end the true balance is announced.</summary>
    private void CountTo(int newValue, int oldValue, float seconds)
    {
        // From 100 to 150 with 120 already shown, it starts at 120, so the number does not jump
        // back. From 100 down to 50 it starts at 100.
        int start = newValue >= oldValue ? Math.Max(oldValue, CachedCurrentValue) : oldValue;
        UpdateValueLabel(start);
        // Overwrites the shortened form that UpdateValueLabel has just written with the full
        // number.
        TextMesh?.Value = $"{start}";
        if (start == newValue || newValue < 0 || TextMesh is not { } text)
        {
            return;
        }
        int end = CurrencyHelper.TryClampValue(CurrentCurrencyType, newValue);
        // Ends a count that still runs on this text, so that two tweens do not write to it in
        // turn.
        Tweens.Kill(text);
        Tweens.Sequence(text).At(0, Tweens.Value(start, newValue, seconds, value =>
        {
            value = CurrencyHelper.TryClampValue(CurrentCurrencyType, value);
            // The tween belongs to the text, so the counter itself may be gone when a step
            // arrives.
            if (!this.Exists() || value < 0)
            {
                return;
            }
            // Steps below the end only update the label. A falling number is never below its end,
            // so from 100 to 50 the first step already writes 50.
            if (value < end)
            {
                UpdateValueLabel(value);
                return;
            }
            CachedCurrentValue = end;
            text.Value = $"{end}";
            if (Most is { } most)
            {
                ValueProgressBar?.UpdateProgressWithAnimation(end, most, true);
            }
            CurrencyHelper.AddResource(CurrentCurrencyType, 0, null, true);
        }));
    }
}
