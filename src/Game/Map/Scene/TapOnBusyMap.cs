namespace TavinWendle;

/// <summary>
/// A reward still flies, or the hero walks, and the player has tapped what he wants next. He is heard once all have arrived. Who speaks then comes first,
/// but the next level opens after that, and a house is mended.
/// </summary>
/// <param name="place">Where it lies in the world.</param>
/// <param name="control">What is to be pressed there, if it is a control.</param>
internal sealed class TapOnBusyMap(Vector2 place, Control? control) : EarlyTap
{
    /// <summary>Whoever has looked on for longer taps anew.</summary>
    private const double LongestWay = 8;

    /// <summary>So long he expects to pay for a house, or to come back to an old level, whoever speaks meanwhile.</summary>
    private const double SecondsToRemember = 15;

    /// <summary>By then the houses know of the stones that have landed, and whoever speaks next has begun.</summary>
    private const double SecondsToCount = 0.05;
    private const int FramesToCount = 4;

    /// <summary>If its window takes longer to open, he looks at it first.</summary>
    private const double SecondsToPlay = 4;

    private const float Swelling = 0.25f;
    private const float SecondsOfSwelling = 0.4f;

    private bool m_isPastSpeech = DialogRebuild.IsAnyLeaving && MapController.Instance is { IsClaimOpen: false };

    private readonly LevelButton? m_nextLevel = WayOn.NextLevel();
    private Vector2? m_play;
    private object? m_speech;
    private int m_speeches;

    // Whoever listens doesn't wait.
    private double m_isFreeSince = Clock.RealTime;

    private int m_freeFrames;

    /// <summary>A level, or whatever stands there.</summary>
    public bool IsOnLand => !MapController.Instance!.TopPanelController.Holds(control?.Host);

    public LevelButton? Level => control?.Host.FindParent<LevelButton>();

    /// <summary>Sooner or later it leads to a level.</summary>
    public bool IsWayOn => Level is not null || Next is not null;

    /// <summary>What a house gives, which costs nothing.</summary>
    public bool IsOnCoins => Coins is not null;

    /// <summary>After more he only thinks of a new level, unless he has hurried through them all.</summary>
    private int MostSpeeches => Level is { LevelState: MapLevelState.NotStarted } || SecondsAgo < SecondsToRemember ? int.MaxValue : Level is null ? 2 : 1;

    private BuildingCoinsReward? Coins => IsOnLand && Level is null ? Scene.FindAll<BuildingCoinsReward>().FirstOrDefault(AreMeant) : null;

    /// <summary>He wants to go on with a level or a house, or to take its coins. Whoever speaks meanwhile only delays that.</summary>
    public bool OutlastsWords => Level is not null || IsOnCoins || House is not null;

    private BuildingController? House => Config.MapManager.Instance.Buildings.Find(IsOn);

    /// <summary>Coins or a house, to which a stone may still fly. He wants to be done there before he goes on.</summary>
    private object? Errand => Level is not null ? null : Coins ?? (object?)House ?? Config.MapManager.Instance.Buildings.Find(house => house.Boxes.Any(box => box.Contains(place)));

    /// <summary>The house can be mended, and he wants that.</summary>
    public bool IsOn(BuildingController house) => house.BuildingPanel is { IsReady: true } sign
        && (control is null ? house.Boxes.Any(box => box.Contains(place)) : control.Host.FindParent<BuildingPanel>() == sign);

    /// <summary>Somebody speaks under the tap, or a window leaves. What it meets is opened, mended or taken afterwards, unless his words lie over it, or a button does.</summary>
    /// <param name="isOnlyForLevels">It also sends the speaker away, and nobody pays for a house by that.</param>
    public static bool KeepUnderWords(bool isOnlyForLevels = false)
    {
        if (Input.Touches is not [var touch, ..] || MapController.Instance is not { } map || map.TopPanelController.Holds(Pointing.At(touch.Position)?.Host))
        {
            return false;
        }
        Vector2 place = Camera.Main.ToWorld(touch.Position).AsVector2();
        Rect spot = Rect.Around(place, Vector2.One);
        if (DialogRebuild.AreSeenAt(spot) || !map.TopPanelController.LeavesFree(spot) || FindSeen(place, map) is not { } tap || (isOnlyForLevels && tap.Level is null))
        {
            return false;
        }
        tap.Keep();
        return true;
    }

    /// <summary>The player presses there right after the level: he knows where its window has "Play".</summary>
    public void GoOnTo(Vector2 pixel)
    {
        if (Level is not null && SecondsAgo < Sight.OfPlan)
        {
            m_play = pixel;
        }
    }

    /// <summary>If a level, a house or its coins lie at this place of the world. Whatever has come over them since doesn't count.</summary>
    public static bool KeepIfMeant(Vector2 place, MapController map)
    {
        TapOnBusyMap? tap = Find(place, map);
        tap?.Keep();
        return tap is not null;
    }

    /// <summary>Whether there is such a thing beside whoever speaks.</summary>
    public static bool IsMeantAt(Vector2 place) =>
        MapController.Instance is { } map && !DialogRebuild.AreSeenAt(Rect.Around(place, Vector2.One)) && Find(place, map) is not null;

    /// <summary>The player is heard, whatever comes first. He mends a house, or takes its coins, before he goes on to whatever else he taps.</summary>
    public override void Keep()
    {
        if (Waiting is TapOnBusyMap { Errand: { } errand } before && errand != Errand)
        {
            before.Next = this;
            Input.KeepClick();
        }
        else
        {
            base.Keep();
        }
        Nod();
    }

    protected override TapAnswer Answer()
    {
        if (IsDrag || control?.Exists() == false)
        {
            return TapAnswer.Taken;
        }
        if (DialogsController.Instance.GetCountDialogs() == 0 && Coins is { Button: { Interactable: true } button })
        {
            // They are out already, and fly over whatever else there is to see.
            button.Press();
            return TapAnswer.Taken;
        }
        object? speech = DialogRebuild.Open ?? (object?)(UserInput.IsSomebodySpeaking ? DialogsController.Instance.GetLastDialog() : TutorialMessage.FindOpen());
        if (speech is not null && speech != m_speech)
        {
            m_speech = speech;
            m_speeches++;
        }
        if (m_speeches > MostSpeeches)
        {
            return TapAnswer.Taken;
        }
        if ((speech is not null || DialogsController.Instance.GetLastDialog() is DialogQuestReward) && OutlastsWords)
        {
            m_isPastSpeech = true;
            m_isFreeSince = Clock.RealTime;
            return TapAnswer.Wait;
        }
        if (Clock.RealTime - m_isFreeSince > LongestWay)
        {
            return TapAnswer.Taken;
        }
        bool isBusy = PlayNextButton.IsMapBusy || DialogRebuild.IsAnyLeaving || DialogsController.Instance.GetLastDialog() is { IsOnWayOut: true };
        m_freeFrames = isBusy ? 0 : m_freeFrames + 1;
        if (m_freeFrames < FramesToCount)
        {
            Nod();
            return TapAnswer.Wait;
        }
        if (Age < (m_isPastSpeech ? SecondsToGoOn : SecondsToCount))
        {
            return TapAnswer.NotYet;
        }
        if (Level is not null && WayOn.NextLevel() is { } next && next != m_nextLevel && next.Button != control)
        {
            // The road has gone on since, and so has the player.
            return TapAnswer.Taken;
        }
        // Somebody may have begun to speak, and he comes first. The buttons at the edge can be used meanwhile.
        if (DialogsController.Instance.GetCountDialogs() == 0 && !(IsOnLand && DialogRebuild.IsAnyDialogRebuildDisplayed))
        {
            if (control is not null)
            {
                control.Press();
                if (m_play is { } pixel && SecondsAgo < SecondsToPlay)
                {
                    (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.PressEarly(pixel);
                }
            }
            else
            {
                MapTapReactions.Poke(place);
            }
        }
        return TapAnswer.Taken;
    }

    /// <summary>A level hops, and the hammer of a house swells, as long as they wait for what flies.</summary>
    private void Nod()
    {
        if (Level is { } level)
        {
            level.Hop();
        }
        else if (House?.BuildingPanel!.ButtonBuild.Host is { } hammer && !Tweens.IsRunning(hammer))
        {
            hammer.Punch(new Vector3(Swelling), SecondsOfSwelling, swings: 2).Id(hammer);
        }
    }

    /// <summary>The coins themselves, or the house that gives them.</summary>
    private bool AreMeant(BuildingCoinsReward coins) => coins.Covers(place)
        || (control is null && Config.MapManager.Instance.Buildings.Find(house => house.Desc == coins.House)?.Boxes.Any(box => box.Contains(place)) == true);

    /// <summary>Whoever begins to speak leads the view there, and the player taps where the thing has just been. Most likely he wants to go on to the new level.</summary>
    private static TapOnBusyMap? FindSeen(Vector2 place, MapController map) => Find(place, map)
        ?? (MapTapReactions.FindSeen(place) is { } seen ? Find(seen, map) : null)
        ?? (WayOn.NextLevel() is { Box: var box } && MapTapReactions.HasLeft(box, place) ? Find(box.Center, map) : null);

    private static TapOnBusyMap? Find(Vector2 place, MapController map)
    {
        Control? control = map.LevelButtons.FirstOrDefault(pin => pin.Host.Active && pin.Button.Interactable && pin.Box.Contains(place))?.Button
            ?? Config.MapManager.Instance.Buildings.Select(static house => house.BuildingPanel)
                .FirstOrDefault(sign => sign is { IsReady: true } && (sign.Box.Contains(place) || sign.ButtonBuild.Host.Rect!.WorldBox.Contains(place)))?.ButtonBuild;
        return new TapOnBusyMap(place, control) is { OutlastsWords: true } tap ? tap : null;
    }
}
