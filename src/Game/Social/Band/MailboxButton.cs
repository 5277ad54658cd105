using SocialModule;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Opens the mail of the player's friends, and calls while there is something in it to take.</summary>
public sealed class MailboxButton : Component
{
    private const float SecondsBeforeRefresh = 1;
    private const float HeightOfArrow = 15;

    [Required, Doc("Tells that something can be taken.")] public NotificationIconView NotificationIcon { get; set; } = null!;

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogMerryBand.CreateAndShow(isMailbox: true);
    }

    /// <summary>Points at it for a while.</summary>
    public void ShowArrow()
    {
        TutorialArrow arrow = TutorialArrow.CreateAndShow(Direction.Up, Host.Position + new Vector3(0, HeightOfArrow, 0), Vector2.One, Host);
        arrow.Host.Rotation = new Vector3(0, 0, 180);
        arrow.Hide(0.7f, 2.5f);
        if (arrow.GetComponent<Canvas>() is { } canvas)
        {
            arrow.Host.Remove(canvas);
        }
    }

    /// <summary>The badge hears of the answer like everybody else.</summary>
    public void Refresh()
    {
        if (SocialUtils.IsLoggedInSocial)
        {
            SocialUtils.GetFriendsAndGifts(static (_, _) => { });
        }
    }

    protected override void OnEnabled()
    {
        this.HearWhileOn<SocialLogInEvent>(_ => Refresh());
        SocialUtils.OnGetFriendsAndGiftsEvent += OnGetFriendsAndGiftsEventHandler;
        NotificationIcon.ChangeState(false, isAnimate: false);
        Later(SecondsBeforeRefresh, Refresh);
    }

    protected override void OnDisabled() => SocialUtils.OnGetFriendsAndGiftsEvent -= OnGetFriendsAndGiftsEventHandler;

    private void OnGetFriendsAndGiftsEventHandler(Dictionary<SocialFriend, List<GiftItem>> friends) =>
        NotificationIcon.ChangeState(friends.Values.Any(static gifts => gifts.Exists(static gift => gift.ItemType == nameof(CurrencyType.Life))), isAnimate: true);
}
