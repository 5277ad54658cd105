namespace TavinWendle;

// What stands on each cell, and what lies under and over it.
public partial class GameBoardRenderer
{
    public IReadOnlyDictionary<CellPoint, Piece> Pieces => m_standing.Pieces;

    /// <summary>A piece on the field of which the board does not know.</summary>
    public Piece InstantiatePieceOnTheField(CellPoint point, PieceType type) => m_standing.InstantiatePieceOnTheField(point, type);

    public SceneObject AddPieceToBoard(PieceType type, CellPoint point, int skin, PieceSoul? soul) =>
        m_standing.AddPieceToBoard(type, point, skin, soul);

    /// <summary>
    /// A further view of a piece, for an animation. One that respects fast-forward disappears when the animations are cut
    /// short; any other is given back by whoever asked for it.
    /// </summary>
    public virtual Piece AddDummyPieceToBoard(CellPoint point, PieceType type, bool respectFastForward, int skin) =>
        m_standing.AddDummyPieceToBoard(point, type, respectFastForward, skin);

    public Piece? GetPieceAt(CellPoint point) => m_standing.GetPieceAt(point);

    public void SetPieceAt(CellPoint point, Piece piece) => m_standing.SetPieceAt(point, piece);

    public bool IsHasPieceAt(CellPoint point) => m_standing.IsHasPieceAt(point);

    /// <summary>Forgets the piece of a cell without destroying it.</summary>
    public Piece? RemovePieceAt(CellPoint point) => m_standing.RemovePieceAt(point);

    /// <summary>Answers the piece, unless it is destroyed.</summary>
    public Piece? RemovePieceFromBoard(CellPoint point, bool destroy) => m_standing.RemovePieceFromBoard(point, destroy);

    /// <summary>
    /// The piece belongs to the other cell from now on; whoever calls moves its object there. Nothing while an earlier step
    /// still has a piece on its way: then the board is put right as soon as all has been shown.
    /// </summary>
    public SceneObject? MovePieceAcrossBoard(CellPoint from, CellPoint to) => m_standing.MovePieceAcrossBoard(from, to);

    public virtual SceneObject SwapPieceOnBoard(CellPoint point, PieceType newType, bool allowRemoveFilledCell, int skin) =>
        m_standing.SwapPieceOnBoard(point, newType, allowRemoveFilledCell, skin);

    public SceneObject UpgradePieceOnBoard(CellPoint point, PieceType newType, bool allowRemoveFilledCell, int skin) =>
        m_standing.UpgradePieceOnBoard(point, newType, allowRemoveFilledCell, skin);

    /// <summary>The cell of a piece; (0, 0) if it stands on none.</summary>
    public CellPoint GetCellPointForPiece(Piece piece) => m_standing.GetCellPointForPiece(piece);

    /// <summary>Shows anew what belongs to the piece on its cell.</summary>
    public virtual void UpdateSoulGraphicsForPiece(Piece? piece) => m_standing.UpdateSoulGraphicsForPiece(piece);

    public static void AddSoulRelatedGraphics(Piece piece, PieceSoul? soul) => StandingPieces.AddSoulRelatedGraphics(piece, soul);

    public void AddFilledCell(CellPoint point, bool animated) => m_marks.AddFilledCell(point, animated);

    public void RemoveFilledCell(CellPoint point, bool animated) => m_marks.RemoveFilledCell(point, animated);

    public bool IsUnderFog(CellPoint point) => m_marks.IsUnderFog(point);

    public virtual SceneObject AddModifierToBoard(CellModifierType modifier, CellPoint point) => m_marks.AddModifierToBoard(modifier, point);

    /// <summary>Answers the view, unless it is destroyed.</summary>
    public virtual CellModifier? RemoveModifierFromBoard(CellModifierType modifier, CellPoint point, bool destroy) =>
        m_marks.RemoveModifierFromBoard(modifier, point, destroy);

    public virtual CellModifier? MoveModifierByMatrix(CellModifierType modifier, CellPoint source, CellPoint target) =>
        m_marks.MoveModifierByMatrix(modifier, source, target);

    public virtual void DestroyGameBoardElement(SceneObject element) => m_marks.DestroyGameBoardElement(element);

    public virtual List<CellModifier> GetModifiersAt(CellPoint point) => m_marks.GetModifiersAt(point);

    public virtual CellModifier? GetModifierAtByType(CellPoint point, CellModifierType type) => m_marks.GetModifierAtByType(point, type);

    public virtual GameBoardEntityView? AddSoulGraphics(CellPoint point, PieceSoul soul) => m_soulViews.AddSoulGraphics(point, soul);

    public virtual void SetSoulGraphicsAt(CellPoint point, PieceSoul soul, GameBoardEntityView view) =>
        m_soulViews.SetSoulGraphicsAt(point, soul, view);

    public virtual GameBoardEntityView? GetSoulGraphics(CellPoint point, PieceSoul soul) => m_soulViews.GetSoulGraphics(point, soul);

    /// <summary>The view belongs to the soul's new cell from now on; whoever calls moves its object there.</summary>
    public virtual bool MoveSoulGraphics(PieceSoul soul, CellPoint source, CellPoint target) => m_soulViews.MoveSoulGraphics(soul, source, target);

    /// <summary>Forgets the view without destroying it.</summary>
    public virtual GameBoardEntityView? RemoveSoulGraphicsFromMatrix(CellPoint point, PieceSoul soul) =>
        m_soulViews.RemoveSoulGraphicsFromMatrix(point, soul);

    /// <summary>Gives the object of a forgotten view back.</summary>
    public virtual bool DestroySoulGraphics(PieceSoul soul, GameBoardEntityView view) => m_soulViews.DestroySoulGraphics(soul, view);

    public virtual bool RemoveSoulGraphics(CellPoint point, PieceSoul soul) => m_soulViews.RemoveSoulGraphics(point, soul);

    /// <summary>Shows how cargo changes its carrier.</summary>
    public void FlyCargo(CellPoint from, CellPoint to) => m_soulViews.FlyCargo(from, to);

    /// <summary>The views of all souls of a class that lie on that layer, by their cells.</summary>
    public virtual Dictionary<CellPoint, GameBoardEntityView> GetSoulsGraphicsForSoulType<T>(int layer) where T : PieceSoul =>
        m_soulViews.GetSoulsGraphicsForSoulType<T>(layer);

    public virtual List<GameBoardEntityView> GetSoulsGraphicsByType<T>() => m_soulViews.GetSoulsGraphicsByType<T>();
}
