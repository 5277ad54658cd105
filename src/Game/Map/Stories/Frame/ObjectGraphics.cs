using Config;

namespace TavinWendle;

/// <summary>The look of a story object that is rebuilt before the player's eyes.</summary>
public abstract class ObjectGraphics : MapObjectBatch
{
    /// <summary>What is seen of the land while something is rebuilt.</summary>
    protected const float WidthOfView = 460;
    protected const float HeightOfView = 620;

    [Doc("The camera goes close to it when a rebuilding begins.")]
    public SceneObject? ZoomAnimationPoint { get; set; }

    /// <summary>What was paid has begun to circle.</summary>
    public virtual void OnSpinEffectTransition()
    {
    }

    /// <summary>In the flash of the rebuilding, just before the new look is shown.</summary>
    public virtual void OnSpinEffectExplosion()
    {
    }

    public void StartZoom() => ZoomTo(ZoomAnimationPoint);

    /// <summary>What was paid circles the object, and in a flash the new look stands there. Then the story goes on.</summary>
    public void AnimateRebuildingUsingSpinEffect(SpinEffect2 effect, FsmState stateToSet, SceneObject? focusPoint, SceneObject? fixedHost, SceneObject? brokenHost)
    {
        Play(Rebuild());

        IEnumerable<Wait> Rebuild()
        {
            yield return Spin(effect, focusPoint, fixedHost, brokenHost);
            StoryVerbs.Next(stateToSet);
        }
    }

    /// <summary>The same within a scene of its own: answers a wait for the end of the celebration.</summary>
    protected Wait Spin(SpinEffect2 effect, SceneObject? focusPoint = null, SceneObject? fixedHost = null, SceneObject? brokenHost = null)
    {
        StartZoom();
        ZoomTo(focusPoint);
        IDisposable view = GoNearWithHero(focusPoint ?? ZoomAnimationPoint ?? effect.Host, WidthOfView, HeightOfView);
        if (effect.Items.Count == 0)
        {
            effect.Items = [.. LastPaid().SelectMany(IconsOf)];
        }
        Rect[] parts = [.. (brokenHost ?? fixedHost)?.FindAll<SpriteRenderer>(inactive: true).Select(static part => part.Bounds) ?? []];
        IDisposable? room = parts.Length == 0 ? null : StoryVerbs.Hero.MakeRoom(Rect.Around(parts));
        bool isOver = false;
        effect.Run(
            OnSpinEffectTransition,
            onStartCallbackExplosion: () =>
            {
                OnSpinEffectExplosion();
                brokenHost?.Active = false;
                fixedHost?.Active = true;
            },
            onEndCallback: () =>
            {
                view.Dispose();
                room?.Dispose();
                isOver = true;
            });
        return Wait.Until(() => isOver);
    }

    /// <summary>An object may ask for one thing after another.</summary>
    private List<Price> LastPaid()
    {
        string last = UserManager.Instance.GetValue(UMFields.FSM_PAYMENTS).Split('@')[^1];
        IReadOnlyList<PriceContainer> prices = GetComponents<PriceContainer>();
        return (prices.FirstOrDefault(price => price.Tag == last) ?? prices.FirstOrDefault())?.Prices ?? [];
    }

    /// <summary>More of them would hide what they circle.</summary>
    private static IEnumerable<CurrencyType> IconsOf(Price price)
    {
        const int Most = 5;
        return Enumerable.Repeat(price.Currency, Math.Min(price.Amount, Most));
    }

    private static void ZoomTo(SceneObject? point)
    {
        if (point is not null)
        {
            EventDispatcher.Instance.Raise(new MapZoomToTransformEvent { Transform = point });
        }
    }
}
