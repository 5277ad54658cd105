namespace TavinWendle;

/// <summary>The bubble over a pin that tells what its level gives.</summary>
public sealed class ResourceTargetLevel : Component
{
    private const int FriendOrder = 7;

    private BubbleTargetsLevel? m_bubbleTargets;
    private LevelButton? m_levelButton;

    [Required, Doc("The bubble hangs here.")]
    public SceneObject SpawnPoint { get; set; } = null!;

    /// <summary>What the bubble shows; unknown for any other icon.</summary>
    public CurrencyType CurrencyType { get; private set; }

    /// <summary>Icon id of what the bubble shows; empty without one.</summary>
    public string Picture => m_bubbleTargets.OrNone()?.Host.Find<ItemResourceLevel>()?.ImageLoader.TexturePath ?? "";

    /// <summary>The bubble lies over the number of some level.</summary>
    public bool HidesNumber => m_bubbleTargets.OrNone()?.HidesNumber == true;

    private static Dictionary<LevelButton, FriendAvatar>? Friends => MapController.Instance?.FriendsPositionsController?.LevelsWithFriends;

    public ItemResourceLevel CreateAndShowBuble(LevelButton pin, CurrencyType type)
    {
        CurrencyType = type;
        return Show(pin, BubbleTargetsLevel.CreateAndShow().AddItem(type));
    }

    public ItemResourceLevel CreateAndShowBuble(LevelButton pin, string customIcon)
    {
        CurrencyType = CurrencyType.Unknown;
        return Show(pin, BubbleTargetsLevel.CreateAndShow().AddItem(customIcon));
    }

    public bool IsBubleShowed() => m_bubbleTargets.Exists();

    /// <summary>Others may have come to stand there, or hang elsewhere now.</summary>
    public void Place() => m_bubbleTargets.OrNone()?.Place();

    /// <summary>The bubble is there already, and somebody has asked for it again.</summary>
    public void Nod()
    {
        Place();
        if (m_bubbleTargets.Exists() && !Tweens.IsRunning(this))
        {
            m_bubbleTargets.Host.Punch(new Vector3(0.18f, 0.18f, 0), 0.5f, swings: 3).Id(this);
        }
    }

    /// <summary>The bubble goes by itself; a new one can come at once.</summary>
    public void DestroyBubble()
    {
        if (!m_bubbleTargets.Exists())
        {
            return;
        }
        ToggleModeForFriendAvatar(isAdd: false);
        BubbleTargetsLevel bubble = m_bubbleTargets;
        m_bubbleTargets = null;
        CurrencyType = CurrencyType.Unknown;
        bubble.StartAnimationHide(() => bubble.Host.Destroy());
    }

    /// <summary>A friend on the same pin and the bubble make room for each other.</summary>
    public void ToggleModeForFriendAvatar(bool isAdd)
    {
        if (m_levelButton is null || !m_bubbleTargets.Exists() || Friends?.GetValueOrDefault(m_levelButton) is not { } friend)
        {
            return;
        }
        friend.ChangeOrder(isAdd ? FriendOrder : 0);
        m_bubbleTargets.ToggleResourcePosition();
    }

    protected override void OnCreated() => this.Hear<MoveAvatarEvent>(_ => Place());

    private ItemResourceLevel Show(LevelButton pin, BubbleTargetsLevel bubble)
    {
        m_levelButton = pin;
        m_bubbleTargets = bubble;
        bubble.Host.SetParent(SpawnPoint, keepPlace: false);
        bubble.Place();
        ToggleModeForFriendAvatar(isAdd: true);
        if (HidesNumber)
        {
            MapController.Instance?.FriendsPositionsController?.MakeRoom();
        }
        return bubble.Host.Find<ItemResourceLevel>()!;
    }
}
