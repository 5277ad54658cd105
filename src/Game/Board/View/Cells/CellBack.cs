namespace TavinWendle;

/// <summary>Sides of a cell behind which the board ends.</summary>
[Flags]
public enum CellCrack
{
    None = 0,
    Top = 1,
    Right = 2,
    Bottom = 4,
    Left = 8,
}

/// <summary>The ground of one cell. It has two looks, like a chess board, and an edge where the board ends.</summary>
public sealed class CellBack : Component
{
    [Doc("The looks of the ground; one of them is shown.")]
    public List<SceneObject> Skins { get; set; } = [];

    [Doc("The edge above the cell.")]
    public SceneObject? CrackT { get; set; }

    [Doc("The edge below the cell.")]
    public SceneObject? CrackB { get; set; }

    [Doc("The edge on the left.")]
    public SceneObject? CrackL { get; set; }

    [Doc("The edge on the right.")]
    public SceneObject? CrackR { get; set; }

    [Doc("Joins the edges above and on the left.")]
    public SceneObject? CornerTL { get; set; }

    [Doc("Joins the edges above and on the right.")]
    public SceneObject? CornerTR { get; set; }

    [Doc("Joins the edges below and on the left.")]
    public SceneObject? CornerBL { get; set; }

    [Doc("Joins the edges below and on the right.")]
    public SceneObject? CornerBR { get; set; }

    [Doc("Holds the edges together that meet beyond the corner above on the left.")]
    public SceneObject? JointTL { get; set; }

    [Doc("Holds the edges together that meet beyond the corner above on the right.")]
    public SceneObject? JointTR { get; set; }

    [Doc("Holds the edges together that meet beyond the corner below on the left.")]
    public SceneObject? JointBL { get; set; }

    [Doc("Holds the edges together that meet beyond the corner below on the right.")]
    public SceneObject? JointBR { get; set; }

    [Doc("Joints for both corners where two gaps touch, above on the left.")]
    public SceneObject? KnotTL { get; set; }

    [Doc("Joints for both corners where two gaps touch, above on the right.")]
    public SceneObject? KnotTR { get; set; }

    public CellPoint CellPoint { get; set; }

    /// <summary>Less than 1 darkens the ground.</summary>
    public float Light
    {
        get;
        set
        {
            field = value;
            Skins.ForEach(skin => skin.GetComponent<SpriteRenderer>()?.Color = new Color(value, value, value));
        }
    } = 1;

    /// <summary>What it was made from.</summary>
    public SceneObject? Prefab { get; set; }

    public void FastDestroy()
    {
        if (Prefab is null)
        {
            Log.Error("CellBack::FastDestroy() - Prefab = null");
            return;
        }
        Pool.Of(Prefab).Return(Host);
    }

    public void SetSkin(int index)
    {
        if (index >= Skins.Count)
        {
            Log.Error($"CellBack: Skin with index {index} not exists!");
            return;
        }
        for (int i = 0; i < Skins.Count; i++)
        {
            Skins[i].Active = i == index;
        }
    }

    public void SetCrack(CellCrack flags)
    {
        Show(CrackT, CellCrack.Top);
        Show(CrackR, CellCrack.Right);
        Show(CrackB, CellCrack.Bottom);
        Show(CrackL, CellCrack.Left);
        Show(CornerTL, CellCrack.Top | CellCrack.Left);
        Show(CornerTR, CellCrack.Top | CellCrack.Right);
        Show(CornerBL, CellCrack.Bottom | CellCrack.Left);
        Show(CornerBR, CellCrack.Bottom | CellCrack.Right);

        void Show(SceneObject? mark, CellCrack sides) => mark?.Active = flags.HasFlag(sides);
    }

    public void SetSkinAndCrack(int x, int y, PieceType[,] matrix)
    {
        SetSkin((x + y) & 1);
        SetCrack(Edge(0, 1, CellCrack.Top) | Edge(1, 0, CellCrack.Right) | Edge(0, -1, CellCrack.Bottom) | Edge(-1, 0, CellCrack.Left));
        ShowJoint(JointTL, -1, 1);
        ShowJoint(JointTR, 1, 1);
        ShowJoint(JointBL, -1, -1);
        ShowJoint(JointBR, 1, -1);
        ShowKnot(CornerTL, KnotTL, -1, 1);
        ShowKnot(CornerTR, KnotTR, 1, 1);
        ShowKnot(CornerBL, null, -1, -1);
        ShowKnot(CornerBR, null, 1, -1);

        CellCrack Edge(int right, int up, CellCrack side) => IsCell(x + right, y + up) ? CellCrack.None : side;

        void ShowJoint(SceneObject? joint, int right, int up) =>
            joint?.Active = IsCell(x + right, y) && IsCell(x, y + up) && !IsCell(x + right, y + up);

        void ShowKnot(SceneObject? corner, SceneObject? knot, int right, int up)
        {
            bool isKnot = !IsCell(x + right, y) && !IsCell(x, y + up) && IsCell(x + right, y + up);
            knot?.Active = isKnot;
            corner?.Active &= !isKnot;
        }

        bool IsCell(int atX, int atY) =>
            atX >= 0 && atY >= 0 && atX < matrix.GetLength(0) && atY < matrix.GetLength(1) && matrix[atX, atY] != PieceType.Wall;
    }
}
