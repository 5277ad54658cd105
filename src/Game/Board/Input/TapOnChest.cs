namespace TavinWendle;

/// <summary>The player has tapped a full chest while the last move was still being shown. If a piece is about to float, that comes first.</summary>
internal sealed class TapOnChest(UserInput input, GameBoard board, CellPoint cell) : EarlyTap
{
    protected override TapAnswer Answer()
    {
        if (UserInput.IsTapToWait || input.IsAnythingShown)
        {
            return TapAnswer.Wait;
        }
        if (!board.IsLevitationOnLastStep && DialogsController.Instance.GetCountDialogs() == 0)
        {
            EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = cell });
        }
        return TapAnswer.Taken;
    }
}
