using Automator;
using Config;
using static TavinWendle.FsmStateWorld1BuildingsTutorial;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>
/// The player has won the first stone, and a house lacks one: Tavin says so, an arrow points there, and nothing else on the
/// map can be tapped until the house is.
/// </summary>
[Forces("TavinBober>WaitForRebuild"), Forces("WaitForRebuild>Disabled")]
public sealed class World1BuildingsTutorial : MapFsmObject2
{
    private const string TaughtHouse = "6";
    private const float SecondsBetweenSteps = 0.2f;
    private const float SecondsToRebuild = 0.3f;
    private const float SecondsOfFarewell = 0.7f;

    private TutorialArrow? m_tutorialArrow;

    // The player has seen the hammer, and tapped the house before anybody asks him to.
    private bool m_isAhead;

    [Required, Doc("The arrow points there.")]
    public SceneObject ArrowPoint { get; set; } = null!;

    [Required, Doc("Covers the map; on the house it has a button.")]
    public SceneObject TouchBlock { get; set; } = null!;

    [Required, Doc("Tavin's bubble is as high as this.")]
    public SceneObject BubblePoint { get; set; } = null!;

    [Required, Doc("Middle of what stays bright.")]
    public SceneObject MaskPoint { get; set; } = null!;

    [Doc("Size of what stays bright.")]
    public Vector2 MaskScale { get; set; } = Vector2.One;

    private static bool MayMoveMap
    {
        set => MapController.Instance?.TouchCameraControl.IsTouchEnable = value;
    }

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        if (isLoading)
        {
            TouchBlock.Active = false;
        }
        FsmState state = FsmObject.CurrentState;
        if (state == Hi && IsWon("2"))
        {
            MayMoveMap = false;
        }
        else if (state == TavinBober)
        {
            Perform(Explain());
        }
        else if (state == Disabled)
        {
            MayMoveMap = true;
        }
    }

    /// <summary>The house is rebuilt as if its own button had been pressed.</summary>
    public void OnBuildingClick()
    {
        if (FsmObject.CurrentState == WaitForRebuild && TouchBlock.Active)
        {
            Perform(Rebuild());
        }
    }

    /// <summary>For developers: the lesson begins anew, with enough stones for every house.</summary>
    public void OnResetClick()
    {
        const int Plenty = 30;
        UserManager.Instance.Remove("Map/Building");
        UserManager.Instance.Remove($"{UMFields.CURRENT_MAP_BUILDINGS().Path}/Building_{TaughtHouse}");
        GetComponent<ResetMapObject>()!.DoIt();
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, Plenty, null, isUpdateEvent: true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (TouchBlock.Active && !InputController.Instance.InputEnabled && Input.HasPressed)
        {
            m_isAhead |= TouchBlock.Find<Button>()!.Host.Rect!.Covers(Input.Pointer);
        }
    }

    private IEnumerable<Wait> Explain()
    {
        m_isAhead = false;
        using (Hold())
        {
            ToggleBlock(true);
            // He is the one who speaks now.
            ShowHero(false);
            yield return Wait.Seconds(SecondsBetweenSteps);
            m_isAhead |= EarlyTap.Waiting is TapOnBusyMap tap && tap.IsOn(MapManager.Instance.Buildings.Find(static house => house.Guid == TaughtHouse)!);
            if (!m_isAhead)
            {
                ShowCharacterDialog();
                ShowArrow();
                yield return Wait.Seconds(SecondsBetweenSteps);
            }
        }
        Next(WaitForRebuild);
        yield return Wait.Until(static () => InputController.Instance.InputEnabled);
        // A bot never taps there.
        if (m_isAhead || Bot.Instance.Mode == BotMode.Playing)
        {
            EarlyTap.Forget<TapOnBusyMap>();
            OnBuildingClick();
        }
    }

    private IEnumerable<Wait> Rebuild()
    {
        using (Hold())
        {
            TutorialMessage.Close();
            FadeHero(true);
            ToggleBlock(false);
            HideArrow();
            yield return Wait.Seconds(SecondsToRebuild);
        }
        Next(Disabled);
        EventDispatcher.Instance.Raise(new TutorialMapBuildingClickBuildEvent { Guiid = TaughtHouse });
    }

    private IDisposable Hold()
    {
        IDisposable input = this.HoldInput();
        MayMoveMap = false;
        return UntilGone(() =>
        {
            MayMoveMap = true;
            input.Dispose();
        });
    }

    private void ToggleBlock(bool isOn)
    {
        TouchBlock.Active = isOn;
        MayMoveMap = !isOn;
    }

    private void ShowCharacterDialog() => TutorialMessage.CreateAndShow(new MessageDef
    {
        Hero = MessageHero.Tavin,
        Direction = Direction.Left,
        PositionBubble = new Vector2(TutorialMessage.GetXForBubblePositionToAlignLeft(), BubblePoint.Position.Y),
        PositionMask1 = new Vector2(MaskPoint.Position.X, MaskPoint.Position.Y),
        ScaleMask1 = new Vector3(MaskScale, 1),
        Text = Translate("tutorial.buildings.tavin.bober"),
    });

    private void ShowArrow()
    {
        m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, ArrowPoint, Vector2.One, Host);
        m_tutorialArrow.Host.TurnBy(-180, 0);
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = false, Who = this, Animated = true });
    }

    private void HideArrow()
    {
        if (m_tutorialArrow is not null)
        {
            m_tutorialArrow.Hide(SecondsOfFarewell, 0);
            m_tutorialArrow = null;
            EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = true, Who = this, Animated = true });
        }
    }
}
