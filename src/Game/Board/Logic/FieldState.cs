namespace TavinWendle;

/// <summary>What lies on a field at one moment.</summary>
internal sealed record FieldState(PieceType[,] Pieces, Dictionary<object, PieceSoul> Souls)
{
    public PieceType At(CellPoint cell) => Pieces[cell.x, cell.y];

    /// <summary>The same field, but with these cells as they were at another moment.</summary>
    public FieldState With(IEnumerable<CellPoint> cells, FieldState before)
    {
        FieldState mixed = new((PieceType[,])Pieces.Clone(), new(Souls));
        foreach (CellPoint cell in cells)
        {
            mixed.Pieces[cell.x, cell.y] = before.At(cell);
            mixed.Souls.Remove(cell);
            if (before.Souls.TryGetValue(cell, out PieceSoul? soul))
            {
                mixed.Souls.Add(cell, soul);
            }
        }
        return mixed;
    }
}
