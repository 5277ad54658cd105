/*
 * Listens for PieceBuildedEvent while it is enabled and copies the effect onto the board at the
 * cell named by the event.
 */
namespace TavinWendle;

/// <summary>Lays one effect over each piece that comes onto the board.</summary>
public sealed class FXCreator : Component
{
    private const float Size = 30;
    private const float Tilt = -20;
    private const float SizeOfCell = 99;

    private GameBoard? m_gameBoard;

    [Required, Doc("The effect.")]
    public SceneObject SpawnEffect { get; set; } = null!;

    protected override void OnEnabled()
    {
        m_gameBoard = Scene.Find<GameBoard>();
        this.HearWhileOn<PieceBuildedEvent>(Show);
    }

    private void Show(PieceBuildedEvent e)
    {
        Log.Info($"PieceBuildedEvent: type:{e.PieceType}, matchStep:{e.MatchStep}, cellpoint:{e.Point}");
        // An event without a cell, or one that comes when there is no board, is only logged.
        if (e.Point is { } cell && m_gameBoard.Exists())
        {
            SceneObject effect = SpawnEffect.Copy(m_gameBoard.Host);
            effect.Scale = new Vector3(Size);
            effect.Rotation = new Vector3(Tilt, 0, 0);
            // Relative to the board: cell (2, 3) gives x 198, y 287 and z -2.
            effect.LocalPosition = new Vector3(cell.x * SizeOfCell, cell.y * SizeOfCell - 10, -2);
        }
    }
}
