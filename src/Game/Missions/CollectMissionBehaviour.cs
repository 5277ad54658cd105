using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Adds up what the moves drop of one resource. Once it is met, each further drop counts for the linked goal.</summary>
public class CollectMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    private CurrencyType Resource => EnumUtils.ParseEnum<CurrencyType>(CurrentMission!.NamePart(1)
        ?? throw new FormatException($"goal {CurrentMission.Name} names no resource"));

    public override void StartMission() => EventDispatcher.Instance.AddListener<BonusesDroppedEvent>(OnBonusesDroppedEvent);

    public override void EndMission() => EventDispatcher.Instance.RemoveListener<BonusesDroppedEvent>(OnBonusesDroppedEvent);

    /// <summary>What the linked goal builds, if it builds.</summary>
    public virtual PieceType GetLinkedBuildMissionPieceType() =>
        GetLinkedMission() is { MissionType: MissionName.Build } linked
            ? EnumUtils.ParseEnum<PieceType>(linked.NamePart(1) ?? "")
            : PieceType.None;

    public virtual Mission? GetLinkedMission()
    {
        MissionName kind = CurrentMission?.NamePart(2) is { } name ? EnumUtils.ParseEnum<MissionName>(name) : MissionName.Build;
        List<Mission> missions = CurrentMissionController.GetMissionsByName(kind);
        return missions.Count > 0 ? missions[0] : null;
    }

    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses)
    {
        if (CurrentMission is not { } mission)
        {
            return false;
        }
        CurrencyType resource = Resource;
        int sum = 0;
        foreach (BonusDef bonus in bonuses)
        {
            sum += bonus.CurrencyType == resource ? bonus.Amount : 0;
        }
        return mission.IsCompletedOnNextMoveIfAdd(sum) || IsMissionCompleted;
    }

    protected virtual void OnBonusesDroppedEvent(BonusesDroppedEvent e)
    {
        if (CurrentMission is null || e.Bonuses.Count == 0)
        {
            return;
        }
        CurrencyType resource = Resource;
        Mission? linked = GetLinkedMission();
        foreach (BonusDef bonus in e.Bonuses)
        {
            if (bonus.CurrencyType != resource)
            {
                continue;
            }
            CurrentMission.CurrentValue += bonus.Amount;
            if (linked is not null && IsMissionCompleted)
            {
                linked.CurrentValue++;
            }
            CurrentMissionController.UpdateStatus();
            CreateAnimation(bonus);
        }
    }

    protected virtual void CreateAnimation(BonusDef bonus)
    {
    }
}
