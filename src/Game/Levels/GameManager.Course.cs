using System.Globalization;

namespace TavinWendle;

// What the course of a level hears from the board.
public partial class GameManager
{
    private const int MovesOfAnAttempt = 5;
    private const float SecondsBeforePlay = 1;
    private const string FirstTutorialLevel = "0";
    private const string PanelOfNextPiece = "PanelRespGame";

    private bool m_isLevelAttemtsIncrasedInCurrentSession;

    public void Destroy()
    {
        while (m_locks > 0)
        {
            UnlockTouch();
        }
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<ScoreEarnedEvent>(OnScoreEarnedEvent);
        events.RemoveListener<LevelFailedEvent>(OnLevelFailedEvent);
        events.RemoveListener<LevelCompletedShowBoberEvent>(OnLevelCompletedShowBoberEvent);
        events.RemoveListener<LevelCompletedShowDialogEvent>(OnLevelCompletedShowDialogEvent);
        events.RemoveListener<MoveMadeEvent>(OnMoveMadeEvent);
        events.RemoveListener<GameOverEvent>(OnGameOverEvent);
        events.RemoveListener<MovesPurchasedEvent>(OnMovesPurchasedEvent);
        events.RemoveListener<ReviveEvent>(OnReviveEvent);
        events.RemoveListener<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
        MissionController.Destroy();
        GameBoardMissionController.Destroy();
    }

    private void Subscribe()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener<ScoreEarnedEvent>(OnScoreEarnedEvent);
        events.AddListener<LevelFailedEvent>(OnLevelFailedEvent);
        events.AddListener<LevelCompletedShowBoberEvent>(OnLevelCompletedShowBoberEvent);
        events.AddListener<LevelCompletedShowDialogEvent>(OnLevelCompletedShowDialogEvent);
        events.AddListener<MoveMadeEvent>(OnMoveMadeEvent);
        events.AddListener<GameOverEvent>(OnGameOverEvent);
        events.AddListener<MovesPurchasedEvent>(OnMovesPurchasedEvent);
        events.AddListener<ReviveEvent>(OnReviveEvent);
        events.AddListener<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
    }

    private void ReadLevelFromScene()
    {
        Dictionary<GlobalParams, object> scene = ScenesManager.Instance.SceneParams ?? [];
        CurrentLevel = LevelsController.Instance.GetLevelById(scene.GetValueOrDefault(GlobalParams.Level) as string);
        CurrentStage = int.Parse(scene.GetValueOrDefault(GlobalParams.Stage) as string ?? "0", CultureInfo.InvariantCulture);
        IsReplay = CurrentLevel is not null && LevelsController.Instance.IsStageCompleted(CurrentLevel.Id, CurrentStage);
    }

    private void OnScoreEarnedEvent(ScoreEarnedEvent e) => CurrentStats.ShiftValue(LevelStatsFields.SCORE, e.amount);

    /// <summary>A course counts as an attempt at its fifth move.</summary>
    private void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (e.PiecePlacedFromLevitation)
        {
            return;
        }
        Moves++;
        if (Moves >= MovesOfAnAttempt && !m_isLevelAttemtsIncrasedInCurrentSession && CurrentLevel is { } level)
        {
            LevelsControllerEngine levels = LevelsController.Instance;
            levels.SetStageAttempts(level.Id, CurrentStage, levels.GetStageAttempts(level.Id, CurrentStage) + 1);
            m_isLevelAttemtsIncrasedInCurrentSession = true;
        }
    }

    private void OnGameOverEvent(GameOverEvent e)
    {
        m_result = e.Result;
        if (e.Result == GameOverResult.Success)
        {
            AnalyticsEvents.SendLevelStart(CurrentLevel, CurrentStage, AnalyticsDetails3.Success);
            SignalpostEvents.SendLevelSuccess(CurrentLevel?.LevelNumber ?? 0);
        }
    }

    private void OnReviveEvent(ReviveEvent e) => GoOn();

    /// <summary>A loss can be bought off.</summary>
    private void GoOn()
    {
        if (m_result == GameOverResult.Fail)
        {
            m_result = GameOverResult.Unknown;
        }
    }

    private void OnMovesPurchasedEvent(MovesPurchasedEvent e)
    {
        GoOn();
        if (GameBoard.OrNone()?.Level.LevelConfig.CellsKillerDef is null)
        {
            ExtraMovesPurchasesCount++;
        }
    }

    /// <summary>The first pieces lie on the board: play begins.</summary>
    private void OnSpawnPiecesAnimationEnd(SpawnPiecesAnimationEnd e)
    {
        Scene.FindTagged(PanelOfNextPiece)!.Position -= Loader.WayOutOfView;
        if (CurrentLevel is not { } level)
        {
            return;
        }
        Scenes scene = ScenesManager.Instance.CurrentScene;
        if (level.Id == FirstTutorialLevel || scene == Scenes.Unknown)
        {
            UnlockTouch();
        }
        BlockLockedBoosters();
        if (scene != Scenes.Game)
        {
            return;
        }
        if (level.Id != FirstTutorialLevel && TutorialController?.GetLessonToGive() is null)
        {
            ShowLevelTarget();
        }
        Tweens.After(SecondsBeforePlay, () =>
        {
            UnlockTouch();
            MoveAvatarTo(level);
            SignalpostEvents.SendLoadLevel();
        });
    }

    private void UnlockTouch()
    {
        m_locks = Math.Max(0, m_locks - 1);
        InputController.Instance.ToggleInput(true, this);
    }

    private void BlockLockedBoosters()
    {
        foreach (CurrencyType booster in BoostersUtils.GetBoostersForGameboardInventory())
        {
            if (!BoostersUtils.IsBoosterUnlockedAtLevel(booster))
            {
                foreach (InventoryItem slot in GameBoard.GetInventoryItems(booster))
                {
                    slot.IsBlocked = true;
                    slot.UpdateInventoryPiece();
                }
            }
        }
    }

    /// <summary>The hero on the map keeps up with the player.</summary>
    private static void MoveAvatarTo(LevelData level)
    {
        string saved = Config.UserManager.Instance.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "1");
        if (LevelUtils.CompareLevelsPositions(level.Id, saved, LevelComparsionResult.After))
        {
            PlayerAvatar.SetPositionInConfig(level.Id);
        }
    }
}
