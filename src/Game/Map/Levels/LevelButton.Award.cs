namespace TavinWendle;

// The story and the events show over a pin what its level gives.
public sealed partial class LevelButton
{
    private const string LevelWhoseAwardPulses = "4";
    private const int OrderWithBubble = 2;

    private void OnToggleLevelAwardBubble(ToggleLevelAwardBubbleEvent e)
    {
        if (e.Level != Level)
        {
            return;
        }
        if (e.IsEnabled && Host.IsActive)
        {
            ShowAward(e);
        }
        else
        {
            HideAward(e);
        }
        UpdateImage(LevelState, pressed: false, refreshText: false);
    }

    private void ShowAward(ToggleLevelAwardBubbleEvent e)
    {
        if (!ResourceTarget.IsBubleShowed())
        {
            ItemResourceLevel item = e switch
            {
                { Award: { } award } => ResourceTarget.CreateAndShowBuble(this, award.Currency),
                { CustomIcon.Length: > 0 } => ResourceTarget.CreateAndShowBuble(this, e.CustomIcon),
                _ => throw new ArgumentException($"nothing to show over level {Level}", nameof(e)),
            };
            if (e.Award is not null && Level == LevelWhoseAwardPulses)
            {
                item.Host.Add(new FollowGameObjectScale { Target = Pin.Host });
            }
        }
        else
        {
            ResourceTarget.Nod();
        }
        if (GetComponent<Canvas>() is null)
        {
            // Neighbours must not cover the bubble.
            Host.Add(new Canvas { Mode = CanvasMode.World, SortsItself = true, Layer = "UI", Order = OrderWithBubble });
        }
    }

    private void HideAward(ToggleLevelAwardBubbleEvent e)
    {
        bool isMeant = e.IsEnabled || !e.RespectCurrencyType || e.Award is not { } award || award.Currency == ResourceTarget.CurrencyType;
        if (!ResourceTarget.IsBubleShowed() || !isMeant)
        {
            return;
        }
        if (e.ClearHighlight)
        {
            IsLit = false;
            CancelBulb();
        }
        ResourceTarget.DestroyBubble();
    }
}
