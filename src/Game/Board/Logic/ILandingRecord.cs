namespace TavinWendle;

/// <summary>A record that changes the game when the player has seen it land, such as a piece that flies to the stump. All others only show something.</summary>
internal interface ILandingRecord
{
    /// <summary>From the beginning of its step. The first to land is applied first.</summary>
    float SecondsUntilLanding { get; }

    /// <summary>The player sees this piece fly to the slot of the next one.</summary>
    PieceType FlyingPiece => PieceType.None;

    void Apply(GameBoard board);
}
