namespace TavinWendle;

/// <summary>Event levels cost energy in place of moves. The player's balance is the truth; the goal only mirrors it.</summary>
public class InfiniteGameEnergyBehaviour(Mission missionData, IMissionController missionController)
    : MovesLimitMissionBehaviour(missionData, missionController)
{
    /// <summary>Moves that were bought are no energy.</summary>
    protected override void OnMovesPurchasedEvent(MovesPurchasedEvent e)
    {
    }
}
