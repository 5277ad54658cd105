/*
 * Switches a stage between its reached and its coming look, and reads from its own name what it
 * belongs to. The event, the stage and the icon mark are set in OnStarted, so they hold their
 * defaults until then.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>
/// What an event builds, as it stands at one stage. Its template's name says of which event and stage it is:
/// "Spring_Stage_3", or "Spring_StageIcon_3" for the small one.
/// </summary>
public class SpecialEventObjectView : Component
{
    [Doc("The opening of the event shows this stage.")]
    public bool IsKeyFrame { get; set; }

    [Doc("Its size between the frame of a board and the beam. Whatever is tall needs a smaller one.")]
    public float SizeAboveBoard { get; set; } = 1;

    [Doc("The look of a stage that the player has reached.")]
    public SceneObject? ActiveView { get; set; }

    [Doc("The look of a stage that is still to come.")]
    public SceneObject? UnactiveView { get; set; }

    [Doc("What the opening of the event carries off: the same without the ground.")]
    public SceneObject? LooseView { get; set; }

    public string CurrentEventUid { get; set; } = "";

    public int CurrentStage { get; set; }

    public bool IsIcon { get; set; }

    public virtual void SetViewState(bool state)
    {
        // Both looks must be there; with one missing, neither is touched.
        if (ActiveView is not null && UnactiveView is not null)
        {
            ActiveView.Active = state;
            UnactiveView.Active = !state;
        }
    }

    public virtual void SetAlphaForUnActiveState(float alpha) => SetAlphaForTransform(UnactiveView, alpha);

    public virtual void SetAlphaForActiveState(float alpha) => SetAlphaForTransform(ActiveView, alpha);

    /// <summary>
    /// A missing look, or one without a Drawable, is passed over.
    /// </summary>
    public static void SetAlphaForTransform(SceneObject? target, float alpha) => target?.GetComponent<Drawable>()?.Alpha = alpha;

    protected override void OnStarted()
    {
        // "Spring_Stage_3(Clone)" splits into Spring, Stage, 3 and "Clone)", so a copy's ending
        // does no harm. The event's part must hold no underscore: "Spring_Fair_Stage_3" would put
        // "Stage" where the number is expected, and parsing would throw.
        string[] parts = Host.Name.Split(['_', '('], StringSplitOptions.RemoveEmptyEntries);
        CurrentEventUid = parts[0];
        CurrentStage = int.Parse(parts[2], CultureInfo.InvariantCulture);
        IsIcon = Host.Name.Contains("StageIcon", StringComparison.Ordinal);
    }
}
