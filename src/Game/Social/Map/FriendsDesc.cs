namespace TavinWendle;

public enum FriendsDescMode
{
    Hidden = 0,
    Empty = 1,
    Friends = 2,
    Loading = 3,
}

/// <summary>A board at the road with the faces of friends who are in other lands.</summary>
public sealed class FriendsDesc : Component
{
    private const float ANIMATION_TIME = 1;
    private const int MAX_ITEMS_COUNT = 10;

    private readonly List<FriendAvatarItem> m_items = [];

    [Required, Doc("The board.")] public SceneObject Content { get; set; } = null!;
    [Required, Doc("Turns while friends are on their way.")] public SceneObject Loading { get; set; } = null!;
    [Required, Doc("Nobody is ahead.")] public SceneObject Empty { get; set; } = null!;
    [Required, Doc("Its words.")] public Text EmptyText { get; set; } = null!;
    [Required, Doc("Points to where they are.")] public SceneObject Arrow { get; set; } = null!;
    [Required, Doc("Holds the places of the pictures.")] public SceneObject ItemsHost { get; set; } = null!;
    [Required, Doc("Fades the board.")] public CanvasGroup Fader { get; set; } = null!;
    [Doc("The road leads to the left here. Faces and words stay as they are.")] public bool IsFlipped { get; set; }

    public FriendsDescMode Mode { get; private set; }

    public void SetMode(FriendsDescMode mode)
    {
        if (!Enum.IsDefined(mode))
        {
            throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        }
        Mode = mode;
        if (mode == FriendsDescMode.Hidden)
        {
            Clear();
        }
        Content.Active = mode != FriendsDescMode.Hidden;
        Loading.Active = mode == FriendsDescMode.Loading;
        Empty.Active = mode == FriendsDescMode.Empty;
        Arrow.Active = mode == FriendsDescMode.Friends;
    }

    public void SetModeHidden() => SetMode(FriendsDescMode.Hidden);

    public void SetModeEmpty() => SetEmpty("friends.board.empty");

    /// <summary>Nobody could be asked where they are.</summary>
    public void SetModeUnknown() => SetEmpty("friends.board.unknown");

    public void SetModeFriends() => SetMode(FriendsDescMode.Friends);

    public void SetModeLoading() => SetMode(FriendsDescMode.Loading);

    public void FillBoard(List<string> pictures)
    {
        Clear();
        if (pictures.Count == 0)
        {
            SetModeEmpty();
            return;
        }
        SetModeFriends();
        int count = Math.Min(MAX_ITEMS_COUNT, pictures.Count);
        for (int i = 0; i < count; i++)
        {
            FriendAvatarItem item = FriendAvatarItem.Create(ItemsHost.Children[i], pictures[i]);
            item.Arrow.Active = HasArrow(i, count);
            m_items.Add(item);
        }
        Fader.Alpha = 0;
        Fader.FadeTo(1, ANIMATION_TIME);
        if (IsFlipped)
        {
            Flip();
        }
    }

    /// <summary>Mirrors the board; what is read on it is mirrored back.</summary>
    public void Flip()
    {
        IsFlipped = true;
        Host.Scale = Host.Scale with { X = -MathF.Abs(Host.Scale.X) };
        foreach (SceneObject read in (SceneObject[])[.. Arrow.FindAll<Text>(inactive: true).Select(static text => text.Host), .. Empty.FindAll<Text>(inactive: true).Select(static text => text.Host), .. m_items.Select(static item => item.Host)])
        {
            read.Scale = read.Scale with { X = -MathF.Abs(read.Scale.X) };
        }
    }

    protected override void OnStarted()
    {
        if (IsFlipped)
        {
            Flip();
        }
    }

    /// <summary>Only those of the lowest filled row point down.</summary>
    private static bool HasArrow(int place, int count) => count switch
    {
        1 => place == 0,
        <= 3 => place is 0 or 1,
        <= 6 => place is 0 or 2 or 4 or 5,
        _ => place is >= 6 and <= 9,
    };

    private void SetEmpty(string words)
    {
        EmptyText.Value = Translate(words);
        SetMode(FriendsDescMode.Empty);
    }

    private void Clear()
    {
        m_items.ForEach(static item => item.Host.Destroy());
        m_items.Clear();
    }
}
