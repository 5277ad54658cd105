namespace TavinWendle;

/// <summary>Marks a piece that the clone booster has copied: putting it down is no real move.</summary>
public class BoosterClonePieceSoul : PieceSoul
{
    public override SoulDependency Dependency => SoulDependency.Piece;

    public override PieceSoul Clone() => CloneAs(new BoosterClonePieceSoul());
}
