/*
 * Keeps a merge proposal entirely in its definition: piece type, cell, used flag, and the affected
 * cells under p0, p1 and so on. Of packs a proposal into such a definition, and the properties
 * read it back. The cell list is built on first access and cached until the next Init.
 */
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
        // The flag lives in the definition, which clones share, so marking this soul as used shows
        // in its clones too.
        get => Def!.GetValue("used", false);
        set => Def!.SetValue("used", value);
    }

    /// <summary>A proposal placed by a level does not know them.</summary>
    public HashSet<PieceType> AffectedPieceTypes
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public static FantomHintSoul Of(PieceType type, CellPoint cell, IReadOnlyList<CellPoint> affected)
    {
        Config.Container def = new();
        def.SetValue("pieceType", type);
        def.SetValue("point", cell);
        for (int i = 0; i < affected.Count; i++)
        {
            def.SetValue($"p{i}", affected[i]);
        }
        FantomHintSoul soul = new();
        soul.Init(def, null);
        return soul;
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
        // Reading stops at the first missing number or at 64 cells: with p0, p1 and p3 present,
        // only p0 and p1 are read.
        while (points.Count < MaxAffectedPoints && Def!.IsValueExists("p" + points.Count))
        {
            points.Add(Def.GetValue<CellPoint>("p" + points.Count));
        }

        return points;
    }
}
