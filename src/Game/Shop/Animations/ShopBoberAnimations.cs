/*
 * Animates the shop dialog in and out. OnCreated puts the shopkeeper out of place and OnStarted
 * holds the input; StartShowAnimation then hides the parts at once, raises a counter above the
 * dark, and lets title, shopkeeper and panel come, after which the input is free and Complete
 * reports the end. StartHideAnimation runs the way back and lowers the counter. Title, Glow and
 * Back may be missing, and the steps leave out what isn't there. Derived dialogs can reuse the
 * slides, AddTweens and ReleaseInput.
 */
namespace TavinWendle;

/// <summary>
/// The shopkeeper comes from the side, a title drops in, and the panel appears. Meanwhile the counter of the coins, or the
/// energy of the event, lies above the dark.
/// </summary>
public class ShopBoberAnimations : DialogGenericStandartAnimations
{
    private const float BackAlpha = 0.65f;
    private const float GlowAlpha = 0.4f;
    private const float TitleHeight = 600;
    private const float GlowHeight = 595;
    private const float HeightOutside = 500;
    private const float WayOut = 400;
    private const string RaisedLayer = "Dialogs";

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();

    private IDisposable? m_lock;
    private Canvas? m_canvasCoin;
    private Canvas? m_canvasMission;
    /// <summary>
    /// What the coin counter had before it was raised; LowerCounters gives it back.
    /// </summary>
    private int m_sortingOrderDef;
    private int m_sortingOrderNew;
    private string m_sortingLayerDef = "";

    /// <summary>In a wide window her whole way lies in view, so it takes long enough to be seen.</summary>
    public ShopBoberAnimations() => DelayStartAnimation = 0.3f;

    [Doc("Darkens what lies behind.")] public SceneObject? Back { get; set; }
    [Required, Doc("The panel of the shop.")] public SceneObject Content { get; set; } = null!;
    [Required, Doc("The shopkeeper. She hangs at a side.")] public Image Girl { get; set; } = null!;
    [Doc("The title above the panel.")] public SceneObject? Title { get; set; }
    [Doc("Light behind the title.")] public SceneObject? Glow { get; set; }
    [Doc("The side from which she comes.")] public Direction Direction { get; set; } = Direction.Left;
    [Doc("It belongs to the event, which has no use for coins.")] public bool IsInfinite { get; set; }

    /// <summary>
    /// Does nothing here; OnCreated and SetAtOnce set the places where the parts begin.
    /// </summary>
    public override void UpdateStartPosition()
    {
    }

    public override void StartShowAnimation()
    {
        // Everything has to be transparent first, or the fades that follow would start from what
        // is already seen.
        SetAtOnce(0);
        RaiseCounters();
        if (Title is { } title)
        {
            AddTweens(title, 1, DurationAnimation);
            MoveHeights(TitleHeight, GlowHeight, DelayStartAnimation, Ease.OutBack);
        }
        if (Glow is { } glow)
        {
            AddTweens(glow, GlowAlpha, DurationAnimation);
        }
        Tweens.Sequence().Delay(DurationAnimation)
            .Then(SlideIn())
            .Then(ShowPanel)
            .OnEnd(() =>
            {
                ReleaseInput();
                Glow?.ScaleTo(new Vector3(1.3f, 1.3f, 1), 0.6f).Loops(int.MaxValue, backAndForth: true).Id(ANIMATION_ID);
                Complete("StartShowAnimation");
            });
    }

    public override void StartHideAnimation()
    {
        foreach (SceneObject part in Parts())
        {
            AddTweens(part, 0, DurationAnimation);
        }
        if (Title is not null)
        {
            MoveHeights(HeightOutside, HeightOutside, DurationAnimationHide, Ease.InBack);
        }
        Tweens.Sequence().Delay(DurationAnimation).Then(SlideOut()).OnEnd(() =>
        {
            // The pulsing of the light has no end of its own, so it has to be stopped by its id.
            Tweens.Kill(ANIMATION_ID);
            LowerCounters();
            Complete("StartHideAnimation");
        });
    }

    /// <summary>Fades everything that can be seen there.</summary>
    protected static void AddTweens(SceneObject target, float end, float duration, Ease ease = Ease.OutQuad)
    {
        foreach (Graphic graphic in target.FindAll<Graphic>(inactive: true))
        {
            // SetAtOnce relies on zero taking effect before the next fade is started, so no tween
            // is used.
            if (duration <= 0)
            {
                graphic.Alpha = end;
            }
            else
            {
                graphic.FadeTo(end, duration).Ease(ease);
            }
        }
    }

    /// <summary>She stands beside the panel, so in a wide window her way begins in view; there she fades in.</summary>
    protected Tween SlideIn()
    {
        // On the left she goes from -400 to -30, on the right from 400 to 40. Ease.OutBack carries
        // her slightly past the end and back.
        Tween slide = Slide(Direction == Direction.Left ? -30 : 40, DelayStartAnimation, Ease.OutBack);
        // Takes half of the slide, 0.15 of the 0.3 seconds set in the constructor.
        return slide.OnStart(() => Girl.FadeTo(1, DelayStartAnimation / 2));
    }

    protected Tween SlideOut()
    {
        Tween slide = Slide(Direction == Direction.Left ? -WayOut : WayOut, DurationAnimationHide, Ease.InBack);
        return slide.OnStart(() => Girl.FadeTo(0, DurationAnimationHide));
    }

    protected void ReleaseInput() => m_lock?.Dispose();

    protected override void OnCreated()
    {
        // She isn't one of Parts, so SetAtOnce doesn't hide her; it has to be done here.
        Girl.Alpha = 0;
        Girl.Rect.AnchoredPosition = new Vector2(Direction == Direction.Left ? -WayOut : WayOut, 0);
    }

    /// <summary>From here to the end of the show nothing can be touched.</summary>
    protected override void OnStarted() => m_lock = this.HoldInput();

    /// <summary>
    /// Covers a dialog that is destroyed without being hidden. After a normal hiding both canvas
    /// fields are null and nothing happens.
    /// </summary>
    protected override void OnDestroyed() => LowerCounters();

    private void ShowPanel()
    {
        AddTweens(Content, 1, DurationAnimation);
        if (Back is { } back)
        {
            AddTweens(back, BackAlpha, DurationAnimation);
        }
    }

    private IEnumerable<SceneObject> Parts() => new[] { Title, Glow, Back, Content }.OfType<SceneObject>();

    private void SetAtOnce(float alpha)
    {
        foreach (SceneObject part in Parts())
        {
            AddTweens(part, alpha, 0);
        }
        if (Title is not null)
        {
            MoveHeights(HeightOutside, HeightOutside, 0, Ease.Linear);
        }
    }

    private void MoveHeights(float title, float glow, float seconds, Ease ease)
    {
        Move(Title, title);
        Move(Glow, glow);

        void Move(SceneObject? what, float height)
        {
            if (what is null)
            {
                return;
            }
            // Only the height changes; X and Z stay as they are.
            Vector3 to = new(what.Position.X, height, what.Position.Z);
            if (seconds <= 0)
            {
                what.Position = to;
            }
            else
            {
                what.MoveTo(to, seconds, Axes.Y).Ease(ease);
            }
        }
    }

    private Tween Slide(float x, float seconds, Ease ease) => Tweens.To(
        Girl, () => Girl.Rect.AnchoredPosition, new Vector2(x, 0), seconds, Vector2.Lerp, at => Girl.Rect.AnchoredPosition = at).Ease(ease);

    private void RaiseCounters()
    {
        // One above the dialog's own canvas; without a parent canvas it is 0 + 1 = 1.
        m_sortingOrderNew = (Host.FindParent<Canvas>()?.Order ?? 0) + 1;
        if (!IsInfinite && Scene.FindTagged("CoinCounterUI")?.GetComponent<Canvas>() is { } coins)
        {
            // Must be read before the change and only once per showing; a second raise would note
            // the raised values as the old ones.
            m_canvasCoin = coins;
            (m_sortingOrderDef, m_sortingLayerDef) = (coins.Order, coins.Layer);
            ChangeSortingLayer(coins, m_sortingOrderNew, RaisedLayer, isEnable: false);
        }
        if (IsInfinite && FindEnergyGoal() is { } energy)
        {
            // The energy goal gets a canvas just for this, so LowerCounters removes it again,
            // while the coins' canvas stays and gets its old order and layer back.
            m_canvasMission = energy.Add<Canvas>();
            m_canvasMission.SortsItself = true;
            ChangeSortingLayer(m_canvasMission, m_sortingOrderNew, RaisedLayer, isEnable: false);
        }
    }

    private void LowerCounters()
    {
        // The counter can be gone before the dialog is; then there is nothing to give back.
        if (m_canvasCoin.Exists())
        {
            ChangeSortingLayer(m_canvasCoin!, m_sortingOrderDef, m_sortingLayerDef, isEnable: true);
        }
        m_canvasCoin = null;
        if (m_canvasMission.Exists())
        {
            m_canvasMission!.Host.Remove(m_canvasMission);
        }
        m_canvasMission = null;
    }

    /// <summary>
    /// Null without such a mission, without a board or without a view of it; then no energy is
    /// raised.
    /// </summary>
    private static SceneObject? FindEnergyGoal() =>
        GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.InfiniteGameEnergy) is { } mission
            ? GameManager.Instance.GameBoardRenderer.OrNone()?.MissionsGameBoardRenderer.GetMissionViewByMission(mission)?.Host : null;

    /// <summary>
    /// isEnable decides about the pointer: a raised counter is only to be looked at, and the coin
    /// counter takes the pointer again once it is lowered.
    /// </summary>
    private static void ChangeSortingLayer(Canvas canvas, int order, string layer, bool isEnable) =>
        (canvas.Order, canvas.Layer, canvas.TakesPointer) = (order, layer, isEnable);
}
