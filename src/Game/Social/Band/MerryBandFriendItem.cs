using Config;

namespace TavinWendle;

/// <summary>A friend with his picture and the one thing to do for him.</summary>
public sealed class MerryBandFriendItem : Component
{
    private const float SecondsOfInvitation = 2.5f;

    private static readonly Color s_blueLine = Color.Parse("#1C2C66");
    private static readonly Color s_greenLine = Color.Parse("#23591F");
    private static readonly Color s_orangeLine = Color.Parse("#7A3414");

    private DialogMerryBand? m_context;
    private FriendState m_currentState;
    private bool m_isLife;
    private bool m_isWaiting;

    // Announcements come while the request is still under way; only its answer ends the wait.
    private bool m_isAsking;

    // He has just got something. Until he makes room for others, a hasty hand taps on here.
    private bool m_isJustServed;

    [Doc("Holds the name.")] public SceneObject? NameView { get; set; }
    [Doc("The name.")] public Text? NameSimple { get; set; }
    [Required, Doc("Holds the button.")] public SceneObject ButtonView { get; set; } = null!;
    [Required, Doc("The button's picture.")] public ImageLoader BtnImage { get; set; } = null!;
    [Doc("A sticker that tells what the button gives.")] public ImageLoader? BtnIcon { get; set; }
    [Required, Doc("The button's words.")] public Text BtnLabel { get; set; } = null!;
    [Required, Doc("The friend's picture.")] public AsyncSprite AvatarAsyncSprite { get; set; } = null!;
    [Doc("Marks the place for a new friend.")] public SceneObject? InviteButtonView { get; set; }
    [Doc("A frame for friends who have sent something.")] public SceneObject? GiftFrame { get; set; }
    [Doc("One of the band's own members.")] public bool IsFake { get; set; }

    public MerryBandFriendView View { get; private set; } = null!;

    public CanvasGroup CachedCanvasGroup => field ??= GetComponent<CanvasGroup>()!;

    public void UpdateData(MerryBandFriendView view, bool isLife, DialogMerryBand context)
    {
        m_context = context;
        m_isLife = isLife;
        Show(view);
    }

    /// <summary>Only to be looked at.</summary>
    public void UpdateData(MerryBandFriendView view)
    {
        view.IsButtonFree = true;
        Show(view);
    }

    public void UpdateIcon(string icon) => BtnIcon?.TexturePath = icon;

    public void OnClick()
    {
        if (m_context?.IsStrayClick(View.GetId()) == true || m_isWaiting)
        {
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        m_isWaiting = true;
        switch (m_currentState)
        {
            case FriendState.Invate:
                Invite();
                break;
            case FriendState.LifeClaim:
                Ask(View.ClaimLife, reloads: true);
                break;
            case FriendState.LifeSend:
                Ask(View.SendLife, reloads: true, gives: true);
                break;
            case FriendState.PointClaim:
                Ask(View.ClaimPoint, reloads: true);
                break;
            case FriendState.PointSend:
                CheckMerryMarks(() => Ask(View.SendPoint, reloads: false, gives: true));
                break;
            default:
                Explain(IsFake ? "dialog.blocked.user" : "dialog.blocked.send.user");
                break;
        }
    }

    /// <summary>Shows what can be done now.</summary>
    public void OnChengeViewState(FriendViewStateChengeEvent? changed)
    {
        if (View is null || (changed is not null && changed.Id != View.Friend.SocialId))
        {
            return;
        }
        m_currentState = View.GetCurrentState(m_isLife);
        m_isWaiting = m_isAsking || m_isJustServed;
        ChangeBntState();
        bool isUnlocked = m_isLife || SocialUtils.IsSocialBoosterUnlocked();
        bool isFree = m_currentState == FriendState.None;
        InviteButtonView?.Active = m_currentState == FriendState.Invate;
        GiftFrame?.Active = m_currentState is FriendState.LifeClaim or FriendState.PointClaim;
        ButtonView.Active = !View.IsButtonFree && (IsFake && m_isLife ? !isFree : isUnlocked || m_currentState == FriendState.Invate);
        CachedCanvasGroup.Interactable = m_currentState == FriendState.Invate || (isUnlocked && !(IsFake && m_isLife && isFree));
        GetComponent<Animator>()?.SetTrigger(isFree && isUnlocked && !View.IsButtonFree ? "Disabled" : "Normal");
        if (!isUnlocked && !View.IsButtonFree)
        {
            // Nobody is served yet: there is nothing to give.
            BtnIcon?.Host.Active = false;
        }
        if (!string.IsNullOrEmpty(View.Friend.PhotoUrl) && View.Friend.PhotoUrl != AvatarAsyncSprite.Url)
        {
            AvatarAsyncSprite.DownloadSprite(View.Friend.PhotoUrl, null);
        }
    }

    protected override void OnEnabled() => this.HearWhileOn<FriendViewStateChengeEvent>(OnChengeViewState);

    private void Show(MerryBandFriendView view)
    {
        View = view;
        m_isJustServed = false;
        NameSimple?.Value = view.GetName();
        NameView?.Active = view.GetName().Length > 0;
        OnChengeViewState(null);
    }

    private void ChangeBntState()
    {
        string life = CurrencyHelper.GetCurrencyTextureByType(CurrencyType.Life, WantFromResourceTexture.Bonus);
        string point = CurrencyHelper.GetCurrencyTextureByType(CurrencyType.MerryPoint, WantFromResourceTexture.Bonus);
        switch (IsFake ? FriendState.PointClaim : m_currentState)
        {
            case FriendState.Invate:
                UpdateBtn("btnBlue", null, "call");
                break;
            case FriendState.LifeClaim:
                UpdateBtn("btnGreen", life, "claim");
                break;
            case FriendState.LifeSend when LifeController.Instance.CurrentLivesCount == 0:
                UpdateBtn("btnBlue", life, "ask");
                break;
            case FriendState.PointClaim:
                UpdateBtn("btnGreen", point, "claim");
                break;
            case FriendState.PointSend:
                UpdateBtn("btnOrange", "iconSocial2", "get");
                break;
            default:
                UpdateBtn("btnOrange", m_isLife ? life : point, m_isLife ? "send" : "get");
                break;
        }
    }

    private void UpdateBtn(string button, string? icon, string text)
    {
        BtnImage.TexturePath = $"Dialog/{button}";
        BtnLabel.Value = Translate($"social.button.{text}");
        BtnLabel.OutlineColor = button switch { "btnBlue" => s_blueLine, "btnGreen" => s_greenLine, _ => s_orangeLine };
        BtnIcon?.Host.Active = icon is not null;
        if (icon is not null)
        {
            UpdateIcon(icon);
        }
    }

    private void Ask(Action<Action<SocialResponse>> request, bool reloads, bool gives = false)
    {
        DialogMerryBand? dialog = m_context;
        string friend = View.GetId();
        dialog?.ShowFriendsLoading(true);
        m_isAsking = true;
        request(response =>
        {
            m_isAsking = false;
            m_isWaiting = reloads;
            if (!dialog.Exists())
            {
                return;
            }
            dialog.ShowFriendsLoading(false);
            if (gives && response.IsOk)
            {
                // By now nobody may stand here, or somebody else.
                if (this.Exists() && View.GetId() == friend)
                {
                    m_isJustServed = reloads;
                    ThrowGift(dialog.Host);
                }
                dialog.OnGiven(reloads);
            }
            else if (reloads)
            {
                dialog.RefreshFriends();
            }
        });
    }

    /// <summary>What was given flies off, over the edge of the shelf.</summary>
    private void ThrowGift(SceneObject window)
    {
        const float Seconds = 0.9f;
        Vector3 way = new(150, 420, 0);
        if (BtnIcon is not null)
        {
            SceneObject gift = BtnIcon.Host.Copy(BtnIcon.Host.Parent);
            gift.SetParent(window, keepPlace: true);
            Tweens.Sequence().Then(gift.ScaleTo(1.9f, Seconds / 3).Ease(Ease.OutBack)).At(0, gift.MoveLocalBy(way, Seconds).Ease(Ease.InSine))
                .At(Seconds * 2 / 3, gift.GetComponent<Image>()!.FadeTo(0, Seconds / 3)).OnEnd(() => gift.Destroy());
        }
    }

    private void Invite()
    {
        static string Words(string key) => Translate($"social.nativeshare.invite.{key}");
        DialogLoading.CreateAndShow();
        InputController.HoldFor(SecondsOfInvitation, nameof(Invite), DialogLoading.Hide);
        ShareSheet.Open(Words("subject"), Words("body"), GameData.Instanse.InviteUrl, Words("chooser"), () => m_isWaiting = false);
    }

    private void Explain(string key)
    {
        StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate($"{key}.title"), Translate($"{key}.message"));
        m_isWaiting = false;
    }

    /// <summary>A full band earns nothing from it: the player may still want to be kind.</summary>
    private void CheckMerryMarks(Action onSend)
    {
        if (CurrencyHelper.GetResourceAmount(CurrencyType.MerryPoint) < GameData.Instanse.MerryBandPointCount
            || UserManager.Instance.GetValue(UMFields.MERRY_MARKS_FULL_QUESTION, false))
        {
            onSend();
            return;
        }
        string Text(string key) => Translate($"dialog.merryMarks.full.{key}");
        StandardDialogsFactory.ShowWithTitleMessageAndTwoButtonsAndToggle(
            Text("title"), Text("message"), Text("toggle"), Text("button.send"), Text("button.later"),
            static isOn => UserManager.Instance.SetValue(UMFields.MERRY_MARKS_FULL_QUESTION, isOn), onSend, () => m_isWaiting = false);
    }
}
