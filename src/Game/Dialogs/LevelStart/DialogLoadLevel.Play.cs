using System.Globalization;

namespace TavinWendle;

// The ways from the dialog into a level.
public partial class DialogLoadLevel
{
    private const float SecondsBeforeNextLevel = 0.5f;

    // Where the button was, while the window came.
    private readonly List<(double Time, Vector2 Place)> m_way = [];
    private (Vector2 Place, double Time)? m_press;

    public void OnClickLoadLevel()
    {
        GameSoundManager.PlayButtonClickEffect();
        if (LifeController.Instance.CurrentLivesCount < 1 && Levels.CurrentWorldName != nameof(Scenes.Infinite))
        {
            DialogWantToFreeRefill.CreateAndShow(m_socialPanel.OrNone()?.GetSmartLoginController());
        }
        else if (BoberBlocker is not null)
        {
            TextBober.CreateAndShow(BoberBlocker).AddCallbackOnEvent(DialogState.EndHideAnimation, CloseDialog);
        }
        else if (!m_isLevelLoading)
        {
            m_isLevelLoading = true;
            HoldInput(true);
            if (m_isTutorialDue && !Config.UserManager.Instance.GetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED))
            {
                // He has come for the new stage, and doesn't wait to be led there.
                TabClick(2);
            }
            GameBoardBackModifier.Expect(GameBoardBackModifier.LandOf(m_level, Stage));
            SetCallbackOnEvent(DialogState.EndHideAnimation, LoadLevel);
            CloseDialog();
        }
    }

    /// <summary>For developers: the next level, or the first one.</summary>
    public void OnNextLevelClickDebug()
    {
        LevelData next = Levels.GetLevelById(m_level)?.Next is { IsUnlocked: true } follower ? follower : Levels.GetFirstLevel();
        int stage = next.Stages.Find(static one => !one.IsCompleted)?.Stage ?? 1;
        CloseDialog();
        Tweens.After(SecondsBeforeNextLevel, () => CreateAndShow().SetLevel(next.Id, stage));
    }

    /// <summary>He has pressed there before the window came.</summary>
    internal void PressEarly(Vector2 pixel) => m_press = (pixel, Input.DecidedAt);

    /// <summary>He knows where the button comes to rest, and presses there before. Or he presses where he has just seen it pass.</summary>
    private void FollowEarlyPress()
    {
        bool isComing = CurrentDialogState != DialogState.Displayed;
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && (isComing || Pointing.At(touch.Position)?.Host.FindParent<Control>() is null))
        {
            m_press = (touch.Position, Input.DecidedAt);
        }
        if ((!isComing && m_press is null) || Host.FindAll<Button>().FirstOrDefault(static button => button.Host is { Name: "ButtonPlay", IsActive: true }) is not { } play)
        {
            return;
        }
        Vector2 now = Camera.Main.ToScreen(play.Host.Position);
        if (isComing)
        {
            m_way.Add((Clock.RealTime, now));
        }
        else if (m_press is { } press && Input.Touches.Count == 0)
        {
            m_press = null;
            IEnumerable<Vector2> seen = m_way.Where(then => press.Time - then.Time is > 0 and < Sight.OfThing).Select(static then => then.Place);
            if (play.CanBeUsed && seen.Append(now).Any(place => play.Host.Rect!.Covers(press.Place + now - place)))
            {
                play.Press();
            }
        }
    }

    private void LoadLevel()
    {
        Dictionary<GlobalParams, object> parameters = new()
        {
            [GlobalParams.Level] = m_level,
            [GlobalParams.Stage] = Stage.ToString(CultureInfo.InvariantCulture),
        };
        ScenesManager.Instance.LoadScene(Scenes.Game, parameters, LifeController.Instance.LockLife, UISceneTransitionGameBoard.SecondsToBuild);
        HoldInput(false);
    }
}
