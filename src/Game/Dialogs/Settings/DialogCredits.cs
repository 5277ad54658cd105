/*
 * Fills the credits and lets them scroll by themselves in a loop. CreateAndShow sets the texts and
 * has StartScroll run when the show animation is over; until then the dialog counts as paused.
 * From there OnFrame counts m_time down from 60 seconds and turns it into the scroll position,
 * from 1 to 0. Pause stops this, and Play takes the time back from wherever the scroll view
 * stands.
 */
namespace TavinWendle;

/// <summary>Who made the game. The text goes by itself until the player takes hold of it.</summary>
public sealed class DialogCredits : DialogGeneric2
{
    private const float m_duration = 60;

    private float m_time;
    private bool m_isPaused = true;

    [Required, Doc("Those who made the game.")] public Text MessageTeam { get; set; } = null!;
    [Required, Doc("Those who lent their tools.")] public Text MessageTeamQuorvane { get; set; } = null!;
    [Required, Doc("The small print.")] public Text MessageTrademark { get; set; } = null!;
    [Required, Doc("The version.")] public Text MessageVersion { get; set; } = null!;
    [Required, Doc("Holds the texts.")] public ScrollView Scroll { get; set; } = null!;

    public static DialogCredits CreateAndShow()
    {
        DialogCredits dialog = CreateCanvasAndCreateDialog("Dialogs/DialogCredits").Find<DialogCredits>()!;
        dialog.AddTitle(Translate("dialog.credits.title")).SetCallbackOnEvent(DialogState.EndShowAnimation, dialog.StartScroll);
        dialog.MessageTeam.Value = WithTags("dialog.credits.message.team");
        dialog.MessageTeamQuorvane.Value = WithTags("dialog.credits.message.teamQuorvane");
        dialog.MessageTrademark.Value = Translate("dialog.credits.message.trademark");
        dialog.MessageVersion.Value = Translate("dialog.credits.message.version")
            .Replace("XX.XX.XX", Versions.GetUserFriendlyGameVersion(), StringComparison.Ordinal);
        return dialog;
    }

    public void Pause() => m_isPaused = true;

    /// <summary>Goes on from where the player left the text.</summary>
    public void Play()
    {
        // The reverse of what OnFrame does: a position of 0.25 leaves 15 of the 60 seconds.
        m_time = Scroll.Position.Y * m_duration;
        m_isPaused = false;
    }

    protected override void OnFrame()
    {
        if (m_isPaused)
        {
            return;
        }
        m_time -= Clock.Step;
        // At the end the text starts over from position 1.
        if (m_time <= 0)
        {
            m_time = m_duration;
        }
        Scroll.Position = new Vector2(Scroll.Position.X, m_time / m_duration);
    }

    /// <summary>
    /// The translations write their tags in braces: {b} becomes &lt;b&gt;.
    /// </summary>
    private static string WithTags(string key) => Translate(key).Replace('{', '<').Replace('}', '>');

    private void StartScroll()
    {
        m_time = m_duration;
        m_isPaused = false;
    }
}
