using System.Globalization;

namespace TavinWendle;

// What the course of a level hears from the board.
public partial class GameManager
{
    private const int MovesOfAnAttempt = 5;

    private bool m_isLevelAttemtsIncrasedInCurrentSession;

    public void Destroy()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<ScoreEarnedEvent>(OnScoreEarnedEvent);
        events.RemoveListener<LevelFailedEvent>(OnLevelFailedEvent);
        events.RemoveListener<LevelCompletedShowBoberEvent>(OnLevelCompletedShowBoberEvent);
        events.RemoveListener<LevelCompletedShowDialogEvent>(OnLevelCompletedShowDialogEvent);
        events.RemoveListener<MoveMadeEvent>(OnMoveMadeEvent);
        events.RemoveListener<GameOverEvent>(OnGameOverEvent);
        events.RemoveListener<MovesPurchasedEvent>(OnMovesPurchasedEvent);
        events.RemoveListener<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
        MissionController.Destroy();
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
        events.AddListener<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
    }

    private void ReadLevelFromScene()
    {
        Dictionary<GlobalParams, object> scene = ScenesManager.Instance.SceneParams ?? [];
        CurrentLevel = LevelsController.Instance.GetLevelById(scene.GetValueOrDefault(GlobalParams.Level) as string);
        CurrentStage = int.Parse(scene.GetValueOrDefault(GlobalParams.Stage) as string ?? "0", CultureInfo.InvariantCulture);
        IsReplay = CurrentLevel is not null && LevelsController.Instance.IsStageCompleted(CurrentLevel.Id, CurrentStage);
    }

    private void OnScoreEarnedEvent(ScoreEarnedEvent e) =>
        CurrentStats.SetValue(LevelStatsFields.SCORE, CurrentStats.GetValue(LevelStatsFields.SCORE, 0) + e.amount, false);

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
        if (e.Result == GameOverResult.Success)
        {
            AnalyticsEvents.SendLevelStart(CurrentLevel, CurrentStage, AnalyticsDetails3.Success);
            SignalpostEvents.SendLevelSuccess(CurrentLevel?.LevelNumber ?? 0);
        }
    }

    private void OnMovesPurchasedEvent(MovesPurchasedEvent e)
    {
        if (GameBoard.OrNone()?.Level.LevelConfig.CellsKillerDef is null)
        {
            ExtraMovesPurchasesCount++;
        }
    }

    private void OnSpawnPiecesAnimationEnd(SpawnPiecesAnimationEnd e)
    {
    }

    private void OnLevelFailedEvent(LevelFailedEvent e)
    {
    }

    private void OnLevelCompletedShowBoberEvent(LevelCompletedShowBoberEvent e)
    {
    }

    private void OnLevelCompletedShowDialogEvent(LevelCompletedShowDialogEvent e)
    {
    }
}
