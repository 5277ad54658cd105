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
        if (Input.IsDown('e') && Input.IsReleased('p'))
        {
            PlayCurrentReplay();
        }
        if (Input.IsDown('c') && Input.IsReleased('l'))
        {
            ClearSomePieces();
        }
        if (Input.IsReleased('q'))
        {
            PlaceNothing();
        }
    }

    /// <summary>A move that changes nothing by itself.</summary>
    private void PlaceNothing() =>
        PlacePiece(new SceneObject("nothing").Add<Piece>(), new PieceDragSourceDef(PieceDragSource.Respawn, 0), CellPoint.Zero);
}
