namespace TavinWendle;

/// <summary>One cell under chains: nothing can be put there, and what lies there cannot merge.</summary>
public class ChainBlockerSoul : PieceSoul, ILogicProcess, ICellBlockProcess, ICellMatchProcess, IHintable
{
    public override PieceSoul Clone() => CloneAs(new ChainBlockerSoul());

    public override ILogicProcess GetLogicProcess() => this;

    public virtual bool IsCellBlocked(PieceType placePieceType) => true;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual string GetHintId() => "Chains";
}
