namespace TavinWendle;

/// <summary>What an object of the map says in some of its states. It is shown in a bubble.</summary>
public abstract class MapDialogDef : Component, IQuestStatePart, IQuestForce
{
    /// <summary>All bubbles leave so much room below them.</summary>
    private const float UnderBubble = 54;

    /// <summary>What is seen of the land from near: whoever speaks, and the bubble over him.</summary>
    private const float WidthOfView = 540;
    private const float HeightOfView = 380;

    private static readonly Vector2 s_sizeOfSight = new(300, 200);

    private DialogRebuild? m_shown;
    private SceneObject? m_inView;
    private float m_feet;

    [Doc("The states of its object in which it is said.")]
    public List<FsmState> AffectedStates { get; set; } = [];

    [Doc("Chooses among several bubbles of one state.")]
    public string TagForFsm { get; set; } = "";

    [Doc("Template of the bubble. Without one, that of all maps.")]
    public SceneObject? DialogPrefab { get; set; }

    [Doc("The bubble hangs here.")]
    public SceneObject? ShowPoint { get; set; }

    [Doc("The bubble hangs over the hero instead.")]
    public bool ShowAboveTavin { get; set; }

    [Doc("\"hero\", or an object of this story over which the bubble hangs.")]
    public string At { get; set; } = "";

    [Doc("The words."), Words(AsKeys = true)]
    public string Text { get; set; } = "";

    [Doc("What the button says.")]
    public string ButtonText { get; set; } = "";

    [Doc("May be shown again while a map loads.")]
    public bool AllowOnLoad { get; set; } = true;

    [Doc("Said only when somebody taps the object, or its button.")]
    public bool OnTap { get; set; }

    [Doc("The camera goes there.")]
    public bool ScrollMap { get; set; } = true;

    [Doc("The camera goes here instead, so that what is spoken of is seen too.")]
    public SceneObject? View { get; set; }

    [Doc("The camera goes close to it, until the bubble is closed.")]
    public bool Near { get; set; }

    [Doc("A tap beside the bubble leaves it open.")]
    public bool DisableOnCancel { get; set; }

    [Doc("After no, the camera goes back to the hero.")]
    public bool MoveBackToTavinOnCancel { get; set; }

    [Doc("After no, the levels that help light up.")]
    public bool HighlightResourcesOnCancel { get; set; }

    [Doc("The state that follows a yes."), ContentName("ok")]
    public FsmState TransitionToStateOnOk { get; set; } = FsmState.None;

    [Doc("The state that follows a no."), ContentName("cancel")]
    public FsmState TransitionToStateOnCancel { get; set; } = FsmState.None;

    [Doc("Operation of the object after a yes.")]
    public Call? OnOk { get; set; }

    [Doc("Operation of the object after a no.")]
    public Call? OnCancel { get; set; }

    public IEnumerable<(FsmState From, FsmState To)> ForcedMoves =>
        AffectedStates.SelectMany(from => Goals.Select(to => (from, to)));

    public IEnumerable<(FsmState From, Call? Call)> CalledOperations =>
        AffectedStates.SelectMany(from => (IEnumerable<(FsmState, Call?)>)[(from, OnOk), (from, OnCancel)]);

    protected virtual SceneObject UsualBubble => MapController.Instance!.DialogRebuildPrefab;

    protected virtual IEnumerable<FsmState> Goals => [TransitionToStateOnOk, TransitionToStateOnCancel];

    /// <summary>Its bubble is open, and nobody hears the same twice at once.</summary>
    public bool IsOpen => m_shown.Exists() && m_shown == DialogRebuild.Open;

    /// <summary>Whoever has heard it finds the story further on.</summary>
    public virtual bool LeadsOn => OnOk is not null || OnCancel is not null || Goals.Any(static goal => goal != FsmState.STATE_NONE_STRING);

    public abstract void Show();

    public void Join(FsmState state) => AffectedStates = [.. AffectedStates, state];

    public void CallOnOk() => OnOk?.Run(this);

    /// <summary>The camera goes to whoever speaks, or to what he speaks of, but only so far that he and his words are seen, too.</summary>
    public void LeadThere()
    {
        const float Margin = 10;
        MapController map = MapController.Instance!;
        if (WordsOf(m_shown!)?.Grow(Margin) is not { } words)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = m_inView!, Animated = true });
            return;
        }
        if (View is null)
        {
            LeadTo(map, m_inView!.Position.AsVector2(), words);
            return;
        }
        Rect view = map.TouchCameraControl.ViewFrom(View.Position.AsVector2());
        float above = words.Top + map.TopPanelController.HeightOfTopBar - view.Top;
        float below = m_feet - Margin - map.TopPanelController.HeightOfBottomBeam - view.Y;
        Vector2 missing = new(
            MathF.Min(0, words.X - view.X) + MathF.Max(0, words.Right - view.Right), MathF.Max(above, MathF.Min(0, below)));
        LeadTo(map, view.Center + missing, words.Union(Rect.Around(View.Position.AsVector2(), s_sizeOfSight)));
    }

    private void LeadTo(MapController map, Vector2 place, Rect sight) =>
        map.ScrollToPositionInWorld(new Vector3(place + WayToHero(map, place, sight), 0), animated: true, 0, null, ZoomState.Def);

    /// <summary>So far the view goes on from whoever speaks to show the hero and the next level, too, or at least one of them.</summary>
    private Vector2 WayToHero(MapController map, Vector2 place, Rect sight)
    {
        const float Air = 12;
        const float MostAir = 50;
        Rect view = map.TouchCameraControl.ViewFrom(place);
        float growth = view.Height / CameraUtils.CameraHeightInPoints;
        float beam = map.TopPanelController.HeightOfBottomBeam * growth;
        float tasks = map.TouchCameraControl.RoomForTasks * growth;
        Rect free = new(view.X + tasks, view.Y + beam, view.Width - tasks, view.Height - beam - (map.TopPanelController.HeightOfTopEdge * growth));
        Rect speaker = sight.Union(sight with { Y = m_feet, Height = 1 });
        Rect hero = map.PlayerAvatar.Body;
        Rect level = MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { Host.IsActive: true } next
            ? Rect.Around(next.Host.Position.AsVector2(), new Vector2(90, 80))
            : hero;
        Rect[] wanted = [hero.Union(level), level, hero];
        // Where the window is too narrow for both, he at least looks out below what hangs at the upper edge.
        Rect both = speaker.Union(hero);
        Rect rest = both.Height <= free.Height ? free with { Y = both.Y, Height = both.Height } : free;
        Rect all = wanted.Select(one => speaker.Union(one.Grow(Air))).FirstOrDefault(one => one.Width <= free.Width && one.Height <= free.Height, rest);
        // Nobody stands at the very edge while there is room.
        float air = MathF.Min(MostAir, (free.Width - all.Width) / 2);
        all = all with { X = all.X - air, Width = all.Width + (2 * air) };
        return view.Center - place + new Vector2(
            MathF.Min(0, all.X - free.X) + MathF.Max(0, all.Right - free.Right), MathF.Min(0, all.Y - free.Y) + MathF.Max(0, all.Top - free.Top));
    }

    /// <summary>Opens the bubble of this definition at its place.</summary>
    public DialogRebuild CreateAndShow(DialogRebuildDef def)
    {
        const float SecondsUntilTold = 0.1f;
        def.Owner = Host;
        def.DisableOnCancel = DisableOnCancel;
        def.MoveBackToTavinOnCancel = MoveBackToTavinOnCancel;
        SceneObject bubble = (DialogPrefab ?? UsualBubble).Copy();
        DialogRebuild dialog = m_shown = bubble.Find<DialogRebuild>()!;
        SceneObject at = ShowPoint ?? Host;
        Rect? speaker = BoundsOf(at);
        def.HeightOfSpeaker = speaker?.Height ?? def.HeightOfSpeaker;
        m_feet = MapController.Instance?.PlayerAvatar is { } hero && at == hero.DialogPoint ? hero.Host.Position.Y : speaker?.Y ?? at.Position.Y;
        dialog.Init(def);
        dialog.OnOk = OnOk;
        dialog.OnCancel = OnCancel;
        // Somebody who is hidden would hide it, and nobody could close it.
        SceneObject shown = at;
        while (!shown.IsActive && shown.Parent is { } above)
        {
            shown = above;
        }
        bubble.SetParent(shown, keepPlace: true);
        bubble.Position = new Vector3(at.Position.X, (speaker?.Top ?? at.Position.Y) - UnderBubble, 0);
        m_inView = View ?? (IsSeenFrom(at, dialog) ? at : bubble);
        if (ScrollMap && !Near && View is null)
        {
            LeadThere();
        }
        if (Near || ScrollMap)
        {
            dialog.Perform(LeadToWords(dialog, m_inView));
        }
        Tweens.After(SecondsUntilTold, () => EventDispatcher.Instance.Raise(new ToggleMapDialogEvent { Owner = Host, IsDialogVisible = true }));
        return dialog;
    }

    /// <summary>Where his words hang is known a moment later, and they are to be in view.</summary>
    private IEnumerable<Wait> LeadToWords(DialogRebuild dialog, SceneObject place)
    {
        const float Margin = 12;
        yield return Wait.Frame;
        if (Near)
        {
            StoryLook.GoNear(dialog, place, WidthOfView, HeightOfView, WordsOf(dialog)?.Grow(Margin));
        }
        else
        {
            LeadThere();
        }
    }

    protected override void OnStarted()
    {
        const string Hero = "hero";
        if (ShowAboveTavin || At == Hero)
        {
            ShowPoint = MapController.Instance?.PlayerAvatar.DialogPoint;
        }
        else if (At.Length > 0)
        {
            ShowPoint = Host.Find(At);
        }
    }

    /// <summary>From the feet of a figure to its head, or all of a house; a bare point is meant as it stands. Whoever speaks may only just be coming.</summary>
    private static Rect? BoundsOf(SceneObject thing)
    {
        Rect[] parts = [.. thing.FindAll<SpriteRenderer>(inactive: !thing.IsActive).Select(static part => part.Bounds)];
        return parts.Length == 0 ? null : Rect.Between(
            new Vector2(parts.Min(static part => part.X), parts.Min(static part => part.Y)),
            new Vector2(parts.Max(static part => part.Right), parts.Max(static part => part.Top)));
    }

    /// <summary>In a low window, the view of a tall thing ends below what hangs over it.</summary>
    private static bool IsSeenFrom(SceneObject at, DialogRebuild dialog)
    {
        Rect view = MapController.Instance!.TouchCameraControl.ViewFrom(at.Position.AsVector2());
        return WordsOf(dialog) is not { } words || words.Top <= view.Top;
    }

    /// <summary>The board of a bubble, as large as it will be.</summary>
    private static Rect? WordsOf(DialogRebuild dialog)
    {
        return dialog.Back is { Rect: { } board } back
            ? new Rect(back.Position.X - board.Pivot.X * board.FullSize.X, dialog.Host.Position.Y + back.LocalPosition.Y - board.Pivot.Y * board.FullSize.Y, board.FullSize.X, board.FullSize.Y)
            : null;
    }

    private protected DialogRebuildDef Fill(DialogRebuildMode mode) => new()
    {
        Mode = mode,
        Words = () => string.Join('\n', Text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(Translate)),
        BtnText = ButtonText,
        TransitionToStateOnOk = TransitionToStateOnOk,
        TransitionToStateOnCancel = TransitionToStateOnCancel,
        HighlightResourcesOnCancel = HighlightResourcesOnCancel,
    };
}

/// <summary>Says something that has a price.</summary>
public abstract class MapDialogDefWithPrice : MapDialogDef
{
    [Doc("Tag of the price beside it."), ContentName("price")]
    public string PriceContainerTag { get; set; } = "";

    [Doc("What is missing can be bought with coins.")]
    public bool AllowShop { get; set; }

    /// <summary>A question that the player can't say yes to yet leads nowhere.</summary>
    public override bool LeadsOn => base.LeadsOn && (PriceContainerTag.Length == 0 || (Price is { } price && CurrencyHelper.TryPay(price, allowAutoConversion: false, doNotCharge: true, null).Has(PaymentResult.Success)));

    private List<Price>? Price => GetComponents<PriceContainer>().SingleOrDefault(one => one.Tag == PriceContainerTag)?.Prices;

    private protected DialogRebuildDef FillWithPrice(DialogRebuildMode mode, bool needsTag)
    {
        DialogRebuildDef def = Fill(mode);
        def.AllowShop = AllowShop;
        def.PriceContainerTag = PriceContainerTag;
        if (Price is { } price)
        {
            def.Prieces = price;
        }
        else if (needsTag || PriceContainerTag.Length > 0)
        {
            Log.Error($"{GetType().Name}: Can't find PriceContainer with m_tag: {PriceContainerTag}");
        }
        return def;
    }
}

/// <summary>Asks for what it takes to rebuild something.</summary>
[ContentName("Ask")]
public sealed class MapDialogDefWantResources : MapDialogDefWithPrice
{
    public override void Show() => CreateAndShow(FillWithPrice(DialogRebuildMode.Rebuild, needsTag: true));
}

/// <summary>Offers to make one thing from others.</summary>
[ContentName("Make")]
public sealed class MapDialogDefCreate : MapDialogDefWithPrice
{
    [Doc("What is made.")]
    public CurrencyType Product { get; set; }

    [Doc("How many of it.")]
    public int ProductAmount { get; set; } = 1;

    public override void Show()
    {
        DialogRebuildDef def = FillWithPrice(DialogRebuildMode.Create, needsTag: false);
        def.ProducedResource = new Price(Product, Product == CurrencyType.Unknown ? 0 : ProductAmount);
        CreateAndShow(def);
    }
}

/// <summary>Just says something.</summary>
[ContentName("Hello")]
public sealed class MapDialogDefText : MapDialogDef
{
    [Doc("The state that follows, however the bubble is closed."), ContentName("next")]
    public FsmState ForceTransitionsToStateOnClose { get; set; } = FsmState.None;

    /// <summary>Without a button, mere words have a lighter one.</summary>
    protected override SceneObject UsualBubble => ButtonText.Length > 0 ? base.UsualBubble : Library.Current.Template("SpeechBubble")!;

    protected override IEnumerable<FsmState> Goals => base.Goals.Append(ForceTransitionsToStateOnClose);

    public override void Show()
    {
        DialogRebuildDef def = Fill(DialogRebuildMode.Hello);
        def.ForceTransitionsToStateOnClose = ForceTransitionsToStateOnClose;
        CreateAndShow(def);
    }
}
