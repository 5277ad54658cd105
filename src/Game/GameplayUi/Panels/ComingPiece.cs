namespace TavinWendle;

/// <summary>The next piece, as it is seen on its stump while another one floats. The player can take it from there at once.</summary>
public sealed class ComingPiece : CommonBehaviour
{
    public override void OnTouchBegan(Vector3 touchPosition)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        board.GetComponent<UserInput>()?.ReachFor(board.Respawn, touchPosition);
    }
}
