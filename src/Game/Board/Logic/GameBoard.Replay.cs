namespace TavinWendle;

// Recorded moves, and shortcuts for developers.
public partial class GameBoard
{
    public virtual void PlayReplay(List<LevelReplay>? replay) => m_replay.PlayReplay(replay);

    public void PlayCurrentReplay() => m_replay.PlayCurrentReplay();

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!DeveloperSwitch.IsOn || !Input.IsDown(KeyCode.LeftControl))
        {
            return;
        }
        if (Input.IsDown('E') && Input.IsPressed('P'))
        {
            PlayCurrentReplay();
        }
        if (Input.IsDown('C') && Input.IsPressed('L'))
        {
            ClearSomePieces();
        }
        if (Input.IsPressed('Q'))
        {
            PlaceNothing();
        }
    }

    /// <summary>A move that changes nothing by itself.</summary>
    private void PlaceNothing()
    {
        Piece nothing = new SceneObject("nothing").Add<Piece>();
        nothing.CurrentType = PieceType.Free;
        PlacePiece(nothing, new PieceDragSourceDef(PieceDragSource.Respawn, 0), CellPoint.Zero);
    }
}
