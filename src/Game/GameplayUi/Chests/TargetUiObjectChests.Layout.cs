/*
 * Holds the sizes and places of the chests, the label and the bar, and the moves between them. The
 * virtual methods give numbers for a chest or for the active index, and the Fix methods, Settle
 * and MoveUp apply them. ActivateChest and OpenChest decide which of these run.
 */
namespace TavinWendle;

// All chests stand on the bar, and the last is the largest.
public partial class TargetUiObjectChests
{
    /// <summary>
    /// Grows by 0.04 with each chest: 0.52 for the first, 0.64 for the fourth.
    /// </summary>
    public virtual float GetTargetChestScale(int index, int activeIndex) => 0.52f + (0.04f * index);

    public virtual float GetTargetWidthForProgressLabel(int activeIndex) => activeIndex switch { 0 => 158, 1 => 210, _ => 264 };

    /// <summary>How far a full bar reaches: to the active chest.</summary>
    public virtual float GetProgressBarPercentOffset(int activeIndex) => activeIndex switch { 0 => 0.41f, 1 => 0.64f, 2 => 0.89f, _ => 1 };

    /// <summary>
    /// Moves with the scale, so the foot of a chest stays on the same line: 17.16 at a scale of
    /// 0.52.
    /// </summary>
    public virtual float GetYLocalPositionForChest(int index, int activeIndex) => FootOfChest * GetTargetChestScale(index, activeIndex);

    protected virtual void FixChestsPositions(int activeChestIndex, bool isAnimate)
    {
        for (int i = 0; isAnimate && i < Chests.Count; i++)
        {
            // OpenChest calls this while the active chest opens, so that one is left alone.
            if (i != activeChestIndex)
            {
                Settle(i, activeChestIndex);
            }
        }
    }

    protected virtual void FixProgressLabelRect(int activeChestIndex, bool isAnimate)
    {
        Vector2 size = new(GetTargetWidthForProgressLabel(activeChestIndex), LabelHeight);
        if (isAnimate)
        {
            // Ends an earlier resize, which would pull the label towards another width.
            Tweens.Kill(MissionProgressLabelRect);
            MissionProgressLabelRect.SizeTo(size, 0.5f).Id(MissionProgressLabelRect);
        }
        else
        {
            MissionProgressLabelRect.Size = size;
        }
    }

    protected virtual void FixProgressBar(int activeChestIndex, bool isAnimate) =>
        MissionProgressBarView.ProgressBarPercentOffset = GetProgressBarPercentOffset(activeChestIndex);

    private void Settle(int index, int activeIndex)
    {
        SceneObject chest = Chests[index].Host;
        Tweens.Kill(chest);
        chest.ScaleTo(GetTargetChestScale(index, activeIndex), 0.5f);
        chest.MoveLocalTo(new Vector3(0, GetYLocalPositionForChest(index, activeIndex), 0), 0.3f, Axes.Y);
    }

    private void MoveUp(SceneObject chest, float delay)
    {
        float scale = GetTargetChestScale(m_activeChestIndex, m_activeChestIndex);
        float y = GetYLocalPositionForChest(m_activeChestIndex, m_activeChestIndex);
        Tweens.Kill(chest);
        // After the delay the chest grows to one and a half times its scale in 0.2 seconds, and
        // the shine comes on at that peak. The times given to At include the delay, as they count
        // from the start of the sequence. The shine goes off one second after the chest has
        // settled.
        Tweens.Sequence(chest)
            .Delay(delay)
            .Then(chest.ScaleTo(1.5f * scale, 0.2f).Ease(Ease.OutBack))
            .Then(chest.ScaleTo(scale, 2 / 15f).Ease(Ease.Linear))
            .At(delay, chest.MoveLocalTo(new Vector3(0, y, 0), 0.3f, Axes.Y))
            .At(delay + 0.2f, () => ShineBehind(chest))
            .Delay(1)
            .Then(() => CommonShineView.Active = false);
    }

    private void ShineBehind(SceneObject chest)
    {
        CommonShineView.Active = true;
        CommonShineView.LocalPosition = chest.LocalPosition with { Z = 0 };
        // Puts the shine just before the chest in their order; the limit keeps a chest at 0 from
        // asking for -1.
        CommonShineView.Index = Math.Max(0, chest.Index - 1);
    }
}
