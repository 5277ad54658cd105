/*
 * Shows the price of a house's next step beside what the player has, and offers the button or a
 * request for stones. Setting a property redraws nothing: the values are filled in first, then
 * UpdatePanel derives from them whether the panel is active, its texts, button and pointer, and
 * whom it follows. MendOrAsk picks the answer to a tap on the house from that result, so it is as
 * current as the last UpdatePanel. OnFrame merely fades the button.
 */
using static Config.BuildingState;

namespace TavinWendle;

/// <summary>
/// Floats over a house: what the next step costs and what the player has of it. Once there is enough, a hammer asks to be
/// tapped. Where a builder stands by the house, it stays with him.
/// </summary>
public sealed class BuildingPanel : Component
{
    private const string Template = "Map/Buildings/SimpleBuilding/BuildingPanel";
    private const string BuilderTag = "Builder";
    /// <summary>
    /// Given to Appear as its delay when the house has just become open to rebuilding.
    /// </summary>
    private const float UntilNewPanel = 2;

    private static readonly Color s_red = Color.Bytes(244, 0, 0);
    private static readonly Color s_brown = Color.Bytes(88, 49, 10);

    /// <summary>
    /// Each panel has ids of its own, so stopping its animation leaves other panels alone. The
    /// pulse and the appearing have separate ones, because the pulse restarts at each update and
    /// would otherwise cut off the appearing.
    /// </summary>
    private readonly string ANIMATION_ID_BULB = UniqueAnimationId.Get();
    private readonly string m_appearing = UniqueAnimationId.Get();
    /// <summary>
    /// Sits on the button's host from OnCreated on; its alpha is changed in OnFrame.
    /// </summary>
    private readonly CanvasGroup m_light = new();

    [Required, Doc("The icon of what it costs. What is paid lands here.")]
    public ImageLoader LoaderImageResource { get; set; } = null!;

    [Required, Doc("What the player has.")]
    public Text TextCurrentValue { get; set; } = null!;

    [Required, Doc("What it costs.")]
    public Text TextMaxValue { get; set; } = null!;

    [Required, Doc("Rebuilds the house.")]
    public Button ButtonBuild { get; set; } = null!;

    [Required, Doc("The picture on the button.")]
    public ImageLoader ButtonLoader { get; set; } = null!;

    [Required, Doc("Points down at the house.")]
    public SceneObject Pointer { get; set; } = null!;

    [Doc("Stays with the builder, and takes button and bubble along.")]
    public FollowGameObject2D? FollowGO { get; set; }

    [Required, Doc("Asks for stones.")]
    public MapDialogDef DialogDef { get; set; } = null!;

    [Doc("Here the builder speaks.")]
    public SceneObject? BublePosition { get; set; }

    public SpecialBuildingType BuildingType { get; set; } = SpecialBuildingType.Building;

    public CurrencyType ResourceType { get; set; }

    public StateBuildingType StateBuildingType { get; set; }

    /// <summary>What the player has.</summary>
    public int CurrentValueResource { get; set; }

    /// <summary>The price.</summary>
    public int MaxValueResource { get; set; }

    public int CurrentBuildingLevel { get; set; }

    /// <summary>
    /// Once CurrentBuildingLevel equals this, UpdatePanel hides the panel.
    /// </summary>
    public int MaxBuildingLevel { get; set; }

    public string UnlockLevel { get; set; } = "";

    /// <summary>The next state comes by itself.</summary>
    public bool IsForceHide { get; set; }

    /// <summary>The house can be rebuilt since this visit.</summary>
    public bool IsUnlock { get; set; }

    /// <summary>What it takes of the land.</summary>
    public Func<Rect> House { get; set; } = static () => default;

    /// <summary>What lives by the house.</summary>
    public SceneObject? PrefabContainer { get; set; }

    /// <summary>It can be rebuilt as soon as there are more stones.</summary>
    public bool LacksStones => Host.Active && !IsEnough && ResourceType == CurrencyType.SpecialStone;

    /// <summary>The hammer can be tapped.</summary>
    public bool IsReady => Host.Active && ButtonBuild.Host.Active;

    /// <summary>With the hammer, once that is there.</summary>
    public Rect Box => new(Host.Position.X - 75, Host.Position.Y - 44, IsEnough ? 206 : 150, IsEnough ? 94 : 88);

    /// <summary>
    /// Having exactly the price is enough. A price of 0 also counts, but UpdatePanel hides the
    /// panel then.
    /// </summary>
    private bool IsEnough => CurrentValueResource >= MaxValueResource;

    public static BuildingPanel Create(bool withAnimation) =>
        ResourcesManager.Instance.Load<SceneObject>(Template)!.Copy().GetComponent<BuildingPanel>()!;

    public void UpdatePanel(bool animation)
    {
        // Remembered before Active is overwritten below: the panel pops up when it turns from
        // hidden to shown, not at each update.
        bool wasShown = Host.Active;
        LoaderImageResource.Host.Active = TextCurrentValue.Host.Active = TextMaxValue.Host.Active = MaxValueResource > 0;
        // A house that goes on by itself is settled by the first test, without looking up any
        // level.
        bool isReached = !IsForceHide && LevelUtils.CompareLevelsPositions(
            GetReachedLevel(), LevelsController.Instance.GetLevelById(UnlockLevel), LevelComparsionResult.AfterOrSame);
        // Three things must hold: the level is reached, a next state is left, and that state has a
        // price of at least 1.
        Host.Active = isReached && CurrentBuildingLevel != MaxBuildingLevel && MaxValueResource >= 1;
        // Checked before the plain case, so that a newly opened ruin waits two seconds instead of
        // popping up at once.
        if (isReached && animation && CurrentBuildingLevel == 0 && IsUnlock)
        {
            Appear(UntilNewPanel);
        }
        else if (Host.Active && !wasShown)
        {
            Appear(0);
        }
        // Set even if the panel itself is hidden, which is why IsReady asks for both.
        ButtonBuild.Host.Active = IsEnough;
        PointAtHouse();
        LoaderImageResource.TexturePath = ResourceType == CurrencyType.Unknown
            ? ""
            : CurrencyHelper.GetCurrencyTextureByType(ResourceType, WantFromResourceTexture.Bonus);
        UpdateTextData(CurrentValueResource, MaxValueResource);
        FollowBuilder();
        UpdateButtonState();
        // Raised last, so that whoever then reads LacksStones or IsReady gets the new values.
        EventDispatcher.Instance.Raise(new HouseNeedsChangedEvent());
    }

    /// <summary>The hammer is used; without enough stones the builder asks for them, and a house that has to wait says for which level.</summary>
    public void MendOrAsk()
    {
        // The cases exclude each other: a button that is there gets pressed, a visible panel
        // without it asks for stones unless such a dialog is already open, and a hidden panel
        // explains itself just for a ruin whose unlock level isn't won yet.
        if (IsReady)
        {
            ButtonBuild.Press();
        }
        else if (Host.Active && !DialogRebuild.IsAnyDialogRebuildDisplayed)
        {
            ShowBoberForCurrentStateIfExists();
        }
        else if (!Host.Active && CurrentBuildingLevel == 0 && !LevelsController.Instance.IsStageCompleted(UnlockLevel, 1))
        {
            TellWhatComesFirst();
        }
    }

    public void UpdateTextData(int current, int max)
    {
        TextCurrentValue.Value = ResourceItem.GetStringResourceCount(current);
        TextMaxValue.Value = $"/{max}";
        // With 3 of 10 the first number is red, with 10 of 10 brown; the price keeps its brown.
        TextCurrentValue.Color = current < max ? s_red : s_brown;
        TextMaxValue.Color = s_brown;
    }

    public void UpdateButtonState()
    {
        ButtonLoader.TexturePath = StateBuildingType == StateBuildingType.Build ? "Map/UI/btnRebuildHouse" : "Map/UI/btnDefendHouse";
        // Begins the pulse anew at each update, which is harmless because BulbAnimationButton
        // stops the running one first.
        BulbAnimationButton(start: true);
    }

    public void BulbAnimationButton(bool start)
    {
        const float Shrunk = 0.95f;
        const float Grown = 1.1f;
        SceneObject picture = ButtonLoader.Host;
        // Killing a pulse midway leaves the picture at some size between 0.95 and 1.1, so it is
        // set back to 1 before the next begins or the button rests.
        Tweens.Kill(ANIMATION_ID_BULB);
        picture.Scale = Vector3.One;
        if (start)
        {
            Tweens.Sequence(ANIMATION_ID_BULB).Then(picture.ScaleTo(Shrunk, 1)).Then(picture.ScaleTo(Grown, 1)).Loops(Tween.Endless);
        }
    }

    /// <summary>The builder asks for what is missing. Then the levels that give it light up.</summary>
    public void ShowBoberForCurrentStateIfExists()
    {
        Price price = new(CurrencyType.SpecialStone, MaxValueResource);
        // A trial payment: with doNotCharge nothing is taken, and success means there is nothing
        // to ask for.
        if (CurrencyHelper.TryPay(price, allowAutoConversion: false, doNotCharge: true, null) == PaymentResult.Success)
        {
            return;
        }
        // Without a place for the builder's speech the card hangs on the panel itself.
        DialogDef.ShowPoint = BublePosition ?? Host;
        // Words is a function, so the missing number is worked out when the dialog asks for the
        // text and not when it is made.
        DialogRebuild dialog = DialogDef.CreateAndShow(new DialogRebuildDef
        {
            Mode = DialogRebuildMode.Rebuild, Prieces = [price], BtnText = "$common.btn.ok",
            Words = () => SpecialLevelsHighlighter.TellWhereMoreIs(CurrencyType.SpecialStone, TellWhatIsMissing()),
        });
        dialog.OnCancelPlinthAction = static _ => MapController.Instance?.SpecialLevelsHighlighter?.Highlight(CurrencyType.SpecialStone);
    }

    protected override void OnCreated()
    {
        ButtonBuild.Host.Add(m_light);
        // The card tells the same and hangs over it.
        this.Hear<ToggleMapDialogEvent>(e => LoaderImageResource.Host.Parent!.Active = e.Owner != Host || !e.IsDialogVisible);
        // Passed as a function because the box moves with the panel and grows from 150 by 88 to
        // 206 by 94 once the hammer is there.
        Host.Add<WholeInView>().Box = () => Box;
        this.Hear<TutorialMapBuildingClickBuilderEvent>(_ =>
        {
            // The event's data isn't looked at, so being active is the one thing that decides
            // whether this panel answers.
            if (Host.IsActive)
            {
                ShowBoberForCurrentStateIfExists();
            }
        });
    }

    /// <summary>The hammer is faint as long as rewards fly or the story is about to go on: until then it would have to wait.</summary>
    protected override void OnFrame()
    {
        const float Faint = 0.4f;
        const float SecondsToLight = 0.25f;
        float change = Clock.Step / SecondsToLight;
        // A step of 0.05 changes the alpha by 0.2. The clamp stops it at 0.4 and 1, so going faint
        // takes 0.15 seconds. This touches the look alone; the button's Active stays as
        // UpdatePanel set it.
        m_light.Alpha = Math.Clamp(m_light.Alpha + (PlayNextButton.IsMapBusy ? -change : change), Faint, 1);
    }

    private string TellWhatIsMissing()
    {
        // A price of 5 with 4 in hand takes the text for one stone; with 2 in hand, 3 is put into
        // the general text.
        int missing = MaxValueResource - CurrentValueResource;
        return missing == 1 ? Translate("builder.bober.1.one") : string.Format(Translate("builder.bober.1"), missing);
    }

    private void TellWhatComesFirst()
    {
        // Says nothing while another dialog is open, so that messages don't pile up with repeated
        // taps.
        if (DialogsController.Instance.GetCountDialogs() == 0)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(
                Translate("load.level.dialog.stage.locked.title"),
                string.Format(Translate("load.level.dialog.stage.locked.by.level.text.mask"), LevelUtils.GetLevelIdWithoutWorld(UnlockLevel)),
                static () => WayOn.ScrollTo(MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId())!.Host));
        }
    }

    /// <summary>The story may keep the last level closed.</summary>
    private static LevelData GetReachedLevel()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        LevelData last = levels.GetLastUnlockedLevel();
        bool isBlocked = MapController.GetFirstBlockedLevelId() is { } blocked
            && LevelUtils.CompareLevelsPositions(last, levels.GetLevelById(blocked), LevelComparsionResult.AfterOrSame);
        // If the last unlocked level is itself the blocked one, the level before it counts, so a
        // house that opens with the blocked level stays closed. The first level has none before it
        // and stands for itself.
        return isBlocked ? last.Prev ?? levels.GetFirstLevel() : last;
    }

    /// <summary>However far aside the price hangs, nobody takes it for that of another house.</summary>
    private void PointAtHouse()
    {
        const float FarthestAside = 38;
        const float Shortest = 34;
        const float BelowRoof = 12;
        Rect house = House();
        // The way from the panel to a point 12 below the top of the house, in the middle of its
        // width.
        Vector2 roof = new Vector2(house.Center.X, house.Top - BelowRoof) - Host.Position.AsVector2();
        // A house 100 to the right moves the pointer just 38 aside, which keeps it under the
        // panel.
        Pointer.LocalPosition = Pointer.LocalPosition with { X = Math.Clamp(roof.X, -FarthestAside, FarthestAside) };
        // From a pointer at -40 to a roof at -100 the length is 60; to a roof at -50 it would be
        // 10 and is raised to 34.
        Pointer.Rect!.Size = Pointer.Rect.Size with { Y = MathF.Max(Shortest, Pointer.LocalPosition.Y - roof.Y) };
    }

    private void Appear(float delay)
    {
        // An earlier appearing is stopped, or both would work on the same scale. During the delay
        // the panel is active at size 0, so IsReady may already be true before anything is seen.
        Tweens.Kill(m_appearing);
        Host.Scale = Vector3.Zero;
        Tweens.Sequence(m_appearing).Delay(delay).Then(Host.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
    }

    private void FollowBuilder()
    {
        // Without a builder the follower is on only while something is missing and some object
        // lives by the house; a builder found below turns it on in any case.
        FollowGO?.Host.Active = !IsEnough && PrefabContainer?.ChildCount > 0;
        if (FollowGO is null || PrefabContainer?.Children.LastOrDefault(static thing => thing.Tag == BuilderTag) is not { } builder)
        {
            return;
        }
        FollowGO.Host.Active = true;
        // UpdatePanel comes here again and again; the button and bubble are handed over just once
        // for each new builder.
        if (FollowGO.Target == builder)
        {
            return;
        }
        FollowGO.Target = builder;
        FollowGO.AddFollowObject(ButtonBuild.Host);
        if (BublePosition is not null)
        {
            FollowGO.AddFollowObject(BublePosition);
        }
    }
}
