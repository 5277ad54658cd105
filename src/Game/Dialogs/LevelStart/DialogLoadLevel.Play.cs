using System.Globalization;

namespace TavinWendle;

// The ways from the dialog into a level.
public partial class DialogLoadLevel
{
    private const float SecondsBeforeNextLevel = 0.5f;

    private Vector2? m_pressedAt;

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

    /// <summary>He knows where the button comes to rest, and presses there before.</summary>
    private void FollowEarlyPress()
    {
        if (CurrentDialogState != DialogState.Displayed)
        {
            m_pressedAt = Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] ? touch.Position : m_pressedAt;
        }
        else if (m_pressedAt is { } place && Input.Touches.Count == 0)
        {
            m_pressedAt = null;
            if (Pointing.At(place)?.Host.FindParent<Button>() is { CanBeUsed: true } button && button.Host.Name == "ButtonPlay")
            {
                button.Press();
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
