/*
 * Makes a figure vanish, appear, or do one after the other, as a chain of timed steps. DoAction
 * first corrects the delay, then hands the Teleport iterator to Perform. Teleport hides Target,
 * lets Move change place and direction while nothing is seen, and then shows the figure. Fade only
 * starts a change of alpha, so Teleport itself waits for its end and then switches the group's
 * forced updates off.
 */
namespace TavinWendle;

public enum TeleportAction
{
    HideAndShow = 0,
    Hide = 1,
    Show = 2,
}

public enum TeleportMode
{
    /// <summary>The same figure appears again, somewhere else.</summary>
    MoveTarget = 0,

    /// <summary>Another figure appears instead.</summary>
    TwoTargets = 1,
}

/// <summary>
/// A figure vanishes and appears somewhere else, or only one of the two. Once begun it goes on, whatever becomes of the
/// scenario.
/// </summary>
[ContentName("Teleport", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorTeleportAction : AnimatorActionWithTarget
{
    /// <summary>
    /// Keeps the pause above zero and above the fade time.
    /// </summary>
    private const float LeastDelay = 0.0001f;
    private const float ParticleSeconds = 2;

    [Doc("What the figure does."), ContentName("action")]
    public TeleportAction TeleportAction { get; set; }

    [Doc("Whether the same figure appears again."), ContentName("mode")]
    public TeleportMode TeleportMode { get; set; }

    [Doc("The figure that appears instead.")]
    public SceneObject? Target2 { get; set; }

    [Doc("Where the figure appears."), ContentName("to")]
    public SceneObject? NewParent { get; set; }

    [Doc("Seconds of fading, for a figure that fades as one."), ContentName("fade")]
    public float FadeTime { get; set; }

    [Doc("Seconds between vanishing and appearing.")]
    public float DelayBeforeShow { get; set; }

    [Doc("The puff at both places.")]
    public SceneObject? ParticlePrefab { get; set; }

    [Doc("State of its animator in which the figure appears."), ContentName("state")]
    public string ClipToPlayOnShow { get; set; } = "";

    [Doc("Trigger that its animator gets as it appears."), ContentName("trigger")]
    public string TriggerToSetOnShow { get; set; } = "";

    [Doc("It then looks the other way."), ContentName("mirror")]
    public bool MirrorAfterShow { get; set; }

    /// <summary>
    /// In MoveTarget mode the figure that vanished is also the one that appears.
    /// </summary>
    private SceneObject? Newcomer => TeleportMode == TeleportMode.TwoTargets ? Target2 : Target;

    public override void DoAction()
    {
        // The corrected value is written back to the property and stays for later plays. With
        // FadeTime 0.5, a delay of 0.2 becomes 0.5001, and the next play leaves that alone.
        DelayBeforeShow = Math.Max(DelayBeforeShow, LeastDelay);
        if (FadeTime >= DelayBeforeShow)
        {
            DelayBeforeShow = FadeTime + LeastDelay;
        }
        // Teleport is an iterator: none of its body runs before Perform draws the first step, so
        // the delay is already corrected.
        Perform(Teleport());
    }

    public override string GetActionString() => TeleportAction switch
    {
        TeleportAction.HideAndShow => $"[Teleport '{NameOf(Target, "null")}' to '{NameOf(TeleportMode == TeleportMode.TwoTargets ? Target2 : NewParent, "null")}']",
        TeleportAction.Hide => $"[Teleport: Hide '{NameOf(Target, "null")}']",
        TeleportAction.Show => $"[Teleport: Show '{NameOf(Target, "null")}']",
        _ => throw new ArgumentOutOfRangeException(nameof(TeleportAction), $"{TeleportAction}"),
    };

    /// <summary>
    /// Hide stops after the first half, and Show skips it. A missing Target skips the vanishing
    /// too, but a second figure can still appear.
    /// </summary>
    private IEnumerable<Wait> Teleport()
    {
        if (TeleportAction != TeleportAction.Show && Target.Exists())
        {
            Puff(Target);
            TKSpriteRendererGroup? group = Target.Find<TKSpriteRendererGroup>();
            if (group is null)
            {
                // Without a group there is nothing to fade, so the figure is switched off at once.
                // A faded one stays active with alpha 0.
                Target.Active = false;
            }
            else
            {
                Fade(group, 0);
                yield return Wait.Seconds(FadeTime);
            }
            // Both kinds of figure wait here; one with a group has already waited once above.
            yield return Wait.Seconds(FadeTime);
            group?.ForceUpdateEveryFrame = false;
        }
        Move();
        // Only HideAndShow heeds the mode here; Show brings back Target.
        SceneObject? shown = TeleportAction == TeleportAction.HideAndShow ? Newcomer : Target;
        if (TeleportAction == TeleportAction.Hide || !shown.Exists())
        {
            yield break;
        }
        yield return Wait.Seconds(DelayBeforeShow);
        Puff(shown);
        // On before Greet, which looks for an animator without asking for inactive ones.
        shown.Active = true;
        Greet(shown);
        if (shown.Find<TKSpriteRendererGroup>(inactive: true) is { } appearing)
        {
            // Begins at 0 whatever alpha the figure had. No wait lies between switching it on and
            // this, so both belong to one step.
            Fade(appearing, 1, from: 0);
            yield return Wait.Seconds(FadeTime);
            appearing.ForceUpdateEveryFrame = false;
        }
    }

    private void Move()
    {
        if (TeleportMode == TeleportMode.MoveTarget && TeleportAction != TeleportAction.Hide && Target.Exists() && NewParent.Exists())
        {
            Target.SetParent(NewParent, keepPlace: true);
            // Replaces the place kept by SetParent, so the figure stands exactly at the origin of
            // its new parent.
            Target.LocalPosition = Vector3.Zero;
        }
        if (MirrorAfterShow && TeleportAction != TeleportAction.Hide && Newcomer.Exists())
        {
            // Flips the present scale, so a second play turns the figure back: x goes from 2 to -2
            // and to 2 again.
            Newcomer.Scale *= new Vector3(-1, 1, 1);
        }
    }

    private void Greet(SceneObject figure)
    {
        // Leaves before the search, so a figure with nothing to play needs no animator and logs no
        // error.
        if (ClipToPlayOnShow.Length + TriggerToSetOnShow.Length == 0)
        {
            return;
        }
        if (figure.Find<Animator>() is not { } animator)
        {
            Log.Error("m_clipToPlayOnShow OR m_triggerToSetOnShow specified but Aniimator not found", Host.Path);
            return;
        }
        if (ClipToPlayOnShow.Length > 0)
        {
            animator.Play(ClipToPlayOnShow);
        }
        if (TriggerToSetOnShow.Length > 0)
        {
            animator.SetTrigger(TriggerToSetOnShow);
        }
    }

    /// <summary>
    /// Uses the figure's place at the time of the call: the old one before Move, the new one after
    /// it. Without a prefab there is no sound either.
    /// </summary>
    private void Puff(SceneObject figure)
    {
        if (ParticlePrefab is not null)
        {
            MapController.ParticleEffectAtPos(ParticlePrefab, figure.Position, ParticleSeconds);
            GameSoundManager.PlayCharAppearEffect();
        }
    }

    private void Fade(TKSpriteRendererGroup group, float alpha, float? from = null)
    {
        if (!group.IsCached)
        {
            group.Cache();
        }
        group.ForceUpdateEveryFrame = true;
        // Without a start value the fade sets out from the present alpha, so a half-faded figure
        // doesn't jump.
        group.Alpha = from ?? group.Alpha;
        Tweens.To(group, () => group.Alpha, alpha, FadeTime, float.Lerp, value => group.Alpha = value);
    }
}
