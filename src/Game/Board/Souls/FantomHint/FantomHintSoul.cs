namespace TavinWendle;

/// <summary>The proposal of a crystal as a soul, so that a level can place it.</summary>
public class FantomHintSoul : PieceSoul, IFantomHintData
{
    private const int MaxAffectedPoints = 64;

    private List<CellPoint>? m_affectedPoints;

    public PieceType PieceType => Def!.GetValue("pieceType", default(PieceType));

    public CellPoint Point => Def!.GetValue("point", default(CellPoint));

    public List<CellPoint> AffectedPoints => m_affectedPoints ??= ReadAffectedPoints();

    public bool IsUsed
    {
        get => Def!.GetValue("used", false);
        set => Def!.SetValue("used", value);
    }

    /// <summary>A proposal placed by a level does not know them.</summary>
    public HashSet<PieceType> AffectedPieceTypes
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        m_affectedPoints = null;
    }

    public override PieceSoul Clone() => CloneAs(new FantomHintSoul());

    public override string GetSoulGraphicsUid() => "Modifiers/FantomHint";

    private List<CellPoint> ReadAffectedPoints()
    {
        List<CellPoint> points = [];
        while (points.Count < MaxAffectedPoints && Def!.IsValueExists("p" + points.Count))
        {
            points.Add(Def.GetValue<CellPoint>("p" + points.Count));
        }

        return points;
    }
}
