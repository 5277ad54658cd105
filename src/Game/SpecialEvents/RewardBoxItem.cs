namespace TavinWendle;

/// <summary>One thing out of a box: it is shown with its amount, and then bursts into copies that fly to their counter or slot.</summary>
public class RewardBoxItem : Component
{
    private const string DialogsLayer = "Dialogs";
    private const float SecondsToShrink = 0.35f;
    private const float SecondsBeforeFlash = 0.175f;
    private const float SecondsBeforeCopies = 0.425f;

    private Price m_reward;
    private SceneObject? m_currentPiece;
    private RewardFlight m_flight = null!;

    [Required, Doc("The thing itself hangs here.")]
    public SceneObject PieceHost { get; set; } = null!;

    [Required, Doc("How much it is.")]
    public Text AmountLabel { get; set; } = null!;

    private int OrderAbove => (Host.FindParent<Canvas>()?.Order ?? 0) + 1;

    /// <summary>The balance was changed before.</summary>
    public virtual void Init(CurrencyType currency, int amount)
    {
        m_reward = new Price(currency, amount);
        AmountLabel.Value = currency == CurrencyType.InfiniteLives ? RewardHelper.GetInfiniteLivesTimeAsText(amount) : $"x{amount}";
        if (CurrencyHelper.CurrencyToPiece(currency) is var kind && kind != PieceType.None)
        {
            m_currentPiece = PieceFactory.Instance.FastInstantiate(kind, default, PieceHost);
            foreach (Renderer renderer in m_currentPiece?.FindAll<Renderer>(inactive: true) ?? [])
            {
                (renderer.Layer, renderer.Order) = (DialogsLayer, OrderAbove);
            }
        }
        m_flight = RewardFlight.Create(m_reward);
        ShowCounter();
    }

    public virtual void Apply()
    {
        if (m_currentPiece is not { } shown)
        {
            return;
        }
        Vector3 place = shown.Position;
        int order = OrderAbove;
        shown.ScaleTo(0, SecondsToShrink).Ease(Ease.InBack).OnEnd(() => PieceFactory.Instance.FastDestroy(shown.GetComponent<Piece>()!));
        Tweens.Sequence(m_flight)
            .At(SecondsBeforeFlash, () => ParticleFactory.Instance.Play(ParticleNames.BigFlash, place, autoDestroy: true, autoload: true))
            .At(SecondsBeforeFlash, AmountLabel.FadeTo(0, 0.2f))
            .At(SecondsBeforeCopies, () => m_flight.Start(place, DialogsLayer, order, static () => { }));
    }

    /// <summary>Counters that are usually away come for the moment; on a map only those that may.</summary>
    private void ShowCounter()
    {
        const float FadeSeconds = 0.5f;
        const float SecondsOfCounter = 6;
        if (m_flight.Counter?.GetComponent<ResourceItem>() is { IsAutoShowHide: true } counter
            && (counter.IsAutoShow || !ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene)))
        {
            counter.SetVisableState(true, true, FadeSeconds, 0, true, SecondsOfCounter);
        }
    }
}
