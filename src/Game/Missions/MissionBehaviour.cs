namespace TavinWendle;

/// <summary>The base of all that count a goal. It listens from its start to its end.</summary>
public abstract class MissionBehaviour(Mission missionData, IMissionController missionController) : IMissionBehaviour
{
    public virtual Mission? CurrentMission { get; set; } = missionData;

    public virtual IMissionController CurrentMissionController { get; set; } = missionController;

    protected bool IsMissionCompleted => CurrentMission?.GetStatus() == MissionStatus.Success;

    public virtual void StartMission()
    {
    }

    public virtual void EndMission()
    {
    }

    public virtual bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses) => true;

    protected void Add(int amount)
    {
        CurrentMission!.CurrentValue += amount;
        CurrentMissionController.UpdateStatus();
    }

    /// <summary>Shows at once what was counted. The rules may also run without a view.</summary>
    protected static void Show<T>(T flight, GameBoardAnimationData data) where T : GameBoardAnimation, IGameBoardAnimation
    {
        if (GameManager.Instance.GameBoardRenderer.OrNone() is { } board)
        {
            flight.Init(data);
            flight.Animate(board);
        }
    }
}
