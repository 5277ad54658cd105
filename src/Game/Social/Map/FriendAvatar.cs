namespace TavinWendle;

/// <summary>Up to three friends at a level, as photographs that are stuck into the road. They change places now and then.</summary>
public sealed class FriendAvatar : Component
{
    private const int MAX_ITEMS = 3;
    private const float ANIMATION_TIME = 1;

    private readonly List<FriendAvatarItem> m_items = [];

    [Required, Doc("Holds the pictures.")] public SceneObject Items { get; set; } = null!;
    [Required, Doc("Fades all of them.")] public CanvasGroup Fader { get; set; } = null!;
    [Doc("Seconds until they change places.")] public float RotationDelay { get; set; } = 4;

    /// <summary>The place that they take together.</summary>
    public Rect Box => Rect.Around(m_items.Select(static item => item.Host.Rect!.WorldBox));

    /// <summary>They hang below what they point at.</summary>
    public bool IsBelow
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                m_items.ForEach(static item => item.TurnArrow());
            }
        }
    }

    public void Show(IReadOnlyList<string> pictures)
    {
        int count = Math.Min(pictures.Count, MAX_ITEMS);
        Host.Active = count > 0;
        for (int i = 0; i < count; i++)
        {
            FriendAvatarItem item = FriendAvatarItem.Create(Items, pictures[i]);
            item.Arrow.Active = i == count - 1;
            Fan(item.Host, count - 1 - i, count);
            m_items.Add(item);
        }
        if (count == 0)
        {
            return;
        }
        Items.Add<WholeInView>().Box = () => Box;
        Fader.Alpha = 0;
        Fader.FadeTo(1, ANIMATION_TIME);
        InTurn().Delay(RotationDelay).Then(Rotate).Loops(Tween.Endless);
    }

    /// <summary>From what is seen now to its contrary.</summary>
    public void ToggleVisibility(bool isVisible, bool animated)
    {
        (int before, int after) = isVisible ? (1, 0) : (0, 1);
        Tweens.Kill(Fader);
        Fader.Alpha = animated ? before : after;
        if (animated)
        {
            Fader.FadeTo(after, ANIMATION_TIME);
        }
    }

    /// <summary>0 takes the place that the pin has.</summary>
    public void ChangeOrder(int order)
    {
        Canvas? canvas = GetComponent<Canvas>();
        if (order == 0 && canvas is not null)
        {
            Host.Remove(canvas);
        }
        else if (order != 0)
        {
            canvas ??= Host.Add<Canvas>();
            (canvas.Mode, canvas.SortsItself, canvas.Layer, canvas.Order) = (CanvasMode.World, true, "UI", order);
        }
    }

    /// <summary>The last one stands in front, the others look out to its sides with their whole faces.</summary>
    private static void Fan(SceneObject photo, int behind, int count)
    {
        const float Smaller = 0.88f;
        if (behind == 0)
        {
            photo.LocalPosition = new Vector3(count == 2 ? 12 : 0, 0, 0);
            return;
        }
        float side = behind == 1 ? -1 : 1;
        photo.LocalPosition = new Vector3(side * (count == 2 ? 26 : 38), 6, 0);
        photo.Rotation = new Vector3(0, 0, -side * 10);
        photo.Scale = new Vector3(Smaller, Smaller, 1);
    }

    private void Rotate()
    {
        Sprite?[] pictures = [.. m_items.Select(static item => item.Image.Sprite)];
        for (int i = 0; i < m_items.Count; i++)
        {
            m_items[i].ChangeTo(pictures[(i + 1) % pictures.Length], ANIMATION_TIME);
        }
    }
}

/// <summary>One photograph.</summary>
public sealed class FriendAvatarItem : Component
{
    [Required, Doc("The picture.")] public Image Image { get; set; } = null!;
    [Required, Doc("Shows the picture before, while it fades.")] public Image FakeImage { get; set; } = null!;
    [Required, Doc("Brings the picture.")] public AsyncSprite AsyncSprite { get; set; } = null!;
    [Required, Doc("Points at where the friend stands.")] public SceneObject Arrow { get; set; } = null!;

    public static FriendAvatarItem Create(SceneObject host, string picture)
    {
        FriendAvatarItem item = ResourcesManager.Instance.Load<SceneObject>("Map/Levels/FriendAvatarItem")!.Copy(host).GetComponent<FriendAvatarItem>()!;
        item.AsyncSprite.DownloadSprite(picture, null);
        item.FakeImage.Host.Active = false;
        return item;
    }

    /// <summary>To the other side of the picture.</summary>
    public void TurnArrow()
    {
        Arrow.LocalPosition = Arrow.LocalPosition with { Y = (2 * Image.Host.LocalPosition.Y) - Arrow.LocalPosition.Y };
        Arrow.Scale = Arrow.Scale with { Y = -Arrow.Scale.Y };
    }

    public void ChangeTo(Sprite? picture, float seconds)
    {
        SceneObject before = FakeImage.Host;
        FakeImage.Sprite = Image.Sprite;
        FakeImage.Alpha = 1;
        before.Active = true;
        Image.Sprite = picture;
        FakeImage.FadeTo(0, seconds).OnEnd(() => before.OrNone()?.Active = false);
    }
}
