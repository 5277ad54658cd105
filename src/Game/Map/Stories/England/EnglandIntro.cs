using static TavinWendle.FsmStateEnglandIntro;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>An arrow lands in Tavin's soup, and the sheriff lights a castle, because smoke pays two coins a puff.</summary>
public sealed class EnglandIntroLogic : BaseIntroLogic;

/// <summary>Soldiers shoot, Tavin comes out of the forest, the castle burns, and an arrow points to the second level.</summary>
[Forces("AnimateShots>TavinBubble1"), Forces("CameraMove1>SheriffBober1"), Forces("Fire>SheriffBober2"), Forces("CameraMove2>Disabled")]
public sealed class EnglandIntroGraphics : BaseIntroGraphics
{
    private const float WidthOfSoup = 420;
    private const float HeightOfSoup = 330;
    private const float WidthOfFire = 480;
    private const float HeightOfFire = 440;
    private const float SecondsOfRide = 1;

    private AnimatorScenario? m_scenario;
    private IDisposable? m_clearView;
    private IDisposable? m_noPins;

    [Required, Doc("The arrow points there.")]
    public SceneObject ArrowTarget { get; set; } = null!;

    [Required, Doc("The camera looks here when the castle is lit.")]
    public SceneObject ViewOfFire { get; set; } = null!;

    [Required, Doc("Template of all that plays, with its scenarios.")]
    public SceneObject MegaAnimationPrefab { get; set; } = null!;

    [Required, Doc("It plays here.")]
    public SceneObject MegaAnimationPrefabAnchor { get; set; } = null!;

    [Required, Doc("Tavin's soup. It knows Hit, and Stuck for an arrow that is in it already.")]
    public SceneObject Soup { get; set; } = null!;

    [Required, Doc("Between the soup and Tavin: the camera looks here when it is hit.")]
    public SceneObject ViewOfSoup { get; set; } = null!;

    [Required, Doc("Tavin cooks here.")]
    public SceneObject TavinInForestPoint { get; set; } = null!;

    [Required, Doc("He comes out here.")]
    public SceneObject TavinOutOfForestPoint { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        Soup.Active = IsWon("1");
        if (m_scenario is null && (isLoading ? state == Hi && IsWon("1") : state == LevelCompleteBubble))
        {
            InitScene();
            m_clearView = HideTopPanel();
        }
        else if (state == Disabled)
        {
            Trigger(Soup, "Stuck");
            ShowWay();
        }
        else if (!isLoading && SceneOf(state.To<FsmStateEnglandIntro>()) is { } scene)
        {
            Play(scene);
        }
    }

    public void InitScene()
    {
        m_noPins = HidePins();
        SceneObject animation = MegaAnimationPrefab.Copy(MegaAnimationPrefabAnchor);
        (animation.LocalPosition, animation.Scale) = (Vector3.Zero, Vector3.One);
        m_scenario = animation.Find<AnimatorScenario>()!;
        foreach (MapDialogButtonDoubleClickWorkarround button in Scene.FindAll<MapDialogButtonDoubleClickWorkarround>())
        {
            button.Host.Active = false;
        }
        foreach (Renderer part in Hero.Host.FindAll<Renderer>(inactive: true))
        {
            part.Layer = "Quests";
        }
        Hero.ToggleVisibility(isVisible: false, animated: false, null, showParticle: false);
        MapController.GetLevelButton("1")!.PlayerPointOut.Position = TavinOutOfForestPoint.Position;
        MapController.GetLevelButton("2")!.PlayerPointIn.Position = TavinOutOfForestPoint.Position;
    }

    /// <summary>Tavin walks out of the forest. Answers a wait for his arrival.</summary>
    public Wait MoveTavin()
    {
        Hero.Host.Position = TavinInForestPoint.Position;
        Wait arrival = WalkHero(TavinInForestPoint, TavinOutOfForestPoint);
        Hero.ToggleVisibility(isVisible: true, animated: true, null, showParticle: false);
        return arrival;
    }

    private IEnumerable<Wait>? SceneOf(FsmStateEnglandIntro state) => state switch
    {
        AnimateShots => Shoot(),
        CameraMove1 => RideToCastle(),
        Fire => Burn(),
        CameraMove2 => RideBack(),
        _ => null,
    };

    private IEnumerable<Wait> Shoot()
    {
        using (HoldInput())
        using (GoNear(ViewOfSoup, WidthOfSoup, HeightOfSoup))
        {
            Trigger(Soup, "Hit");
            At(1, static () => GameSoundManager.PlaySound("splash"));
            yield return PlayThrough(m_scenario!, "IntroStart");
            yield return MoveTavin();
            Hero.Frown();
        }
        Next(TavinBubble1);
    }

    private IEnumerable<Wait> RideToCastle()
    {
        using (HoldInput())
        {
            m_scenario!.PlayScenario("SoldiersCastleIDLE");
            yield return PlayThrough(m_scenario!, "IntroCastleCamera");
        }
        Next(SheriffBober1);
    }

    private IEnumerable<Wait> Burn()
    {
        using (HoldInput())
        using (GoNear(ViewOfFire, WidthOfFire, HeightOfFire))
        {
            yield return PlayThrough(m_scenario!, "IntroEnd");
            yield return Wait.Seconds(1);
        }
        Next(SheriffBober2);
    }

    private IEnumerable<Wait> RideBack()
    {
        using (HoldInput())
        {
            MapController.Instance!.ScrollToPositionInWorld(Hero.Host.Position, true, SecondsOfRide, Ease.InOutSine, ZoomState.Def);
            yield return Wait.Seconds(SecondsOfRide);
        }
        Next(Disabled);
    }

    private void ShowWay()
    {
        const float Turn = 143;
        if (!IsWon("2"))
        {
            TutorialArrow arrow = TutorialArrow.CreateAndShow(Direction.Up, ArrowTarget, Vector2.One, ArrowTarget);
            arrow.Host.Rotation = new Vector3(0, 0, Turn);
        }
        m_clearView?.Dispose();
        m_noPins?.Dispose();
    }
}
