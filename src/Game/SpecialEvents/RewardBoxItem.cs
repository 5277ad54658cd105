/*
 * Shows one reward and sends it off in two steps, of which Init must come first. Init builds the
 * picture, lays its renderers over the nearest canvas and prepares the flight. Apply shrinks that
 * picture, flashes at its place and starts the prepared flight. The picture and the flight are
 * kept in fields between the two calls.
 */
namespace TavinWendle;

/// <summary>One thing out of a box: it is shown with its amount, and then bursts into copies that fly to their counter or slot.</summary>
public class RewardBoxItem : Component
{
    private const string DialogsLayer = "Dialogs";
    private const float SecondsToShrink = 0.35f;
    private const float SecondsBeforeFlash = 0.175f;
    private const float SecondsBeforeCopies = 0.425f;

    private Price m_reward;
    private SceneObject m_currentPiece = null!;
    private RewardFlight m_flight = null!;

    [Required, Doc("The thing itself hangs here.")]
    public SceneObject PieceHost { get; set; } = null!;

    [Required, Doc("How much it is.")]
    public Text AmountLabel { get; set; } = null!;

    /// <summary>
    /// Without a canvas above it this is 0 + 1 = 1.
    /// </summary>
    private int OrderAbove => (Host.FindParent<Canvas>()?.Order ?? 0) + 1;

    /// <summary>The balance was changed before.</summary>
    public virtual void Init(CurrencyType currency, int amount)
    {
        m_reward = new Price(currency, amount);
        AmountLabel.Value = currency == CurrencyType.InfiniteLives ? RewardHelper.GetInfiniteLivesTimeAsText(amount) : $"x{amount}";
        m_currentPiece = RewardItem.Create(currency, parent: PieceHost);
        foreach (Renderer renderer in m_currentPiece.FindAll<Renderer>(inactive: true))
        {
            (renderer.Layer, renderer.Order) = (DialogsLayer, OrderAbove);
        }
        m_flight = RewardFlight.Create(m_reward);
        m_flight.IsFromBox = true;
        ShowCounter();
    }

    public virtual void Apply()
    {
        // Place and order are read now, because the picture is removed after 0.35 seconds, and the
        // copies start from here at 0.425.
        Vector3 place = m_currentPiece.Position;
        int order = OrderAbove;
        m_currentPiece.ScaleTo(0, SecondsToShrink).Ease(Ease.InBack).OnEnd(() => RewardItem.Remove(m_currentPiece));
        Tweens.Sequence(m_flight)
            .At(SecondsBeforeFlash, () => RewardItem.Flash(place, DialogsLayer, order))
            .At(SecondsBeforeFlash, AmountLabel.FadeTo(0, 0.2f))
            .At(SecondsBeforeCopies, () => m_flight.Start(place, DialogsLayer, order + 1, static () => { }));
    }

    /// <summary>Counters that are usually away come for the moment; on a map only those that may.</summary>
    private void ShowCounter()
    {
        const float FadeSeconds = 0.5f;
        const float SecondsOfCounter = 6;
        // Nothing happens if the flight has no counter or the counter lacks IsAutoShowHide. With
        // IsAutoShow it comes on a map too; without it, on other scenes alone.
        if (m_flight.Counter?.GetComponent<ResourceItem>() is { IsAutoShowHide: true } counter
            && (counter.IsAutoShow || !ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene)))
        {
            counter.SetVisableState(true, true, FadeSeconds, 0, true, SecondsOfCounter);
        }
    }
}
