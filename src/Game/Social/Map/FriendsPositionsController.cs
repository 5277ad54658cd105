using SocialModule;
using TavinWendle.BackendService;

namespace TavinWendle;

/// <summary>Shows the player's friends at the levels that they have reached, and on a board those who are in other lands.</summary>
public sealed class FriendsPositionsController : Component
{
    private readonly HashSet<LevelButton> m_levelsWhereAvatarsIsNotAllowed = [];
    private FriendsDesc? m_desc;
    private int m_worldIndex;
    private bool m_restartInCaseOfConnectionProblems;

    /// <summary>The pins at which somebody stands.</summary>
    public Dictionary<LevelButton, FriendAvatar> LevelsWithFriends { get; } = [];

    private static bool AreLevelsOfMap => MapController.Instance?.LevelButtons.Any(static pin => LevelsController.Instance.Levels.ContainsKey(pin.Level)) == true;

    public void Init()
    {
        this.Hear<SocialLogInEvent>(_ => LoadIfDue());
        this.Hear<FsmObjectStateChangedEvent>(changed =>
        {
            if (changed.NewState == FsmStateWorld1BuildingsTutorial.Disabled)
            {
                LoadIfDue();
            }
        });
        this.Hear<SocialLogOutEvent>(_ => RemoveFriendsFromPinsAndRemoveDesc());
        this.Hear<InternetConnectionStateChangedEvent>(changed =>
        {
            if (m_restartInCaseOfConnectionProblems && changed.CurrentState == InternetConnectionState.Available)
            {
                m_restartInCaseOfConnectionProblems = false;
                LoadDataAsync();
            }
        });
        m_desc = Scene.Find<FriendsDesc>();
        m_worldIndex = MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.Index ?? 0;
        LoadIfDue();
    }

    public void LoadDataAsync()
    {
        m_desc?.SetModeLoading();
        SocialService.UserPosition.GetAsync(m_worldIndex, positions =>
        {
            if (!this.Exists())
            {
                return;
            }
            if (positions.IsOk)
            {
                Run(ShowFriends(positions.Items));
            }
            else
            {
                ShowNobody(positions);
            }
        });
    }

    /// <summary>Friends stand aside where the map needs the place.</summary>
    public void ProhibitAvatarsInLevels(IEnumerable<string> levels)
    {
        foreach (string level in levels)
        {
            if (MapController.GetLevelButton(level) is { } pin)
            {
                m_levelsWhereAvatarsIsNotAllowed.Add(pin);
            }
            else
            {
                Log.Warning($"no pin has the level \"{level}\", so nobody has to leave it");
            }
        }
        RemoveFriendsFromPins(m_levelsWhereAvatarsIsNotAllowed);
    }

    /// <summary>All of them leave, or only those at some pins.</summary>
    public void RemoveFriendsFromPins(IReadOnlySet<LevelButton>? levels = null)
    {
        LevelButton[] left = [.. LevelsWithFriends.Keys.Where(pin => levels?.Contains(pin) != false)];
        if (left.Length == 0)
        {
            return;
        }
        string? blocked = MapController.GetFirstBlockedLevelId();
        foreach (LevelButton pin in left)
        {
            pin.ResourceTarget.ToggleModeForFriendAvatar(isAdd: false);
            LevelsWithFriends[pin].Host.Destroy();
            LevelsWithFriends.Remove(pin);
            Renew(pin, blocked);
        }
        MapController.Instance?.UpdateLevelsVisibilityToCorrespondBlockers();
    }

    public void RemoveFriendsFromPinsAndRemoveDesc()
    {
        m_desc?.SetModeHidden();
        RemoveFriendsFromPins();
    }

    /// <summary>People or stones have come to stand elsewhere, and the pictures leave them free.</summary>
    public void MakeRoom() => FriendsPlace.Take(LevelsWithFriends);

    /// <summary>Fades the friends out if they can be seen, and in if they can't.</summary>
    public void ToggleAvatarsVisibility(bool isVisible, bool animated)
    {
        foreach (FriendAvatar avatar in LevelsWithFriends.Values)
        {
            avatar.ToggleVisibility(isVisible, animated);
        }
    }

    /// <summary>For developers: somebody stands at each level, so that all places can be looked at.</summary>
    public void TestAddAvatarsToAllLevels()
    {
        RemoveFriendsFromPins();
        List<string> pictures = [.. Neighbours.All.Take(7).Select(static one => Backend.LocalBackend.PictureOf(one.Picture))];
        CreateAvatars(MapController.Instance!.LevelButtons
            .SelectMany(pin => pictures.Shuffle().Select(picture => (pin.Level, Picture: picture)))
            .GroupBy(static friend => friend.Level, static friend => friend.Picture));
    }

    /// <summary>The first house is mended before friends come, whenever the player logs in: once there, they stay.</summary>
    private void LoadIfDue()
    {
        bool isTooEarly = ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland && !StoryVerbs.IsIn(FsmStateWorld1BuildingsTutorial.Disabled);
        if (SocialUtils.IsLoggedInSocial && !isTooEarly)
        {
            LoadDataAsync();
        }
        else
        {
            m_desc?.SetModeHidden();
        }
    }

    private static void Renew(LevelButton pin, string? blocked)
    {
        pin.Init();
        if (pin.Level == blocked)
        {
            pin.Lock();
        }
    }

    private void ShowNobody(SocialResponse response)
    {
        m_restartInCaseOfConnectionProblems |= response.Code == SocialCode.ConnectionError;
        m_desc?.SetModeUnknown();
    }

    private IEnumerable<Wait> ShowFriends(List<UserPositionItem> positions)
    {
        GetFriendsResponse? friends = null;
        if (positions.Count > 0)
        {
            SocialService.Friends.GetFriendsAsync(answer => friends = answer);
        }
        // The event's window over the map has levels of its own, and so has the next land while this one still stands.
        yield return Wait.Until(() => (friends is not null || positions.Count == 0) && AreLevelsOfMap);
        RemoveFriendsFromPins();
        if (friends is null)
        {
            m_desc?.SetModeEmpty();
            yield break;
        }
        if (!friends.IsOk)
        {
            ShowNobody(friends);
            yield break;
        }
        Dictionary<string, string> photos = friends.Friends.DistinctBy(static friend => friend.SocialId).ToDictionary(static friend => friend.SocialId!, static friend => friend.PhotoUrl ?? "");
        ILookup<bool, UserPositionItem> known = positions.Where(position => photos.ContainsKey(position.SocialId)).ToLookup(position => position.World == m_worldIndex);
        CreateAvatars(known[true].GroupBy(static position => position.Level, position => photos[position.SocialId]));
        m_desc?.FillBoard([.. known[false].Select(position => photos[position.SocialId]).ToList().Shuffle()]);
    }

    /// <param name="levels">The pictures of those who stand at each.</param>
    internal void CreateAvatars(IEnumerable<IGrouping<string, string>> levels)
    {
        string? blocked = MapController.GetFirstBlockedLevelId();
        foreach (IGrouping<string, string> level in levels)
        {
            if (MapController.GetLevelButton(level.Key) is not { } pin)
            {
                Log.Error($"no pin has the level \"{level.Key}\", so friends can't stand there");
                continue;
            }
            if (LevelsWithFriends.ContainsKey(pin) || m_levelsWhereAvatarsIsNotAllowed.Contains(pin))
            {
                continue;
            }
            FriendAvatar avatar = ResourcesManager.Instance.Load<SceneObject>("Map/Levels/FriendAvatar")!.Copy(pin.FriendsPoint).GetComponent<FriendAvatar>()!;
            avatar.Show([.. level]);
            LevelsWithFriends[pin] = avatar;
            pin.ResourceTarget.ToggleModeForFriendAvatar(isAdd: true);
            Renew(pin, blocked);
        }
        MakeRoom();
        MapController.Instance?.ShowLevelsWithFriends([.. LevelsWithFriends.Keys]);
    }
}
