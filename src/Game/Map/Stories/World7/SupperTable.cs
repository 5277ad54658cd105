using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>
/// A table with one free chair stands in Bellfoot from the beginning. When the last story is told, everybody comes, and
/// Tavin eats his soup hot. From then on the table stays full.
/// </summary>
public sealed class SupperTable : StoryLook
{
    private const float CameraSeconds = 1.5f;
    private const float BackSeconds = 1;
    private const float FireworkSeconds = 2.4f;
    private const float CelebrationSeconds = 2;
    private const float WidthOfFeast = 460;
    private const float HeightOfFeast = 710;
    private const float WidthOfWords = 470;
    private const float HeightOfWords = 400;
    private const float HeightOfCall = 560;

    [Required, Doc("The table as it waits.")]
    public SceneObject Waiting { get; set; } = null!;

    [Required, Doc("The table with all that belongs to it.")]
    public SceneObject Feast { get; set; } = null!;

    [Required, Doc("John with the pot, before anybody sits: he has brought it from Millbrook.")]
    public SceneObject Carrier { get; set; } = null!;

    [Required, Doc("How it got here.")]
    public MicroBubbleGenerator CarriersWords { get; set; } = null!;

    [Required, Doc("The guests, land by land: those of one land come together.")]
    public List<SceneObject> Guests { get; set; } = [];

    [Required, Doc("The hero at the table.")]
    public SceneObject Tavin { get; set; } = null!;

    [Required, Doc("The sheriff on his floe, until the hero calls him to the table.")]
    public SceneObject Drifter { get; set; } = null!;

    [Required, Doc("The hero calls him.")]
    public MicroBubbleGenerator CallingWords { get; set; } = null!;

    [Required, Doc("The camera looks here then: the table and the floe are seen.")]
    public SceneObject ViewOfCall { get; set; } = null!;

    [Required, Doc("The sheriff with a ladle. His last purse stands beside him.")]
    public SceneObject LastGuest { get; set; } = null!;

    [Required, Doc("What he says about that purse.")]
    public MicroBubbleGenerator PurseWords { get; set; } = null!;

    [Required, Doc("What he has found out about the soup.")]
    public MicroBubbleGenerator SheriffsWords { get; set; } = null!;

    [Required, Doc("The camera looks here when he speaks: everybody at the table is seen, and nothing else.")]
    public SceneObject ViewOfWords { get; set; } = null!;

    [Required, Doc("What the archer says just before him: it is his arrow in the soup.")]
    public MicroBubbleGenerator ArchersWords { get; set; } = null!;

    [Required, Doc("The archer. He knows Jump.")]
    public Animator Archer { get; set; } = null!;

    [Required, Doc("What he says in the end.")]
    public MicroBubbleGenerator LastWords { get; set; } = null!;

    [Required, Doc("The camera looks here.")]
    public SceneObject View { get; set; } = null!;

    [Required, Doc("Template of a firework.")]
    public SceneObject Firework { get; set; } = null!;

    [Doc("Seconds between the guests of one land and those of the next.")]
    public float TimeBetweenGuests { get; set; } = 0.4f;

    protected override void OnCreated() => this.Hear<BatchStartEvent>(_ => Open());

    /// <summary>The map has been opened: what happens from now on, the player sees.</summary>
    private void Open()
    {
        bool isFull = IsIn(FsmStateWorld7Cannon.Disabled);
        Waiting.Active = !isFull;
        Feast.Active = isFull;
        Drifter.Active = !isFull;
        if (isFull)
        {
            CallToSupper();
            this.Hear<StartSceneTransitionEvent>(ShowTable);
            return;
        }
        this.Hear<FsmObjectStateChangedEvent>(e =>
        {
            if (e.NewState == FsmStateWorld7Cannon.Disabled)
            {
                Play(SitDown());
            }
        });
    }

    /// <summary>The hero has left the road: whoever opens the map sees him here, unless he comes from a level.</summary>
    private void ShowTable(StartSceneTransitionEvent e)
    {
        if (e.State == SceneTransitionState.Hided && ScenesManager.Instance.SceneParams?.ContainsKey(GlobalParams.ReturnToMapDef) != true)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = View });
        }
    }

    /// <summary>Nobody sits here and stands there, once he has no more to say there.</summary>
    private static void CallToSupper()
    {
        KeepFriendsOff("w7-15", "w7-16", "w7-17", "w7-18");
        foreach (GoesToSupper guest in Scene.Tops.SelectMany(static top => top.FindAll<GoesToSupper>()))
        {
            guest.Host.Active = guest.Host.FindParent<FsmObject>()?.CurrentState.GetStateName() != "Disabled";
        }
    }

    private IEnumerable<Wait> SitDown()
    {
        using (HideTopPanel())
        using (HoldInput())
        using (HideLevels())
        {
            Guests.Append(Tavin).Append(LastGuest).ToList().ForEach(static guest => guest.Active = false);
            ShowHero(isVisible: false);
            using (GoNear(View, WidthOfFeast, HeightOfFeast, CameraSeconds))
            {
                yield return Wait.Seconds(CameraSeconds);
                CallToSupper();
                using (GoNear(ViewOfWords, WidthOfWords, HeightOfWords, 0.6f))
                {
                    Puff(Carrier);
                    Carrier.Active = true;
                    yield return Wait.Seconds(0.8f);
                    yield return Say(CarriersWords, 2.4f);
                    Puff(Carrier);
                    Carrier.Active = false;
                }
                Waiting.Active = false;
                Feast.Active = true;
                foreach (SceneObject land in Guests)
                {
                    land.Active = true;
                    foreach (Animator guest in land.FindAll<Animator>())
                    {
                        Puff(guest.Host);
                        guest.SetTrigger("Start");
                    }
                    yield return Wait.Seconds(TimeBetweenGuests);
                }
                yield return Wait.Seconds(0.8f);
                Puff(Tavin);
                Tavin.Active = true;
                Celebrate();
                yield return Wait.Seconds(CelebrationSeconds);
                using (GoNear(ViewOfCall, WidthOfWords, HeightOfCall, 0.8f))
                {
                    yield return Wait.Seconds(0.8f);
                    yield return Say(CallingWords, 2.5f);
                    Puff(Drifter);
                    Drifter.Active = false;
                    yield return Wait.Seconds(0.6f);
                }
                LastGuest.Active = true;
                Puff(LastGuest);
                yield return Wait.Seconds(0.8f);
                // The last word is his: nothing follows it.
                using (GoNear(ViewOfWords, WidthOfWords, HeightOfWords, 1))
                {
                    yield return Wait.Seconds(1.4f);
                    yield return Say(PurseWords, 2.7f);
                    yield return Say(SheriffsWords, 2.8f);
                    Archer.SetTrigger("Jump");
                    yield return Say(ArchersWords, 2.5f);
                    yield return Say(LastWords, 4);
                }
            }
            yield return Wait.Seconds(BackSeconds);
        }
    }

    private void Celebrate()
    {
        foreach (Animator guest in Feast.FindAll<Animator>())
        {
            guest.SetTrigger("Happy");
        }
        for (int i = 0; i < 5; i++)
        {
            Vector3 place = View.Position + new Vector3(110 * (i - 2), 190 + 40 * (i % 2), 0);
            Later(0.35f * i, () =>
            {
                SpawnEffectAtPos(Firework, place, FireworkSeconds);
                GameSoundManager.PlayExplosionEffect(isVolumeRandom: true);
            });
        }
        GameSoundManager.PlaySound("repair_congrats");
    }
}
