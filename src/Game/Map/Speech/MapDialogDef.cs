namespace TavinWendle;

/// <summary>What an object of the map says in some of its states. It is shown in a bubble.</summary>
public abstract class MapDialogDef : Component, IQuestStatePart, IQuestForce
{
    /// <summary>All bubbles leave so much room below them.</summary>
    private const float UnderBubble = 54;

    private DialogRebuild? m_shown;
    private SpeechStage? m_stage;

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

    [Doc("From its usual place, straight above whoever speaks, it hangs so far aside and up; below 0, so far under his head.")]
    public Vector2 Place { get; set; }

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

    /// <summary>The bubble with these words is open, and nobody hears the same twice at once.</summary>
    public bool IsOpen => m_shown.Exists() && m_shown == DialogRebuild.Open;

    /// <summary>Whoever has heard it finds the story further on.</summary>
    public virtual bool LeadsOn => OnOk is not null || OnCancel is not null || Goals.Any(static goal => goal != FsmState.STATE_NONE_STRING);

    public abstract void Show();

    public void Join(FsmState state) => AffectedStates = [.. AffectedStates, state];

    public void CallOnOk() => OnOk?.Run(this);

    /// <summary>The words take their place, and the camera goes to whoever speaks, or to what he speaks of.</summary>
    public void LeadThere()
    {
        TakePlace();
        m_stage!.Lead();
    }

    /// <summary>Answers what the camera is to show.</summary>
    internal Rect TakePlace()
    {
        m_stage!.Take(Place, View ?? (ShowPoint == MapController.Instance!.PlayerAvatar.DialogPoint ? Host : null));
        return m_stage.View;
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
        Rect speaker = BoundsOf(at);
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
        bubble.Position = new Vector3(at.Position.X, speaker.Top - UnderBubble, 0);
        m_stage = new SpeechStage(dialog, speaker, Near);
        if (ScrollMap)
        {
            LeadThere();
            dialog.Run(FollowWindow());
        }
        else
        {
            TakePlace();
        }
        Tweens.After(SecondsUntilTold, () => EventDispatcher.Instance.Raise(new ToggleMapDialogEvent { Owner = Host, IsDialogVisible = true }));
        return dialog;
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

    /// <summary>In a window of another shape the words hang elsewhere, and the camera shows more or less of the land.</summary>
    private IEnumerable<Wait> FollowWindow()
    {
        while (true)
        {
            Vector2 window = Screen.Size;
            yield return Wait.Until(() => Screen.Size != window);
            // First the buttons around it take their places.
            yield return Wait.Frame;
            LeadThere();
        }
    }

    /// <summary>
    /// From the feet of a figure to its head, or all of a house, with its price; a bare point is meant as it stands. Whoever speaks may only just be
    /// coming.
    /// </summary>
    private static Rect BoundsOf(SceneObject thing)
    {
        Rect[] parts = [.. thing.FindAll<SpriteRenderer>(inactive: !thing.IsActive).Select(static part => part.Bounds)];
        return parts.Length > 0 ? Rect.Around(parts) : Sights.Of(SightKind.Houses).Where(house => thing.IsBelow(house.Thing))
            .Aggregate(new Rect(thing.Position.X, thing.Position.Y, 0, 0), static (all, house) => all.Union(house.Box));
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
