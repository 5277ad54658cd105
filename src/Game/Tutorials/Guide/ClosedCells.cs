namespace TavinWendle;

/// <summary>
/// The empty cells that a lesson keeps closed have a darker ground: no piece goes there now. Somebody who speaks over the dimmed board lights it
/// himself, and until the lesson has begun nobody is led yet.
/// </summary>
public sealed class ClosedCells : Component
{
    private const float SecondsToShade = 0.25f;
    private const float HalfShade = 0.72f;

    private CellBack[] m_ground = [];
    private bool m_isAnyDark;

    public TutorialGeneric Lesson { get; set; } = null!;

    protected override void OnStarted() => m_ground = [.. Host.FindAll<CellBack>()];

    protected override void OnFrame()
    {
        GameBoard board = GetComponent<GameBoard>()!;
        int closed = board.GetLockedCellsCount();
        bool isShown = closed > 0 && (closed < board.LogicMatrix.Length || Lesson.GetStep() > 0) && !board.IsLevitationOnLastStep
            && Lesson.IsWorks && TutorialMessage.FindOpen() is null;
        if (!isShown && !m_isAnyDark)
        {
            return;
        }
        m_isAnyDark = false;
        float change = Clock.Step * (1 - HalfShade) / SecondsToShade;
        foreach (CellBack ground in m_ground)
        {
            bool isClosed = isShown && board.IsCellLocked(ground.CellPoint) && TutorialMask.IsEmpty(board, ground.CellPoint);
            ground.Light = Math.Clamp(ground.Light + (isClosed ? -change : change), HalfShade, 1);
            m_isAnyDark |= ground.Light < 1;
        }
    }
}
