/*
 * Lays a prize on a cell and later sends it to its counter. The claim lands and finishes at once,
 * so the board plays on while the prize is in the air, and the later callbacks check that their
 * objects still exist. Apply books coins immediately; the counters are refreshed on arrival by
 * ShowCoins or ShowMoves, or straight away when there is no view to fly.
 */
namespace TavinWendle;

/// <summary>A prize lies on a cell.</summary>
public class GameBoardFieldRewardSpawnAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.1f;

    public virtual void Animate(GameBoardRenderer context)
    {
        // A record without a soul shows nothing but still finishes.
        if (AnimationData is GameBoardFieldRewardSpawnAnimationData { Soul: { } soul } data)
        {
            context.AddSoulGraphics(data.Point, soul);
        }
        context.Finish(this, Seconds);
    }
}

/// <summary>A prize flies to its counter. The board does not wait for it.</summary>
public class GameBoardFieldRewardClaimAnimation : GameBoardAnimation, IGameBoardAnimation, ILandingRecord
{
    private const float SecondsBefore = 0.01f;
    private const float SecondsOfMoves = 0.7f;
    private const float SecondsOfCoins = 0.5f;
    private const float SizeOfArrival = 0.45f;

    private static readonly Vector3 s_placeOnMoves = new(40, -17, 0);

    public float SecondsUntilLanding => 0;

    private FieldRewardSoul Soul => (FieldRewardSoul)((GameBoardFieldRewardClaimAnimationData)AnimationData!).Soul!;

    /// <summary>Coins are booked at once, and the counter shows them when they have arrived. Moves were given by the rules.</summary>
    public void Apply(GameBoard board)
    {
        if (Soul.Reward is { Currency: CurrencyType.Coin } coins)
        {
            CurrencyHelper.AddResource(coins.Currency, coins.Amount, "match_bonus", false);
        }
    }

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardFieldRewardClaimAnimationData data = (GameBoardFieldRewardClaimAnimationData)AnimationData!;
        FieldRewardSoul soul = Soul;
        Price reward = soul.Reward;
        // The landing comes before any branch, so it is reported even if the view is missing.
        context.Land(this);
        // The view is taken out of the matrix but not destroyed, as it still has to fly; End
        // destroys it on arrival.
        if (context.RemoveSoulGraphicsFromMatrix(data.Point, soul) is not FieldRewardBoardEntityView view)
        {
            if (reward.Currency == CurrencyType.Coin)
            {
                ShowCoins(reward.Currency);
            }
            else
            {
                ShowMoves(context);
            }
            context.AnimationCompleted(this);
            return;
        }
        // A length of 0 lets the board go on while the flight is still running.
        context.Finish(this, 0);
        GameSoundManager.PlayRewardEffect(CurrencyType.Unknown);
        view.AnimateHide();
        if (reward.Currency == CurrencyType.Coin)
        {
            FlyCoins(context, soul, view);
        }
        else
        {
            SceneObject? target = MovesWidget(context);
            // The target is a function because it is asked for only when the flight starts;
            // without a widget the prize just drifts by the offset from where it is.
            Fly(view, reward, () => (target?.Position ?? view.Host.Position) + s_placeOnMoves, SecondsOfMoves, () =>
            {
                GameSoundManager.PlayRewardEffect(CurrencyType.Moves);
                End(context, soul, view);
                ShowMoves(context);
            });
        }
    }

    private static void FlyCoins(GameBoardRenderer context, FieldRewardSoul soul, FieldRewardBoardEntityView view)
    {
        Price reward = soul.Reward;
        ResourceItem? item = context.GamePlayTopPanelResourcesController.OrNone()?.GetResourceItemByCurrency(reward.Currency);
        // A counter that hides itself is brought up for the flight and sent away again on arrival.
        if (item is { IsAutoShowHide: true })
        {
            item.SetVisableState(true, true, 0.3f, 0, false, 0);
        }
        Fly(view, reward, () => item.OrNone()?.Host.Position ?? view.Host.Position, SecondsOfCoins, () =>
        {
            if (item is { IsAutoShowHide: true } && item.Exists())
            {
                item.SetVisableState(false, true, 0.5f, 2, false, 0);
            }
            GameSoundManager.PlayRewardEffect(reward.Currency);
            EventDispatcher.Instance.Raise(new BagBulbEvent { type = reward.Currency });
            ShowCoins(reward.Currency);
            End(context, soul, view);
        });
    }

    /// <summary>
    /// With 120 coins booked and 20 of them still flying the counter shows 100, so it does not run
    /// ahead of prizes that are under way.
    /// </summary>
    private static void ShowCoins(CurrencyType currency) =>
        EventDispatcher.Instance.Raise(new UpdateResourceValueEvent { Currency = currency, Total = CurrencyHelper.GetResourceAmount(currency) - StillToCome.Flying(currency) });

    /// <summary>
    /// If the view is gone before the start, neither the flight nor onArrival happens.
    /// </summary>
    private static void Fly(FieldRewardBoardEntityView view, Price reward, Func<Vector3> target, float seconds, Action onArrival) =>
        Tweens.After(SecondsBefore, () =>
        {
            if (!view.Exists())
            {
                return;
            }
            // Amounts below 1 fly without a popup.
            if (reward.Amount >= 1)
            {
                EarnPopup.Create(reward.Currency, reward.Amount, view.Host.Position);
            }
            view.Host.ScaleTo(SizeOfArrival, seconds);
            // Only X and Y are taken from the target; the view keeps its own depth.
            view.Host.MoveTo(target() with { Z = view.Host.Position.Z }, seconds).Ease(Ease.InOutQuad).OnEnd(onArrival);
        });

    private static void End(GameBoardRenderer context, FieldRewardSoul soul, FieldRewardBoardEntityView view)
    {
        if (context.Exists() && view.Exists())
        {
            context.DestroySoulGraphics(soul, view);
        }
    }

    private static SceneObject? MovesWidget(GameBoardRenderer context) => context.GamePlayTopPanel.OrNone()?.TargetMovesLimit;

    /// <summary>The counter shows the new number only now.</summary>
    private static void ShowMoves(GameBoardRenderer context)
    {
        if (context.Exists())
        {
            MovesWidget(context)?.GetComponent<TargetUIObject>()?.MissionManualOffset = 0;
            if (GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is { } moves)
            {
                // The number stays the same; assigning it only runs the setter once more.
                moves.CurrentValue = moves.CurrentValue;
            }
        }
    }
}
