/*
 * Makes a counter swell to 1.15 and shrink to 0.95, about 0.12 seconds in all, when an event names
 * its object.
 */
namespace TavinWendle;

/// <summary>A counter gives a start whenever an icon lands on it.</summary>
public sealed class BulbImage : Component
{
    private bool m_startBulb;

    protected override void OnStarted() => this.Hear<BulbImageEvent>(OnBulbImage);

    private void OnBulbImage(BulbImageEvent e)
    {
        // Icons that land during a start are ignored, so two sequences never pull at the scale
        // together.
        if (e.ObjectForBulbAnimation != Host || m_startBulb)
        {
            return;
        }
        m_startBulb = true;
        Tweens.Sequence().Then(Host.ScaleTo(1.15f, 0.08f).Ease(Ease.OutExpo)).Then(Host.ScaleTo(0.95f, 0.04f)).OnEnd(() =>
        {
            Host.Scale = Vector3.One;
            m_startBulb = false;
        });
    }
}
