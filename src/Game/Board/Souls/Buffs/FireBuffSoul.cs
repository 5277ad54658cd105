namespace TavinWendle;

/// <summary>A piece burns. When the moves of the fire are up, it is ash.</summary>
public class FireBuffSoul : BuffSoul
{
    public override SoulDependency Dependency => SoulDependency.Piece;

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Hang<FirePieceBuff>(piece, "GameBoard/Buffs/FireBuffBack");

    public override PieceSoul Clone() => CloneAs(new FireBuffSoul());
}
