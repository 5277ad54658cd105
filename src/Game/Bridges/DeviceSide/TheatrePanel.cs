/*
 * Shows one scene from a rotating list, counts its seconds down and reports whether the player
 * stayed to the end. Open copies the template and stores onEnd, OnCreated notes the start time and
 * picks the scene, and OnFrame keeps the countdown current. The button, the back key and the timed
 * close all go through OnButtonClose, where the elapsed real time decides the result.
 */
namespace TavinWendle;

/// <summary>The village theatre: a curtain, a scene of some seconds, and what is left of it. Leaving early is allowed.</summary>
public sealed class TheatrePanel : DevicePanel
{
    public const string TemplateName = "TheatrePanel";

    private const string LastPlayKey = "Theatre/LastPlay";
    private const float SecondsBeforeClosing = 1.2f;

    private Action<bool>? m_onEnd;
    private double m_start;
    /// <summary>
    /// The countdown is never negative, so -1 makes the first frame write the texts.
    /// </summary>
    private int m_shownSeconds = -1;

    [Required, Doc("The seconds that are left.")] public Text Countdown { get; set; } = null!;
    [Required, Doc("What to do: stay, or take the reward.")] public Text Hint { get; set; } = null!;
    [Required, Doc("The scenes; each evening another one is given.")] public List<SceneObject> Plays { get; set; } = [];
    [Doc("Seconds of a scene.")] public float PlaySeconds { get; set; } = 14;

    private bool IsSeenToEnd => Clock.RealTime - m_start >= PlaySeconds;

    public static void Open(Action onStart, Action<bool> onEnd)
    {
        TheatrePanel panel = Library.Current.Template(TemplateName)!.Copy().GetComponent<TheatrePanel>()!;
        panel.m_onEnd = onEnd;
        Tweens.After(0, onStart);
    }

    public void OnButtonClose()
    {
        if (m_onEnd is { } end)
        {
            m_onEnd = null;
            GameSoundManager.PlayButtonClickEffect();
            Leave();
            end(IsSeenToEnd);
        }
    }

    public override void OnBackKey() => OnButtonClose();

    protected override void OnCreated()
    {
        base.OnCreated();
        m_start = Clock.RealTime;
        // With 3 scenes and 2 saved, (2 + 1) % 3 gives scene 0. Max keeps the divisor at 1 when
        // the list is empty.
        int play = (Preferences.GetInt(LastPlayKey) + 1) % Math.Max(1, Plays.Count);
        Preferences.SetInt(LastPlayKey, play);
        for (int i = 0; i < Plays.Count; i++)
        {
            Plays[i].Active = i == play;
        }
    }

    protected override void OnFrame()
    {
        // Rounded up: after 0.5 of 14 seconds it still shows 14, and 0 appears only when the whole
        // time has passed.
        int left = Math.Max(0, (int)Math.Ceiling(PlaySeconds - (Clock.RealTime - m_start)));
        if (left == m_shownSeconds)
        {
            return;
        }
        m_shownSeconds = left;
        Countdown.Value = left > 0 ? $"{left}" : "";
        Hint.Value = Translate(left > 0 ? "theatre.stay" : "theatre.end");
        if (left == 0)
        {
            // Reached once, since later frames return above with 0 already shown. If the player
            // closes first, m_onEnd is empty and the delayed call does nothing.
            Later(SecondsBeforeClosing, OnButtonClose);
        }
    }
}
