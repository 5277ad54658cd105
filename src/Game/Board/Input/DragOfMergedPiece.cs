namespace TavinWendle;

/// <summary>
/// The player sees what has become of his piece, and drags it on before it floats. Unlike a tap beside it, that can't be meant for the next piece.
/// </summary>
internal sealed class DragOfMergedPiece(UserInput input, CellPoint from, Vector2 end) : TapInLevel(input)
{
    private readonly double m_madeAt = input.TouchedAt;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>The present touch drags what has merged in this cell, and floats there now or in a moment.</summary>
    public static bool BeginsAt(CellPoint? cell) => cell is not null && !EventSystem.Pointer.HasOnlySlipped
        && cell == (Board.IsLevitationOnLastStep && Board.Respawn?.FloatsOver is null ? Board.LogicProcessor.CurrentStepDef.Point : Board.Respawn?.FloatsOver);

    protected override TapAnswer Answer() => Board.Respawn?.FloatsOver is { } cell && cell != from ? TapAnswer.Taken : base.Answer();

    protected override TapAnswer Take()
    {
        if (Board.Respawn is { FloatsOver: not null } floating && floating.GetContainedPiece() is { } piece)
        {
            floating.SelectPiece();
            Hand.Send(piece, end, m_madeAt);
        }
        return TapAnswer.Taken;
    }
}
