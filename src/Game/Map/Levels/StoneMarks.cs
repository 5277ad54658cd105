using Config;

namespace TavinWendle;

/// <summary>
/// As long as an open house lacks stones, each level whose next stage gives some carries a small one on its pin. When the first of them
/// appears at a second stage, the hero tells once what it means.
/// </summary>
public sealed class StoneMarks : Component
{
    private const float FromMiddle = 31;

    /// <summary>Of the stone's width.</summary>
    public const float Half = 23;

    private readonly MapDialogDefText m_words = new() { Text = "map.more.again", Place = new Vector2(-130, 0) };
    private bool m_isOutdated = true;
    private Vector3 m_hero;

    protected override void OnCreated()
    {
        Host.Add(m_words);
        this.Hear<HouseNeedsChangedEvent>(_ => m_isOutdated = true);
        this.Hear<UnlockLevelButtonEvent>(_ => m_isOutdated = true);
        this.Hear<FsmObjectStateChangedEvent>(_ => m_isOutdated = true);
        this.Hear<SceneTransitionEndedEvent>(_ => m_isOutdated = true);
    }

    protected override void OnFrame()
    {
        Vector3 hero = MapController.Instance!.PlayerAvatar.Host.Position;
        bool isWalking = hero != m_hero;
        (m_hero, m_isOutdated) = (hero, m_isOutdated || isWalking);
        if (!m_isOutdated || isWalking)
        {
            return;
        }
        m_isOutdated = false;
        bool areLacking = Scene.FindAll<BuildingPanel>().Any(static panel => panel.LacksStones);
        foreach (LevelButton pin in MapController.Instance.LevelButtons)
        {
            pin.Stone.Active = areLacking && pin.GivesStones;
            // Where the hero stands on the left, he would hide it.
            bool isHeroThere = (pin.LevelState == MapLevelState.NotStarted ? pin.PlayerPointIn : pin.PlayerPointOut).LocalPosition.X < 0;
            pin.Stone.LocalPosition = pin.Stone.LocalPosition with { X = isHeroThere ? FromMiddle : -FromMiddle };
        }
        MapController.Instance.FriendsPositionsController?.MakeRoom();
        if (FindToExplain() is not null)
        {
            MapController.DialogsQueue?.AddNewOrReplaceExisting(new SafeDialogsQueueItem
            {
                Uid = nameof(StoneMarks),
                SceneType = SafeDialogsQueueSceneType.Maps,
                Opens = () => FindToExplain() is not null,
                Action = Explain,
            });
        }
    }

    /// <summary>
    /// The level that waits with its second stage, and whose stone neither the hero nor his words hide: one that gives what is looked
    /// for, or the nearest.
    /// </summary>
    private static LevelButton? FindPayingAgain()
    {
        PlayerAvatar hero = MapController.Instance!.PlayerAvatar;
        Rect[] covered = [hero.Body, .. Sights.BoxesOf(SightKind.Words).Select(static words => words.Grow(Half))];
        return MapController.Instance.LevelButtons
            .Where(pin => pin.Stone.Active && pin.LevelState == MapLevelState.Bronze && !Array.Exists(covered, thing => thing.Contains(pin.Stone.Position.AsVector2())))
            .MinBy(pin => (!pin.IsLit, Vector3.Distance(pin.Host.Position, hero.Host.Position)));
    }

    private LevelButton? FindToExplain() => this.Exists() && !UserManager.Instance.GetValue(UMFields.MAP_ARE_STONES_EXPLAINED) ? FindPayingAgain() : null;

    private void Explain()
    {
        if (FindToExplain() is { } pin)
        {
            Perform(PointAt(pin));
        }
    }

    private IEnumerable<Wait> PointAt(LevelButton pin)
    {
        const float FromStone = 18;
        const float SecondsToHide = 0.3f;
        m_words.ShowPoint = MapController.Instance!.PlayerAvatar.DialogPoint;
        m_words.View = pin.Host;
        m_words.Show();
        yield return Wait.Until(() => !m_words.IsOpen || DialogRebuild.Open!.IsShowAnimationCompleted);
        if (!m_words.IsOpen)
        {
            yield break;
        }
        if (FindPayingAgain() is { } seen && seen != pin)
        {
            pin = seen;
            m_words.View = pin.Host;
            m_words.LeadThere();
        }
        // Over the stone hangs what else the level gives, and the level before lies beside it.
        TutorialArrow arrow = TutorialArrow.ShowBeside(pin.Stone, new Vector2(MathF.CopySign(FromStone, pin.Stone.LocalPosition.X), -FromStone), pin.Host);
        // Whoever closes them at once meant something else, and hears them another time.
        Sight view = new();
        view.Begin();
        yield return Wait.Until(() => !m_words.IsOpen || view.Lasts(Sight.OfSentence));
        if (m_words.IsOpen)
        {
            UserManager.Instance.SetValue(UMFields.MAP_ARE_STONES_EXPLAINED, true);
        }
        yield return Wait.Until(() => !m_words.IsOpen);
        arrow.Hide(SecondsToHide, 0);
    }
}
