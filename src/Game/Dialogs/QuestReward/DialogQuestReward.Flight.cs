/*
 * Sends copies of the reward from the box to the counter of its currency. StartFlight settles what
 * the copies share, the goal and the final scale, and calls Fly for each index. Fly makes one
 * piece and queues its whole way as a tween sequence, so the copies overlap in time and differ in
 * their starting delay. The copy with the last index calls FinishHide, so at least one copy is
 * needed for the dialog to end this way.
 */
namespace TavinWendle;

// Copies of the reward leave the box one after the other and land on the counter.
public sealed partial class DialogQuestReward
{
    private const float SecondsBetweenCopies = 0.15f;
    private const float RiseSeconds = 0.35f;
    private const int OrdersAboveDialog = 3;

    private void StartFlight(int copies)
    {
        SceneObject? counter = ShopAnimationTarget.Instance?.GetTarget(m_price.Currency)?.Target;
        Image? icon = counter?.GetComponent<ResourceItem>()?.Image ?? counter?.GetComponent<Image>();
        // The copy should end as wide as the counter's icon: an icon 60 wide with a sprite 120
        // wide gives 0.5. Without an icon or sprite the scale is 1.
        float scale = icon?.Sprite is { } sprite ? icon.Rect.FullSize.X / sprite.Size.X : 1;
        // Without a counter the copies fly up from the box by half the height of the view.
        Vector3 goal = counter?.Position ?? Content.Host.Position + new Vector3(0, Camera.Main.ViewSize.Y / 2, 0);
        for (int i = 0; i < copies; i++)
        {
            Fly(i, copies, goal, scale, counter);
        }
    }

    private void Fly(int index, int copies, Vector3 goal, float scale, SceneObject? counter)
    {
        Vector3 box = Content.Host.Position;
        Piece piece = PieceFactory.Instance.FastInstantiate(CurrencyHelper.CurrencyToPiece(m_price.Currency), box)!.GetComponent<Piece>()!;
        SceneObject copy = piece.Host;
        // Nothing shows until the delay is over and the first tween makes it grow.
        copy.Scale = Vector3.Zero;
        copy.GetComponent<Animator>()?.Enabled = false;
        foreach (Renderer renderer in copy.FindAll<Renderer>(inactive: true))
        {
            renderer.Layer = DialogCanvas.Layer;
            // Later copies are drawn over earlier ones: index 0 gets 3 above the dialog, index 2
            // gets 5.
            renderer.Order = DialogCanvas.Order + index + OrdersAboveDialog;
        }
        float aside = RandomUtils.Boolean() ? RandomUtils.FloatRange(30, 100) : -RandomUtils.FloatRange(60, 100);
        Vector3 firstStop = box + new Vector3(aside, RandomUtils.FloatRange(20, 60), 0);
        Tweens.Sequence()
            .Delay(index * SecondsBetweenCopies)
            .Then(() => GameSoundManager.PlayRewardEffect(m_price.Currency))
            .Then(copy.ScaleTo(1.1f, RiseSeconds).Ease(Ease.OutBack))
            .With(copy.MoveTo(firstStop, RiseSeconds).Ease(Ease.OutSine))
            .Then(copy.ScaleTo(scale, 1).Ease(Ease.InExpo))
            .With(copy.MoveTo(goal, 1).Ease(Ease.InExpo))
            .Then(() =>
            {
                // The same for all copies: with five it is 4 * 0.15 + 0.35 = 0.95 seconds, when
                // the last one has finished rising.
                float startDelay = (copies - 1) * SecondsBetweenCopies + RiseSeconds;
                RewardHelper.RaiseFinishEvents(m_price.Currency, index, copies, m_price.Amount, startDelay);
                GameSoundManager.PlayRewardEffect(m_price.Currency);
                EventDispatcher.Instance.Raise(new BulbImageEvent { ObjectForBulbAnimation = counter });
            })
            .Then(copy.ScaleTo(0, 0.1f).Ease(Ease.OutBack))
            .OnEnd(() =>
            {
                if (piece.Exists())
                {
                    PieceFactory.Instance.FastDestroy(piece);
                }
                // All copies take equally long, so the last to start is also the last to land.
                if (index + 1 == copies)
                {
                    FinishHide();
                }
            });
    }
}
