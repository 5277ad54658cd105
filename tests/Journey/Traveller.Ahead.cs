/*
 * Draws a random delay of less than 1.5 seconds whenever the board's step has changed, and once it
 * has run out asks the level for one move, which Act allows even while input is held.
 */
namespace TavinWendle.Journey;

// Somebody who knows his next move while the last one is still shown.
public sealed partial class Traveller
{
    private const double LongestPlan = 1.5;

    private int m_plannedAfter;
    private double? m_movesAt;

    private bool MoveAhead()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        if (m_board is null || board != m_board || Dialog is not null || GameManager.Instance.IsShopOpened || GameManager.Instance.MissionController.Status != MissionStatus.InProgress)
        {
            // m_plannedAfter stays, so a plan dropped here is not replaced until CurrentStep
            // changes.
            m_movesAt = null;
            return false;
        }
        if (board.CurrentStep != m_plannedAfter)
        {
            m_plannedAfter = board.CurrentStep;
            m_movesAt = Clock.RealTime + (m_whims.NextDouble() * LongestPlan);
        }
        if (m_movesAt is not { } time || time > Clock.RealTime)
        {
            return false;
        }
        m_movesAt = null;
        return m_level.MoveAhead();
    }
}
