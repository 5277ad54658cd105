namespace TavinWendle;

// Recorded moves, and shortcuts for developers.
public partial class GameBoard
{
    private const float SecondsBeforeMove = 2;

    public virtual void PlayReplay(List<LevelReplay>? replay)
    {
        if (replay is not { Count: > 0 })
        {
            return;
        }
        Sequence sequence = Tweens.Sequence();
        IDisposable replayed = this.HoldInput();
        foreach (LevelReplay move in replay)
        {
            sequence.Delay(move.Time - replay[0].Time + SecondsBeforeMove).Then(() => Repeat(move.StepDef));
        }
        sequence.OnEnd(replayed.Dispose);
    }

    public void PlayCurrentReplay() => PlayReplay(Level.LevelConfig.Replay);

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

    /// <summary>Only pieces from the next-piece slot come again.</summary>
    private void Repeat(StepDef step)
    {
        if (step.PieceDragSourceDef.Id is PieceDragSource.RespawnLevitation or PieceDragSource.Respawn)
        {
            Log.Warning($" => Replay: {step.PieceDragSourceDef.Id}");
            step.StepPiece = Respawn?.GetContainedPiece();
            ForceStep(step);
        }
    }
}
