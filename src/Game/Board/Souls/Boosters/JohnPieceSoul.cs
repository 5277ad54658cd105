namespace TavinWendle;

/// <summary>Marks a piece that the helicopter has lifted: putting it down is no real move.</summary>
public class JohnPieceSoul : PieceSoul
{
    public override SoulDependency Dependency => SoulDependency.Piece;

    public override PieceSoul Clone() => CloneAs(new JohnPieceSoul());
}
