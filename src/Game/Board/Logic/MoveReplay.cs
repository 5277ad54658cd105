namespace TavinWendle;

/// <summary>Recorded moves come again.</summary>
internal sealed class MoveReplay(GameBoard board)
{
    private const float SecondsBeforeMove = 2;

    public void PlayReplay(List<LevelReplay>? replay)
    {
        if (replay is not { Count: > 0 })
        {
            return;
        }
        Sequence sequence = Tweens.Sequence();
        IDisposable replayed = board.HoldInput();
        foreach (LevelReplay move in replay)
        {
            sequence.Delay(move.Time - replay[0].Time + SecondsBeforeMove).Then(() => Repeat(move.StepDef));
        }
        sequence.OnEnd(replayed.Dispose);
    }

    public void PlayCurrentReplay() => PlayReplay(board.Level.LevelConfig.Replay);

    /// <summary>Only pieces from the next-piece slot come again.</summary>
    private void Repeat(StepDef step)
    {
        if (step.PieceDragSourceDef.Id is PieceDragSource.RespawnLevitation or PieceDragSource.Respawn)
        {
            Log.Warning($" => Replay: {step.PieceDragSourceDef.Id}");
            step.StepPiece = board.Respawn?.GetContainedPiece();
            board.ForceStep(step);
        }
    }
}
