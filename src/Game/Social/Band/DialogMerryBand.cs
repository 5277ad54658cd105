using Config;
using SocialModule;

namespace TavinWendle;

/// <summary>
/// The player's friends. One tab holds the mail with the hearts that they sent, the other one the band, which plays for a
/// helper. Below both stand the friends themselves.
/// </summary>
public sealed partial class DialogMerryBand : DialogGeneric2, ISmartLoginClient
{
    private const float SecondsToUnfold = 0.3f;
    private const float SecondsToSeeGift = 2.5f;

    /// <summary>So long an answer may take before anybody sees that it is waited for.</summary>
    private const float SecondsBeforeWheel = 0.25f;

    private readonly string m_waitId = UniqueAnimationId.Get();
    private readonly string m_givenId = UniqueAnimationId.Get();
    private readonly List<SceneObject> m_friendObjects = [];
    private readonly Sight m_lastClick = new();
    private readonly Sight m_places = new();
    private SmartLoginController m_smartLoginController = null!;
    private List<MerryBandFriendView> m_cachedRealFriends = [];
    private Toggle? m_currentToggle;
    private bool m_isDecoration;
    private int m_friendRequestId;
    private int m_fills;
    private float? m_fullHeight;
    private int m_fillsOfClick;
    private string m_clickedInVain = "";

    [Required, Doc("Everything that only the circle of friends sees.")] public SceneObject Content { get; set; } = null!;
    [Required, Doc("Holds all friends, the band's own ones first.")] public SceneObject FriendsContent { get; set; } = null!;
    [Required, Doc("What is copied for each friend.")] public SceneObject FriendItemTemplate { get; set; } = null!;
    [Required, Doc("Moves the row of friends.")] public ScrollView FriendsScroll { get; set; } = null!;
    [Required, Doc("Turns while friends are on their way.")] public SceneObject FriendsLoading { get; set; } = null!;
    [Required, Doc("Tab of the band.")] public Toggle BandPoint { get; set; } = null!;
    [Required, Doc("Tab of the mail.")] public Toggle Mailbox { get; set; } = null!;
    [Required, Doc("Tells that the band has notes for the player.")] public NotificationIconView MerryPointsNotificationIcon { get; set; } = null!;
    [Required, Doc("Tells that there is mail.")] public NotificationIconView MailsNotificationIcon { get; set; } = null!;
    [Required, Doc("For those who play without friends.")] public SceneObject ConnectPanel { get; set; } = null!;
    [Doc("Height of the panel while only that shows.")] public float HeightForConnecting { get; set; }
    [Required, Doc("Leads to them.")] public BtnConnect BtnConnect { get; set; } = null!;

    public static DialogMerryBand CreateAndShow(bool isMailbox)
    {
        DialogMerryBand dialog = CreateCanvasAndCreateDialog("Dialogs/DialogMerryBand").Find<DialogMerryBand>()!;
        dialog.SetTitle(Translate("dialog.merryBand.title"));
        dialog.Decoration(isMailbox);
        SignalpostEvents.SendMailOpen();
        return dialog;
    }

    /// <summary>0 is the band, 1 the mail.</summary>
    public void SwitchPanel(int index) => Decoration(index > 0);

    public void Decoration(bool isMailbox)
    {
        m_isDecoration = true;
        FriendItemTemplate.Active = false;
        MailItemTemplate.Active = false;
        FriendsLoading.Active = false;
        MailLoading.Active = false;
        Toggle chosen = isMailbox ? Mailbox : BandPoint;
        chosen.IsOn = true;
        OnChengeCheckBox(chosen);
        ToggleConnectPanel();
        m_isDecoration = false;
    }

    public void OnChengeCheckBox(Toggle toggle)
    {
        if (!toggle.IsOn || toggle == m_currentToggle)
        {
            return;
        }
        m_currentToggle = toggle;
        bool isMailbox = toggle == Mailbox;
        BandPointContent.Active = !isMailbox;
        MailboxContent.Active = isMailbox;
        if (!isMailbox)
        {
            BandDecoration();
        }
        if (!m_isDecoration)
        {
            GameSoundManager.PlayButtonClickEffect();
        }
        FriendsDecoration(isMailbox);
    }

    public void RefreshFriends() => FriendsDecoration(Mailbox.IsOn);

    /// <summary>A friend has got something. He stays where he is until that was seen, and the player has served his neighbours.</summary>
    public void OnGiven(bool reloads)
    {
        if (Mailbox.IsOn)
        {
            MailDecoration();
        }
        if (reloads)
        {
            Tweens.Kill(m_givenId);
            Later(SecondsToSeeGift, RefreshFriends).Id(m_givenId);
        }
    }

    /// <summary>
    /// Whoever clicks on quickly means the friend who stood there before, and nobody means one whom he has not seen there yet. One click in vain
    /// makes him look; on another friend it shows that he has not.
    /// </summary>
    public bool IsStrayClick(string friend)
    {
        m_fillsOfClick = m_lastClick.WasSeen(Sight.OfWord) ? m_fills : m_fillsOfClick;
        bool isHasty = !m_lastClick.WasSeen(Sight.OfHaste);
        m_lastClick.Begin();
        if (m_fillsOfClick == m_fills && m_places.WasSeen(isHasty ? Sight.OfSentence : Sight.OfWord))
        {
            return false;
        }
        if (friend != m_clickedInVain)
        {
            m_clickedInVain = friend;
            m_places.Begin();
        }
        return true;
    }

    public void ShowFriendsLoading(bool state)
    {
        Tweens.Kill(m_waitId);
        if (state)
        {
            Later(SecondsBeforeWheel, () => FriendsLoading.Active = true).Id(m_waitId);
        }
        else
        {
            FriendsLoading.Active = false;
        }
    }

    public void ToggleToLoggedState()
    {
        Decoration(isMailbox: true);
        RefreshFriends();
    }

    public void ToggleToNotLoggedState()
    {
    }

    public void OnUpdateFriendList(List<MerryBandFriendView> friends, bool isMailbox)
    {
        CurrencyType gift = isMailbox ? CurrencyType.Life : CurrencyType.MerryPoint;
        friends = [.. friends.OrderBy(friend =>
            friend.GetCurrentState(isMailbox) is FriendState.LifeClaim or FriendState.PointClaim || !SocialUtils.IsSocialIdBlockedForSend(gift, friend.GetId()) ? 0 : 1)];
        UpdateNotificationIcons(friends);
        m_cachedRealFriends = friends;
        if (isMailbox)
        {
            MailDecoration();
        }
        ShowFriendsLoading(false);
        ScrollToStart();
        FillRows([new MerryBandFriendView(isDefaultInviteableFriend: true), .. friends], isMailbox);
    }

    /// <summary>While friends are on their way, there is only the place for a new one.</summary>
    public void ClearList(bool isMailbox)
    {
        m_cachedRealFriends = [];
        if (isMailbox)
        {
            MailDecoration();
        }
        FillRows([new MerryBandFriendView(isDefaultInviteableFriend: true)], isMailbox);
    }

    public override void OnButtonClose()
    {
        SignalpostEvents.SendMailClose();
        base.OnButtonClose();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (Toggle tab in (Toggle[])[BandPoint, Mailbox])
        {
            tab.Changed.Add(_ => OnChengeCheckBox(tab));
        }
        this.Hear<UpdateResourceValueCompleteEvent>(changed =>
        {
            if (changed.Currency == CurrencyType.MerryPoint)
            {
                RefreshSocialBoosterProgress();
                RefreshBandPanel();
            }
        });
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        int bonus = GameData.Instanse.LoginBonus;
        m_smartLoginController = new SmartLoginController
        {
            LoginReward = new LoginReward { ForSocialOnly = true, Rewards = [new Price(CurrencyType.Coin, bonus)] },
        };
        this.UntilGone(m_smartLoginController.OnDestroy);
        ShopAnimationTarget.Instance?.Register(new ResourceAnimationTarget { Key = CurrencyType.MerryPoint, Target = BandProgressbar.Host }, isReplace: true);
        this.UntilGone(static () => ShopAnimationTarget.Instance?.UnRegister(CurrencyType.MerryPoint));
        BtnConnect.Init(m_smartLoginController, BtnConnectLocation.MarryBand, true, bonus, "dlg_marry_band");
        m_smartLoginController.RegisterView(this);
    }

    /// <summary>Who came here out of a lost level, and has a heart again, may go on there.</summary>
    protected override void CompleteEndHideAnimationCallback()
    {
        base.CompleteEndHideAnimationCallback();
        if (ScenesManager.Instance.CurrentScene == Scenes.Game && LifeController.Instance.CurrentLivesCount > 0
            && DialogsController.Instance.GetDialog(typeof(DialogShop)) is DialogShop shop)
        {
            shop.IsMapLoad = false;
            shop.CloseDialog();
            DialogLevelFailed.CreateAndShow(isExit: !GameManager.Instance.IsOver);
        }
    }

    private static List<MerryBandFriendView> GetDefaultFriends() => [Member("John"), Member("Tavin")];

    private static MerryBandFriendView Member(string name)
    {
        string id = $"fake_{name.ToLowerInvariant()}";
        List<GiftItem> gifts = SocialUtils.IsFakeGiftIsReady(id, CurrencyType.MerryPoint)
            ? [new GiftItem { ItemType = nameof(CurrencyType.MerryPoint), Amount = SocialUtils.GetGiftBackDefaultReward(CurrencyType.MerryPoint) }] : [];
        return new MerryBandFriendView(new SocialFriend { SocialId = id, Name = name, FirstName = name }, gifts, isFake: true);
    }

    private void ToggleConnectPanel()
    {
        bool isLoggedIn = SocialUtils.IsLoggedInSocial;
        bool isLeft = ConnectPanel.Active && isLoggedIn;
        ConnectPanel.Active = !isLoggedIn;
        Content.Active = isLoggedIn;
        UiRect panel = Host.Rect!;
        m_fullHeight ??= panel.Size.Y;
        Vector2 size = panel.Size with { Y = isLoggedIn ? m_fullHeight.Value : HeightForConnecting };
        if (isLeft)
        {
            panel.SizeTo(size, SecondsToUnfold).Ease(Ease.OutBack);
        }
        else
        {
            panel.Size = size;
        }
    }

    /// <summary>Only the answer to the newest question counts. If it comes quickly, it replaces what is seen in one piece.</summary>
    private void FriendsDecoration(bool isMailbox)
    {
        MerryPointsNotificationIcon.ChangeState(false, isAnimate: false);
        MailsNotificationIcon.ChangeState(false, isAnimate: false);
        if (m_friendObjects.Count == 0)
        {
            ClearList(isMailbox);
            EmptyMailbox.Active = false;
        }
        Tweens.Kill(m_givenId);
        Tweens.Kill(m_waitId);
        Later(SecondsBeforeWheel, () => ShowWaiting(isMailbox)).Id(m_waitId);
        m_friendRequestId++;
        SocialUtils.GetFriendsAndGifts("dialog_merry_band", (friends, _, requestId) =>
        {
            if (requestId == m_friendRequestId && this.Exists())
            {
                OnUpdateFriendList(friends, isMailbox);
            }
        }, m_friendRequestId);
    }

    private void ShowWaiting(bool isMailbox)
    {
        FriendsLoading.Active = true;
        ClearList(isMailbox);
        if (isMailbox)
        {
            EmptyMailbox.Active = false;
            MailLoading.Active = true;
        }
        ScrollToStart();
    }

    private void ScrollToStart()
    {
        if (FriendsScroll.Position != Vector2.UnitY)
        {
            FriendsScroll.Position = Vector2.UnitY;
            m_places.Begin();
        }
    }

    private void FillRows(List<MerryBandFriendView> friends, bool isMailbox)
    {
        m_fills++;
        Copies.Fit(m_friendObjects, FriendItemTemplate, friends.Count);
        PlaceRow(friends.Count == 1 ? 0.5f : 0);
        Queue<MerryBandFriendView> own = new(GetDefaultFriends());
        Queue<MerryBandFriendView> others = new(friends);
        foreach (MerryBandFriendItem row in FriendsContent.FindAll<MerryBandFriendItem>())
        {
            if ((row.IsFake ? own : others).TryDequeue(out MerryBandFriendView? friend))
            {
                if (row.View?.GetId() != friend.GetId())
                {
                    m_places.Begin();
                }
                row.UpdateData(friend, isMailbox, this);
            }
        }
    }

    /// <summary>One alone stands in the middle of the shelf, several begin at its left end.</summary>
    private void PlaceRow(float share)
    {
        UiRect row = FriendsScroll.Content;
        if (row.Pivot.X != share)
        {
            row.Pivot = row.AnchorMin = row.AnchorMax = new Vector2(share, 0.5f);
            row.AnchoredPosition = Vector2.Zero;
        }
    }

    private void UpdateNotificationIcons(List<MerryBandFriendView> friends)
    {
        bool Sends(CurrencyType gift) => friends.Exists(friend => friend.Gifts.Exists(one => one.ItemType == $"{gift}"));
        MailsNotificationIcon.ChangeState(Sends(CurrencyType.Life), isAnimate: true);
        MerryPointsNotificationIcon.ChangeState(
            SocialUtils.IsSocialBoosterUnlocked() && (Sends(CurrencyType.MerryPoint) || GetDefaultFriends().Exists(static member => member.Gifts.Count > 0)), isAnimate: true);
    }
}
