namespace TavinWendle;

/// <summary>Rewards that lie on cells until they are claimed.</summary>
public class FieldRewardLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (IFieldRewardLogicProcess process in logicProcessor.GetLogicProcessesByType<IFieldRewardLogicProcess>(cell))
            {
                process.ProcessFieldReward(logicProcessor, stepDef, levitation, cell);
            }
        }
    }

    public void SpawnAt(LogicProcessor logicProcessor, CellPoint point, Price reward)
    {
        Config.Container def = new();
        def.SetValue("type", typeof(FieldRewardSoul), true);
        def.SetValue("reward", reward, true);
        FieldRewardSoul? soul = logicProcessor.CreateSoul<FieldRewardSoul>(def, point, 0);
        logicProcessor.AddAnimationToQueue(new GameBoardFieldRewardSpawnAnimation().Init(
            new GameBoardFieldRewardSpawnAnimationData { Point = point, Soul = soul }));
    }

    /// <summary>Takes the reward off its cell. Moves are granted here, everything else when it has flown to its counter.</summary>
    public void ClaimAt(LogicProcessor logicProcessor, CellPoint point)
    {
        if (logicProcessor.GetSoulAtByType<FieldRewardSoul>(point) is not { } soul)
        {
            return;
        }
        if (soul.Reward.Currency == CurrencyType.Moves
            && GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is { } moves)
        {
            // The counter shows them when they have arrived.
            GameManager.Instance.GameBoardRenderer.OrNone()?.GamePlayTopPanel.OrNone()?.TargetMovesLimit?
                .GetComponent<TargetUIObject>()?.MissionManualOffset = -soul.Reward.Amount;
            moves.CurrentValue += soul.Reward.Amount;
        }
        logicProcessor.RemoveSoulWithEntity(soul, point);
        logicProcessor.AddAnimationToQueue(new GameBoardFieldRewardClaimAnimation().Init(
            new GameBoardFieldRewardClaimAnimationData { Point = point, Soul = soul }));
    }
}
