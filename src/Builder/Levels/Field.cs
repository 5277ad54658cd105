/*
 * Holds the pieces of a level under construction and finds places for more without starting a
 * merge. The constructor marks the cells and picks one symmetry, which TryPut and FindPlaces then
 * use to keep both sides alike. TryPut collects each fitting place with Fits and Plan, then tries
 * them with TryLay until one leaves the field at rest. FindPlaces only suggests cells; the caller
 * has to fill them with Put or AddSoul. Pieces, souls and kept cells together decide what IsEmpty
 * calls empty.
 */
namespace TavinWendle.Builder.Levels;

/// <summary>A field while it is laid: pieces, and what lies on its cells. Rows count from below, as in the game.</summary>
internal sealed class Field
{
    public const string Free = "00";
    public const string NoCell = "--";

    private const int EnoughForMerge = 3;

    private readonly string[,] m_pieces;
    private readonly Dictionary<CellPoint, string> m_souls = [];
    /// <summary>
    /// Cells that IsEmpty refuses although nothing stands there: those given to KeepFree and the
    /// free cells of openings already laid.
    /// </summary>
    private readonly HashSet<CellPoint> m_kept = [];
    private readonly SubtractiveGenerator m_chance;
    private readonly Func<CellPoint, CellPoint>? m_opposite;

    public Field(Shape shape, SubtractiveGenerator chance)
    {
        Shape = shape;
        m_chance = chance;
        m_pieces = new string[shape.Width, shape.Height];
        Fog = new bool[shape.Width, shape.Height];
        foreach (CellPoint cell in BoardCells.Of(m_pieces))
        {
            m_pieces[cell.x, cell.y] = shape.Cells[cell.x, cell.y] ? Free : NoCell;
        }
        // Has to follow the loop, because it reads the cells through the indexer.
        m_opposite = FindSymmetry();
    }

    public Shape Shape { get; }

    public bool[,] Fog { get; }

    /// <summary>Directions of a belt, where there is one.</summary>
    public string[,]? Belt { get; set; }

    public int Width => m_pieces.GetLength(0);

    public int Height => m_pieces.GetLength(1);

    /// <summary>What lies on cells beside their pieces, as level files write it.</summary>
    public IEnumerable<string> Souls => m_souls.OrderBy(static soul => soul.Key.x).ThenBy(static soul => soul.Key.y).Select(static soul => soul.Value);

    public IEnumerable<CellPoint> Cells
    {
        get
        {
            foreach (CellPoint cell in BoardCells.Of(m_pieces))
            {
                if (m_pieces[cell.x, cell.y] != NoCell)
                {
                    yield return cell;
                }
            }
        }
    }

    /// <summary>
    /// Cells outside the field read as NoCell, so neighbours can be asked for without a check of
    /// the edges.
    /// </summary>
    public string this[CellPoint cell] => Has(cell) ? m_pieces[cell.x, cell.y] : NoCell;

    /// <summary>
    /// Four sides, no diagonals. Some of the cells may lie outside the field.
    /// </summary>
    public static IEnumerable<CellPoint> Beside(CellPoint cell) =>
        [new(cell.x - 1, cell.y), new(cell.x + 1, cell.y), new(cell.x, cell.y - 1), new(cell.x, cell.y + 1)];

    /// <summary>
    /// "A3" and "B1" are plain; "00" and "E2_2" are not.
    /// </summary>
    public static bool IsPlain(string piece) => piece.Length == 2 && piece[0] is 'A' or 'B' && char.IsDigit(piece[1]);

    /// <summary>Nothing stands there, lies there or has to stay away.</summary>
    public bool IsEmpty(CellPoint cell) => this[cell] == Free && !m_souls.ContainsKey(cell) && !m_kept.Contains(cell);

    /// <summary>
    /// Replaces whatever piece was there without a check. A second soul on the same cell throws,
    /// here and in AddSoul.
    /// </summary>
    public void Put(CellPoint cell, string piece, string? soul = null)
    {
        m_pieces[cell.x, cell.y] = piece;
        if (soul is not null)
        {
            m_souls.Add(cell, soul);
        }
    }

    public void AddSoul(CellPoint cell, string soul) => m_souls.Add(cell, soul);

    public bool HasSoul(CellPoint cell) => m_souls.ContainsKey(cell);

    public void KeepFree(CellPoint cell) => m_kept.Add(cell);

    /// <summary>
    /// Lays the opening somewhere, turned as it comes. Where the shape has two equal sides it lies across both, or once on each.
    /// </summary>
    public bool TryPut(Opening opening, int room)
    {
        // room is the most pieces that an opening and its mirror image may have together. A single
        // opening is not measured against it.
        List<Placing> places = [];
        for (int way = 0; way < 8; way++)
        {
            char[,] cells = Pictures.Turn(opening.Cells, way);
            foreach (CellPoint at in BoardCells.Of(m_pieces))
            {
                if (Fits(cells, at))
                {
                    places.Add(Plan(cells, at, room));
                }
            }
        }
        // Now and then something may lie askew.
        bool isStrict = m_chance.Next(0, 8) > 0;
        // Seven times in eight the even places come first, in random order; otherwise all are
        // shuffled alike. A failed try restores the field, so the plans after it still hold.
        foreach (Placing placing in places.OrderByDescending(place => isStrict && place.IsEven).ThenBy(_ => m_chance.Next(0, 1000)))
        {
            if (TryLay(placing))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>So many empty cells, in pairs that mirror each other where the shape allows it, the best ones first.</summary>
    public List<CellPoint> FindPlaces(int count, Func<CellPoint, double> worth)
    {
        List<CellPoint> found = [];
        // The random part is below 1: a cell worth 2 always beats one worth 1, while equal cells
        // are shuffled.
        List<CellPoint> left = [.. Cells.Where(IsEmpty).Select(cell => (cell, Worth: worth(cell) + m_chance.NextDouble())).OrderByDescending(static one => one.Worth).Select(static one => one.cell)];
        // Gives fewer than count if the empty cells run out.
        while (found.Count < count && left.Count > 0)
        {
            CellPoint? pair = m_opposite?.Invoke(left[0]);
            // A cell on the axis is its own mirror and so makes no pair. Neither does one whose
            // mirror is taken.
            bool isPair = pair is { } other && other != left[0] && left.Contains(other);
            bool isLast = count - found.Count == 1;
            // A single cell should lie on the axis, where it keeps the field even: for a count of
            // 3, a pair may be followed by an axis cell. Without one FindIndex gives -1, and Max
            // falls back to the best cell left.
            int next = isLast || !isPair ? Math.Max(0, left.FindIndex(cell => m_opposite?.Invoke(cell) == cell)) : 0;
            found.Add(left[next]);
            left.RemoveAt(next);
            if (isPair && !isLast)
            {
                found.Add(pair!.Value);
                left.Remove(pair.Value);
            }
        }
        return found;
    }

    /// <summary>
    /// The condition also gets NoCell, for sides that lie outside the field.
    /// </summary>
    public int CountBeside(CellPoint cell, Func<string, bool> condition) => Beside(cell).Count(near => condition(this[near]));

    /// <summary>No three of a kind touch each other.</summary>
    public bool IsAtRest() => Cells.All(cell => !IsPlain(this[cell]) || Region(cell).Count < EnoughForMerge);

    /// <summary>
    /// Collects the cells joined to the first by equal pieces. The list grows while it is walked,
    /// hence the index: a foreach would throw.
    /// </summary>
    private List<CellPoint> Region(CellPoint first)
    {
        List<CellPoint> region = [first];
        for (int i = 0; i < region.Count; i++)
        {
            region.AddRange(Beside(region[i]).Where(near => this[near] == this[first] && !region.Contains(near)));
        }
        return region;
    }

    private bool Has(CellPoint cell) => cell.IsValid && cell.x < Width && cell.y < Height;

    /// <summary>
    /// Only Whatever may reach past the edge or lie on something. MustStayFree ignores kept cells,
    /// so two openings can share a free cell, but no piece may go on one.
    /// </summary>
    private bool Fits(char[,] cells, CellPoint at)
    {
        foreach (CellPoint cell in BoardCells.Of(cells))
        {
            CellPoint target = new(at.x + cell.x, at.y + cell.y);
            char letter = cells[cell.x, cell.y];
            bool isFine = letter switch
            {
                Opening.Whatever => true,
                Opening.MustStayFree => this[target] == Free && !m_souls.ContainsKey(target),
                _ => IsEmpty(target),
            };
            if (!isFine)
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>
    /// Decides whether the opening is laid once or twice, without touching the field. A digit 3 in
    /// the picture becomes the piece A3.
    /// </summary>
    private Placing Plan(char[,] cells, CellPoint at, int room)
    {
        Dictionary<CellPoint, string> pieces = [];
        List<CellPoint> free = [];
        foreach (CellPoint cell in BoardCells.Of(cells))
        {
            CellPoint target = new(at.x + cell.x, at.y + cell.y);
            if (char.IsDigit(cells[cell.x, cell.y]))
            {
                pieces[target] = $"A{cells[cell.x, cell.y]}";
            }
            else if (cells[cell.x, cell.y] == Opening.MustStayFree)
            {
                free.Add(target);
            }
        }
        if (m_opposite is null)
        {
            return new Placing(pieces, free, false);
        }
        KeyValuePair<CellPoint, string>[] mirrored = [.. pieces.Select(piece => KeyValuePair.Create(m_opposite(piece.Key), piece.Value))];
        // The opening lies across the axis and is its own mirror image, so once is enough.
        if (Array.TrueForAll(mirrored, piece => pieces.GetValueOrDefault(piece.Key) == piece.Value))
        {
            return new Placing(pieces, free, true);
        }
        // Four pieces need a room of 8 to be doubled; with 7 they are laid once and count as
        // uneven. The mirrored pieces may not touch the opening's own cells, which also keeps the
        // keys unique when both are joined.
        bool hasRoom = pieces.Count * 2 <= room && Array.TrueForAll(mirrored, piece => IsEmpty(piece.Key) && !pieces.ContainsKey(piece.Key) && !free.Contains(piece.Key));
        return hasRoom ? new Placing(pieces.Concat(mirrored).ToDictionary(), [.. free, .. free.Select(m_opposite)], true) : new Placing(pieces, free, false);
    }

    /// <summary>
    /// Pieces have to be on the field before IsAtRest can judge them, as they may also join with
    /// pieces laid earlier.
    /// </summary>
    private bool TryLay(Placing placing)
    {
        foreach ((CellPoint cell, string piece) in placing.Pieces)
        {
            m_pieces[cell.x, cell.y] = piece;
        }
        if (IsAtRest())
        {
            m_kept.UnionWith(placing.Free);
            return true;
        }
        // Free is what stood there before, since Fits lets pieces onto empty cells only.
        foreach (CellPoint cell in placing.Pieces.Keys)
        {
            m_pieces[cell.x, cell.y] = Free;
        }
        return false;
    }

    /// <summary>The cell that mirrors another: left to right, half a turn round, or top to bottom.</summary>
    private Func<CellPoint, CellPoint>? FindSymmetry()
    {
        // The order is the preference: a full rectangle satisfies all three and gets left to
        // right. With a width of 7, column 2 mirrors 4, and column 3 itself.
        Func<CellPoint, CellPoint>[] ways =
        [
            cell => new CellPoint(Width - 1 - cell.x, cell.y),
            cell => new CellPoint(Width - 1 - cell.x, Height - 1 - cell.y),
            cell => new CellPoint(cell.x, Height - 1 - cell.y),
        ];
        // A way counts if every cell lands on a cell. Pieces play no part, so the answer holds
        // while the field fills. Null means that no way fits.
        return Array.Find(ways, way => Cells.All(cell => this[way(cell)] != NoCell));
    }

    /// <param name="IsEven">Both sides of the field look alike with it.</param>
    private sealed record Placing(Dictionary<CellPoint, string> Pieces, List<CellPoint> Free, bool IsEven);
}
