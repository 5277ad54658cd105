namespace TavinWendle;

/// <summary>A little speech bubble with a few words.</summary>
public sealed class MicroBubble : Component
{
    private const string PREFAB_PATH = "Map/UI/MicroBubble";
    private const string PREFAB_BELOW_PATH = "Map/UI/MicroBubbleBelow";

    private float m_animationTime;

    [Required, Doc("Where it is drawn.")]
    public Canvas Canvas { get; set; } = null!;

    [Required, Doc("Fades it.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    [Doc("The words.")]
    public Text? Text { get; set; }

    public bool IsDead { get; set; }

    /// <summary>Whoever was impatient until now may still want to read it.</summary>
    protected override void OnEnabled() => Haste.Forgive();

    public static MicroBubble CreateAndShow(string text, SceneObject parent, bool animated, float lifeTime, float animationTime, bool below = false) =>
        CreateAndShowWithCustomPrefab(
            ResourcesManager.Instance.Load<SceneObject>(below ? PREFAB_BELOW_PATH : PREFAB_PATH)!, text, parent, animated, lifeTime, animationTime);

    public static MicroBubble CreateAndShowWithCustomPrefab(
        SceneObject template, string text, SceneObject parent, bool animated, float lifeTime, float animationTime)
    {
        MicroBubble bubble = template.Copy(parent).Find<MicroBubble>()!;
        bubble.Host.LocalPosition = Vector3.Zero;
        bubble.Text?.Value = text;
        bubble.m_animationTime = animationTime;
        if (animated)
        {
            bubble.CanvasGroup.Alpha = 0;
            bubble.Show(animated: true, null);
        }
        if (lifeTime > 0)
        {
            bubble.Later(lifeTime, () => bubble.Hide(animated, killAfterHide: true, null));
        }
        return bubble;
    }

    public void Show(bool animated, Action? onComplete) => ToggleVisibility(isVisible: true, animated, onComplete);

    public void ToggleVisibility(bool isVisible, bool animated, Action? onComplete)
    {
        float share = isVisible ? 1 : 0;
        if (!animated)
        {
            CanvasGroup.Alpha = share;
            onComplete?.Invoke();
            return;
        }
        if (isVisible)
        {
            Host.Scale = Vector3.Zero;
        }
        Tweens.Sequence()
            .Then(CanvasGroup.FadeTo(share, m_animationTime))
            .With(Host.ScaleTo(share, m_animationTime).Ease(isVisible ? Ease.InOutBack : Ease.OutCirc))
            .OnEnd(() => onComplete?.Invoke());
    }

    public void Hide(bool animated, bool killAfterHide, Action? onComplete)
    {
        IsDead |= killAfterHide;
        ToggleVisibility(isVisible: false, animated, () =>
        {
            if (killAfterHide)
            {
                Kill();
            }
            onComplete?.Invoke();
        });
    }

    public void Kill()
    {
        IsDead = true;
        Host.Destroy();
    }

    public MicroBubble SetLayer(string layer)
    {
        Canvas.Layer = layer;
        return this;
    }

    public MicroBubble SetOrder(int order)
    {
        Canvas.Order = order;
        return this;
    }
}

/// <summary>Lets an object of the map say a few words.</summary>
public sealed class MicroBubbleGenerator : Component
{
    private const float AnimationTime = 0.2f;

    private MicroBubble? m_dlg;

    [Doc("A key of the language tables, or the words themselves.")]
    public string TextKey { get; set; } = "";

    [Doc("The bubble hangs there instead of here.")]
    public SceneObject? Parent { get; set; }

    [Doc("It hangs below its place and points up.")]
    public bool Below { get; set; }

    [Doc("It grows and fades.")]
    public bool Animated { get; set; } = true;

    [Doc("Seconds that it stays; with 0 it stays until it is hidden.")]
    public float LifeTime { get; set; } = 1.2f;

    [Doc("It shows by itself.")]
    public bool ShowOnStart { get; set; } = true;

    [Doc("Layer on which it is drawn, if not the usual one.")]
    public string CustomLayer { get; set; } = "";

    public void Show()
    {
        if (m_dlg.Exists())
        {
            m_dlg.Show(Animated, null);
            return;
        }
        string text = Localizator.Instance.TryGet(TextKey, out string translated) && translated.Length > 0 ? translated : TextKey;
        m_dlg = MicroBubble.CreateAndShow(text, Parent ?? Host, Animated, LifeTime, AnimationTime, Below);
        if (CustomLayer.Length > 0)
        {
            m_dlg.SetLayer(CustomLayer);
        }
    }

    public void Hide(bool killAfterHide) => m_dlg.OrNone()?.Hide(Animated, killAfterHide, null);

    protected override void OnStarted()
    {
        if (ShowOnStart)
        {
            Show();
        }
    }
}
