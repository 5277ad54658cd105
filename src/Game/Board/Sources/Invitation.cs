namespace TavinWendle;

/// <summary>
/// Shows what the next piece is for. When it is tapped it hops, and the cells where it fits light up. To a player who is
/// still in his first level and waits, a faint copy shows the way.
/// </summary>
public sealed class Invitation : Component
{
    private const string FirstLevel = "1";
    private const float SecondsOfPatience = 4;
    private const float HeightOfHop = 26;
    private const float SecondsOfHop = 0.32f;
    private const float SecondsOfFlight = 0.9f;
    private const float SecondsToFade = 0.35f;
    private const float Faint = 0.55f;
    private const int OrderOfCopy = 14;

    private float m_waited;
    private Piece? m_copy;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static bool IsWaitingForBeginner =>
        GameManager.Instance is { CurrentLevel.Id: FirstLevel, IsReplay: false }
        && InputController.Instance.InputEnabled
        && Input.Touches.Count == 0
        && DialogsController.Instance.GetCountDialogs() == 0
        && GameManager.Instance.TutorialController?.GetCurrentTutorial() is null
        && Board.Respawn is { IsPieceSelected: true, DragSource: PieceDragSource.Respawn };

    protected override void OnStarted() => this.Hear<PieceDragCancelEvent>(OnTapped);

    protected override void OnFrame()
    {
        m_waited = IsWaitingForBeginner ? m_waited + Clock.Step : 0;
        if (m_waited == 0)
        {
            EndCopy();
        }
        else if (m_waited >= SecondsOfPatience && m_copy is null && FindGoodCell() is { } cell)
        {
            ShowTheWay(cell);
        }
    }

    private void OnTapped(PieceDragCancelEvent e)
    {
        if (e.Source == PieceDragSource.Respawn && Board.Respawn is { IsDragInProgress: false } next && next.GetContainedPiece() is { } piece && Board.GameBoardRenderer is { } view)
        {
            Tweens.Complete(this);
            SceneObject thing = piece.Host;
            thing.JumpLocalTo(thing.LocalPosition, HeightOfHop, 1, SecondsOfHop).Id(this);
            view.FlashCellsFor(piece);
        }
    }

    /// <summary>One where it merges, or any that is free.</summary>
    private static CellPoint? FindGoodCell()
    {
        Respawn next = Board.Respawn!;
        CellPoint? found = null;
        foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
        {
            if (!Board.Fits(next.GetContainedPiece()!, cell))
            {
                continue;
            }
            if (Board.LogicProcessor.GetMatchCountIfPlacePiece(next.GetContainedPieceType(), next.DragSource, cell) > 0)
            {
                return cell;
            }
            found ??= cell;
        }
        return found;
    }

    private void ShowTheWay(CellPoint cell)
    {
        m_waited = float.Epsilon;
        Respawn next = Board.Respawn!;
        Piece copy = m_copy = Board.GameBoardRenderer!.AddDummyPieceToBoard(cell, next.GetContainedPieceType(), respectFastForward: false, 0);
        Vector3 target = copy.Host.Position;
        copy.Host.Position = next.GetContainedPiece()!.Host.Position;
        copy.SetSortingOrder(OrderOfCopy);
        copy.Alpha = Faint;
        Tweens.Sequence(copy)
            .Then(copy.Host.MoveTo(target, SecondsOfFlight, Axes.Plane).Ease(Ease.InOutQuad))
            .Then(copy.FadeTo(0, SecondsToFade))
            .OnEnd(EndCopy);
    }

    private void EndCopy()
    {
        if (m_copy is { } copy)
        {
            m_copy = null;
            Tweens.Kill(copy);
            BoardTimeline.GiveBack(copy);
        }
    }
}
