namespace TavinWendle;

/// <summary>
/// A panel of the device lies over the whole game. While it is open, the back key belongs to it, and it hears the player even if the game below
/// only shows something.
/// </summary>
public abstract class DevicePanel : Component
{
    private const float SecondsToShow = 0.28f;
    private const float SecondsToLeave = 0.16f;
    private const float Small = 0.75f;

    private readonly Sight m_sight = new();
    private SceneObject? m_ownSwitch;

    private static List<DevicePanel> Open => RunningGame.Single<OpenPanels>().Panels;

    /// <summary>The panel that lies on top.</summary>
    public static DevicePanel? Top => Open.Count > 0 ? Open[^1] : null;

    /// <summary>What the back key does. To a question it says no.</summary>
    public abstract void OnBackKey();

    /// <summary>The same as the back key, but not the second tap on the button that opened it.</summary>
    public void OnTapBeside()
    {
        if (m_sight.WasSeen(Sight.OfThing))
        {
            OnBackKey();
        }
        else
        {
            Input.RefuseClick();
        }
    }

    protected override void OnCreated()
    {
        Open.Add(this);
        m_sight.Begin();
        m_ownSwitch = new SceneObject(nameof(EventSystem), Host);
        m_ownSwitch.Add<EventSystem>();
        Host.Add<CanvasGroup>().Alpha = 0;
        Host.GetComponent<CanvasGroup>()!.FadeTo(1, SecondsToShow / 2);
        Host.Find<LargerInWideWindow>()?.Share = Small;
        GrowTo(1, SecondsToShow, Ease.OutBack);
    }

    protected override void OnDestroyed() => Open.Remove(this);

    /// <summary>Closed at once; only its picture still fades.</summary>
    protected void Leave()
    {
        SceneObject picture = Host;
        CanvasGroup group = picture.GetComponent<CanvasGroup>()!;
        group.TakesPointer = false;
        m_ownSwitch?.Destroy();
        GrowTo(Small, SecondsToLeave, Ease.InBack);
        group.FadeTo(0, SecondsToLeave).OnEnd(() => picture.Destroy());
        picture.Remove(this);
    }

    private void GrowTo(float share, float seconds, Ease ease)
    {
        if (Host.Find<LargerInWideWindow>() is { } frame)
        {
            Tweens.To(frame.Host, () => frame.Share, share, seconds, float.Lerp, now => frame.Share = now).Ease(ease);
        }
    }

    private sealed class OpenPanels
    {
        public List<DevicePanel> Panels { get; } = [];
    }
}
