namespace TavinWendle;

/// <summary>Shows how much of a currency has arrived. What lands is counted up, and what is spent goes at once.</summary>
[Needs(typeof(Text))]
public class CurrencyCounter : Component
{
    private int m_shown;
    private int? m_end;

    [Doc("What it counts.")]
    public CurrencyType Currency { get; set; } = CurrencyType.Coin;

    private int Arrived => StillToCome.Arrived(Currency);

    protected override void OnStarted()
    {
        this.Hear<UpdateResourceValueEvent>(e => Follow(e.Currency), ListnerPriority.Low);
        this.Hear<UpdateAccordanceWithMapDefForUiEvent>(e => Follow(e.ItemType));
        // What a level has paid has been taken, and not all of it flies.
        this.Hear<ResourcesDeliveryStartedEvent>(_ => Follow(Currency));
        this.Hear<UpdateTextResourceWidthAnimationEvent>(OnLanded);
        Show(Arrived);
    }

    private void Follow(CurrencyType currency)
    {
        if (currency == Currency && Arrived is var arrived && !(arrived >= m_end))
        {
            StopCounting();
            Show(arrived);
        }
    }

    private void OnLanded(UpdateTextResourceWidthAnimationEvent e)
    {
        if (e.type != Currency)
        {
            return;
        }
        StopCounting();
        m_end = Arrived;
        Tweens.Value(m_shown, m_end.Value, e.startDelay, Show).Id(this).OnEnd(() =>
        {
            m_end = null;
            // Whoever waits for the end of the counting hears it now.
            CurrencyHelper.AddResource(Currency, 0, null, isUpdateEvent: true);
        });
    }

    private void StopCounting()
    {
        Tweens.Kill(this);
        m_end = null;
    }

    private void Show(int amount)
    {
        m_shown = amount;
        GetComponent<Text>()!.Value = $"{amount}";
    }
}
