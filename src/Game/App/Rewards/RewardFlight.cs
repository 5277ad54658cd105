namespace TavinWendle;

/// <summary>
/// Copies of a reward leave a place one after the other and land on their counter, or in the slot beside the board. If the
/// scene goes meanwhile, the flight and all that it holds go with it.
/// </summary>
public sealed class RewardFlight : Component
{
    private const float SecondsBetweenCopies = 0.15f;
    private const float SecondsToScatter = 0.35f;
    private const float SecondsOfWay = 1;
    private const float SecondsToSlotFromBox = 1.5f;

    private Price m_reward;
    private RegionForPiece? m_place;
    private int m_copies;
    private Action m_onEnd = static () => { };

    /// <summary>Where they land without a counter; if that is nowhere either, they vanish where they are.</summary>
    public Vector3? Goal { get; set; }

    /// <summary>The copies' size on arrival.</summary>
    public float GoalScale { get; set; } = 1;

    public SceneObject? Counter { get; private set; }

    public InventoryItem? Slot { get; private set; }

    /// <summary>The slot was empty: it shows the first one that arrives.</summary>
    public bool IsSlotEmpty { get; set; }

    /// <summary>The reward came out of a box, and no dialog about it is open. Its copies shake where they land, also on a counter.</summary>
    public bool IsFromBox { get; set; }

    /// <summary>Finds the counter of a currency on the screen, else its slot beside the board.</summary>
    public static RewardFlight Create(Price reward)
    {
        RewardFlight flight = new SceneObject(nameof(RewardFlight)).Add<RewardFlight>();
        flight.m_reward = reward;
        flight.m_copies = RewardHelper.GetCount(reward.Amount);
        if (ShopAnimationTarget.Instance?.GetTarget(reward.Currency)?.Target is { } counter)
        {
            Image? icon = counter.GetComponent<ResourceItem>()?.Image ?? counter.GetComponent<Image>();
            flight.Counter = counter;
            flight.GoalScale = icon?.Sprite is { } sprite ? icon.Rect.FullSize.X / sprite.Size.X : 1;
        }
        else if (GameManager.Instance.GameBoard.OrNone()?.GetInventoryItem(reward.Currency) is { } slot)
        {
            flight.Slot = slot;
            // The open bag lies over the slots, and shows all boosters itself.
            flight.m_place = Scene.Find<InventoryInShop>()?.Slots.Find(one => one.CurrentType == slot.CurrentType) ?? (RegionForPiece)slot;
            flight.GoalScale = flight.m_place.GetPieceScale();
            flight.IsSlotEmpty = slot.AvailableCount - reward.Amount < 1;
        }
        return flight;
    }

    /// <summary>The copies are drawn in this layer from this order on.</summary>
    public void Start(Vector3 from, string layer, int order, Action onEnd)
    {
        m_onEnd = onEnd;
        if (m_copies <= 0)
        {
            End();
            return;
        }
        if (IsFromBox)
        {
            Later(SecondsToSlotFromBox, FillSlot);
        }
        for (int i = 0; i < m_copies; i++)
        {
            Fly(i, from, layer, order + i);
        }
    }

    private void Fly(int index, Vector3 from, string layer, int order)
    {
        SceneObject copy = RewardItem.Create(m_reward.Currency, from);
        copy.Scale = Vector3.Zero;
        copy.GetComponent<Animator>()?.Enabled = false;
        foreach (Renderer renderer in copy.FindAll<Renderer>(inactive: true))
        {
            (renderer.Layer, renderer.Order) = (layer, order);
        }
        float aside = RandomUtils.Boolean() ? RandomUtils.FloatRange(30, 100) : -RandomUtils.FloatRange(60, 100);
        Tweens.Sequence()
            .Delay(index * SecondsBetweenCopies)
            .Then(PlaySound)
            .Then(copy.ScaleTo(1.1f, SecondsToScatter).Ease(Ease.OutBack))
            .With(copy.MoveTo(from + new Vector3(aside, RandomUtils.FloatRange(20, 60), 0), SecondsToScatter).Ease(Ease.OutSine))
            .OnEnd(() => Tweens.Sequence()
                .Then(copy.ScaleTo(GoalScale, SecondsOfWay).Ease(Ease.InExpo))
                .With(copy.MoveTo(FindGoal(copy) ?? copy.Position, SecondsOfWay).Ease(Ease.InExpo))
                .Then(() => Land(index))
                .Then(Slot is null && !(IsFromBox && Counter is not null)
                    ? copy.ScaleTo(0, 0.1f).Ease(Ease.OutBack)
                    : copy.Punch(new Vector3(0.15f, 0.1f, 0.15f), 0.4f))
                .OnEnd(() => Leave(copy, index)));
    }

    // Counters may still be on their way when the copies start.
    private Vector3? FindGoal(SceneObject copy) => Counter.OrNone()?.Position
        ?? (m_place.OrNone() is { } place && copy.GetComponent<Piece>() is { } piece ? place.PlaceFor(piece) + place.GetDefaultSpritePosition() : Goal);

    private void Land(int index)
    {
        float seconds = (m_copies - 1) * SecondsBetweenCopies + SecondsToScatter;
        if (IsFromBox)
        {
            RewardHelper.RaiseFinishEventsOfBox(m_reward.Currency, index, m_copies, m_reward.Amount, seconds);
        }
        else
        {
            RewardHelper.RaiseFinishEvents(m_reward.Currency, index, m_copies, m_reward.Amount, seconds);
        }
        PlaySound();
        if (Counter is not null)
        {
            EventDispatcher.Instance.Raise(new BulbImageEvent { ObjectForBulbAnimation = Counter });
        }
    }

    private void Leave(SceneObject copy, int index)
    {
        RewardItem.Remove(copy);
        if (index == 0 && !IsFromBox)
        {
            FillSlot();
        }
        if (index == m_copies - 1)
        {
            End();
        }
    }

    private void FillSlot()
    {
        if (IsSlotEmpty && Slot.Exists())
        {
            Slot!.CreateNewPiece();
        }
    }

    private void End()
    {
        if (this.Exists())
        {
            Host.Destroy();
            m_onEnd();
        }
    }

    private void PlaySound() => GameSoundManager.PlayRewardEffect(m_reward.Currency);
}
