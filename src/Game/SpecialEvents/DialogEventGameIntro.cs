/*
 * Plays the opening of an event as a chain of five steps and then hands over to the level dialog.
 * Init fills m_eventObjects with the states of the work in rising stage order, and the steps count
 * on that. NextStep raises m_stepIndex and performs the step found there. Steps 0 and 2 end with a
 * speech and wait for a tap, steps 1 and 3 call NextStep themselves, and step 4 closes the dialog.
 * When hiding is complete, the event's button and DialogLoadLevelInfinite follow.
 */
namespace TavinWendle;

/// <summary>
/// The opening of an event: the sheriff has its work carried off, stage by stage, and the hero swears to build it again.
/// Then the first level is offered.
/// </summary>
public class DialogEventGameIntro : DialogGeneric2
{
    private const float FadeSeconds = 0.5f;

    /// <summary>
    /// Key frames only, lowest stage first. The last is the one seen at the start, and the first is
    /// what remains after the sheriff's visit.
    /// </summary>
    private readonly List<SpecialEventObjectView> m_eventObjects = [];
    private readonly Func<IEnumerable<Wait>>[] m_steps;
    private SpecialEventData? m_activeSpecialEventData;
    /// <summary>
    /// NextStep raises this before using it, so -1 makes Step0 the first. At 4 the chain has ended,
    /// and one more call would reach past the array.
    /// </summary>
    private int m_stepIndex = -1;
    /// <summary>
    /// Guards the tap: renewed by every NextStep and begun by Speak once the speaker has fully
    /// appeared.
    /// </summary>
    private Sight m_wayOn = Sight.ToCome;

    /// <summary>
    /// The delegates bind to virtual methods, so a step overridden in a subclass is the one
    /// performed, although the array is filled here.
    /// </summary>
    public DialogEventGameIntro() => m_steps = [Step0, Step1, Step2, Step3, Step4];

    [Required, Doc("Says what he is up to.")] public UISimpleBoberViewController SheriffBober { get; set; } = null!;
    [Required, Doc("Answers him.")] public UISimpleBoberViewController TavinBober { get; set; } = null!;
    [Required, Doc("Its size is that of the work.")] public SceneObject EventObjectRootAnchor { get; set; } = null!;
    [Required, Doc("Holds the work.")] public CanvasGroup EventObjectAnchor { get; set; } = null!;
    [Required, Doc("What is taken away lands here, in this size.")] public SceneObject TargetEventObjectAnchor { get; set; } = null!;
    [Required, Doc("It is carried off in this. Knows the state Closed and the triggers Open and Close.")] public Animator BoxAnimator { get; set; } = null!;
    [Required, Doc("Lies behind everything.")] public CanvasGroup EventObjectBack { get; set; } = null!;
    [Doc("Who looks on. They know the state Happy and the triggers Shake and Sad.")] public List<Animator> Persons { get; set; } = [];

    /// <summary>Nobody gets out of it by the back key.</summary>
    public static DialogEventGameIntro CreateAndShow()
    {
        DialogEventGameIntro dialog = CreateCanvasAndCreateDialog("Dialogs/DIalogsEventGame/DialogEventGameIntro").Find<DialogEventGameIntro>()!;
        dialog.IgnoreBackKey = true;
        return dialog;
    }

    public virtual DialogEventGameIntro Init(SpecialEventData? specialEventData)
    {
        if (specialEventData is null)
        {
            return this;
        }
        m_activeSpecialEventData = specialEventData;
        // The scale is read before the anchor is set back to one, because from now on each object
        // carries it instead.
        Vector3 size = EventObjectRootAnchor.Scale;
        EventObjectRootAnchor.Scale = Vector3.One;
        // Runs to one past the maximum stage: with a maximum of 3 it asks for stages 0 to 4.
        // AddKeyFrame drops those that are no key frames.
        for (int stage = 0; stage <= SpecialEventsUtils.GetMaxStage(specialEventData.Uid) + 1; stage++)
        {
            AddKeyFrame(SpecialEventsUtils.CreateEventObject(specialEventData.Uid, stage, null), size);
        }
        foreach (SpecialEventObjectView thing in m_eventObjects)
        {
            // With an empty list this is never reached, so the index from the end can't fail.
            thing.Host.Active = thing == m_eventObjects[^1];
        }
        // It is drawn once before the first step.
        EventObjectAnchor.Host.Scale = Vector3.Zero;
        EventObjectBack.Alpha = 0;
        foreach (Animator person in Persons)
        {
            person.Play("Happy");
            person.Host.Scale = Vector3.Zero;
        }
        return this;
    }

    /// <summary>A tap on the screen, which counts once whoever speaks has finished.</summary>
    public void NextStepButtonEvent()
    {
        if (m_wayOn.WasSeen(0))
        {
            NextStep();
        }
        else
        {
            Input.RefuseClick();
        }
    }

    public override void UpdateStartPosition()
    {
    }

    public virtual void NextStep()
    {
        // Closed again before the step begins, so taps are refused until the next speaker is
        // there.
        m_wayOn = Sight.ToCome;
        Perform(m_steps[++m_stepIndex]());
    }

    /// <summary>
    /// The showing is reported complete at once; the visible entrance is the work of Step0, which
    /// goes on afterwards.
    /// </summary>
    protected override void StartShowСertainAnimation()
    {
        NextStep();
        CompleteStartShowAnimationCallback();
    }

    /// <summary>
    /// Tavin speaks last and may still be on the screen. If so, completion waits for his hiding to
    /// end; otherwise it comes at once.
    /// </summary>
    protected override void StartHideСertainAnimation()
    {
        if (TavinBober.CurrentState == UISimpleBoberState.Hided)
        {
            CompleteEndHideAnimationCallback();
        }
        else
        {
            TavinBober.Hide(_ => CompleteEndHideAnimationCallback());
        }
    }

    protected override void CompleteEndHideAnimationCallback()
    {
        base.CompleteEndHideAnimationCallback();
        // Without an event nothing follows. SetLevel is called directly after CreateAndShow,
        // because the level dialog builds its board in its first frame from that level.
        if (m_activeSpecialEventData is { Uid: var uid })
        {
            SpecialEventButtonViewController.CreateOrFind()?.TryToShow(isAnimate: true);
            DialogLoadLevelInfinite.CreateAndShow().SetLevel(SpecialEventsUtils.GetLevelNameForEvent(uid, SpecialEventsUtils.GetCurrentStage(uid)), 1);
        }
    }

    /// <summary>Everybody comes, and the sheriff says what he wants.</summary>
    protected virtual IEnumerable<Wait> Step0()
    {
        const float BetweenPersons = 0.2f;
        EventObjectAnchor.Host.ScaleTo(1, 0.8f).Ease(Ease.OutBack);
        GameSoundManager.PlaySound("char_appear");
        EventObjectBack.FadeTo(1, 0.8f);
        for (int i = 0; i < Persons.Count; i++)
        {
            SceneObject person = Persons[i].Host;
            // Half a second for the first person and 0.2 more for each one after: the third starts
            // at 0.9 seconds.
            Tweens.Sequence(person).Delay(FadeSeconds + BetweenPersons * i).Then(person.ScaleTo(1, 0.5f).Ease(Ease.OutBack));
        }
        yield return Wait.Seconds(1);
        BoxAnimator.Play("Closed");
        GameSoundManager.PlaySound("popup");
        Speak(SheriffBober, Direction.Left, TextBoberEnum.Sherif, "dialog.eventgame.intro.sheriff.1");
    }

    /// <summary>The work goes into the box, part by part.</summary>
    protected virtual IEnumerable<Wait> Step1()
    {
        BoxAnimator.SetTrigger("Open");
        Persons.ForEach(static person => person.SetTrigger("Shake"));
        GameSoundManager.PlaySound("2_gate_opening");
        SheriffBober.FadeOutBubble();
        yield return Wait.Seconds(SheriffBober.ShowBubbleAnimationDuration);
        // The waits of the inner sequence are handed on one by one, so the box closes only after
        // the last object has landed.
        foreach (Wait wait in ShowEventObjectTakeAwayAnimation())
        {
            yield return wait;
        }
        Persons.ForEach(static person => person.SetTrigger("Sad"));
        BoxAnimator.SetTrigger("Close");
        GameSoundManager.PlaySound("2_gate_opening");
        yield return Wait.Seconds(1);
        // Each flight hides only the object that flew before it, so the last one to fly is still
        // active in the box. It goes here, once the lid has had a second to close. The first entry
        // stays as what is left of the work.
        m_eventObjects.Skip(1).ToList().ForEach(static thing => thing.Host.Active = false);
        NextStep();
    }

    protected virtual IEnumerable<Wait> Step2()
    {
        SheriffBober.Hide(null);
        // Hide is given no callback, so the state is polled; Tavin doesn't speak until the sheriff
        // is gone.
        yield return Wait.Until(() => SheriffBober.CurrentState == UISimpleBoberState.Hided);
        GameSoundManager.PlaySound("dialogue_char");
        Speak(TavinBober, Direction.Right, TextBoberEnum.Tavin, "dialog.eventgame.intro.tavin.1");
    }

    /// <summary>The hero has said it. He is the last to leave.</summary>
    protected virtual IEnumerable<Wait> Step3()
    {
        foreach (Wait wait in ShowEventObjectJumpToIconAnimation())
        {
            yield return wait;
        }
        NextStep();
    }

    protected virtual IEnumerable<Wait> Step4()
    {
        CompleteIntro();
        yield break;
    }

    protected virtual void CompleteIntro()
    {
        Log.Warning($"DialogEventGameIntro => CompleteIntro: {m_stepIndex}");
        CloseDialog();
    }

    /// <summary>From the last key frame to the first: each uncovers the one below it, and hides in the box what came before it.</summary>
    protected virtual IEnumerable<Wait> ShowEventObjectTakeAwayAnimation()
    {
        const float BetweenFlights = 0.5f;
        // With three objects, i = 2 uncovers object 1 and sends off object 2; i = 1 uncovers
        // object 0, sends off object 1 and hides object 2 when it lands. Object 0 never flies.
        for (int i = m_eventObjects.Count - 1; i > 0; i--)
        {
            yield return Wait.Seconds(BetweenFlights);
            m_eventObjects[i - 1].Host.Active = true;
            SceneObject taken = m_eventObjects[i].Host;
            // For the first flight i + 1 lies past the end, which gives null, and then nothing is
            // hidden.
            SceneObject? before = m_eventObjects.ElementAtOrDefault(i + 1)?.Host;
            // Moved to the end of its siblings, so that it is drawn over the object just
            // uncovered.
            taken.Index = taken.Parent!.ChildCount - 1;
            taken.JumpTo(TargetEventObjectAnchor.Position, 100, 1, BetweenFlights);
            taken.ScaleTo(TargetEventObjectAnchor.Scale, BetweenFlights / 2).Ease(Ease.InBack);
            Tweens.After(BetweenFlights, () =>
            {
                before?.Active = false;
                GameSoundManager.PlaySound("figure_set");
            });
        }
        // Waits for the last flight to land. With one key frame or none, nothing has flown.
        if (m_eventObjects.Count > 1)
        {
            yield return Wait.Seconds(BetweenFlights);
        }
    }

    protected virtual IEnumerable<Wait> ShowEventObjectJumpToIconAnimation()
    {
        EventObjectBack.FadeTo(0, FadeSeconds);
        EventObjectAnchor.FadeTo(0, FadeSeconds);
        // Persons without a renderer group are passed over and don't fade.
        foreach (TKSpriteRendererGroup person in Persons.Select(static person => person.GetComponent<TKSpriteRendererGroup>()).OfType<TKSpriteRendererGroup>())
        {
            person.Cache();
            Tweens.Value(1f, 0f, FadeSeconds, alpha => person.Alpha = alpha).Id(person);
        }
        yield return Wait.Seconds(FadeSeconds);
    }

    private void AddKeyFrame(SceneObject? thing, Vector3 size)
    {
        // Takes the object over or destroys it: what has no view or is no key frame must not stay
        // in the scene. Null is accepted and ignored.
        if (thing?.GetComponent<SpecialEventObjectView>() is not { IsKeyFrame: true } view)
        {
            thing?.Destroy();
            return;
        }
        // The parent comes first, since the local position set next is relative to it.
        thing.SetParent(EventObjectAnchor.Host, keepPlace: false);
        (thing.LocalPosition, thing.Rotation, thing.Scale) = (Vector3.Zero, Vector3.Zero, size);
        // Inactive sprites are converted as well, because the loose view may still be hidden at
        // this point and is switched on below.
        foreach (SpriteRenderer sprite in thing.FindAll<SpriteRenderer>(inactive: true))
        {
            DrawOnCanvas(sprite);
        }
        if (view.LooseView is { } loose)
        {
            loose.Active = true;
            view.ActiveView?.Active = false;
        }
        m_eventObjects.Add(view);
    }

    /// <summary>In the world it would lie before or behind the whole dialog.</summary>
    private static void DrawOnCanvas(SpriteRenderer sprite)
    {
        // The image takes sprite, colour, size and pivot from the renderer, so the renderer is
        // removed last. Without a sprite the image keeps its own pivot.
        SceneObject part = sprite.Host;
        Image image = part.Add<Image>();
        (image.Sprite, image.Color) = (sprite.Sprite, sprite.Color);
        image.SetNativeSize();
        image.Rect.FullSize *= sprite.Zoom;
        image.Rect.Pivot = sprite.Sprite?.Pivot ?? image.Rect.Pivot;
        part.Remove(sprite);
    }

    /// <summary>
    /// The callback of Show begins m_wayOn, so a tap counts only after the speaker has appeared,
    /// not while he is on his way.
    /// </summary>
    private void Speak(UISimpleBoberViewController speaker, Direction side, TextBoberEnum who, string words) => speaker
        .SetDirection(side).SetBoberType(who).SetEasing(Ease.OutBack, Ease.InBack)
        .SetMessage(SpecialEventsUtils.GetText(m_activeSpecialEventData, words)).Show(_ => m_wayOn.Begin());
}
