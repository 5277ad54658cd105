namespace TavinWendle.Builder.Levels;

/// <summary>What kind of play a shape is good for.</summary>
internal enum Ground
{
    Any,
    Lawn,
    Thimble,
    Pocket,
    Hall,
    Ring,
    Rooms,
    Wide,
    Middle,
    Belt,
}

/// <summary>The outline of a field, with the lands where it belongs and the rewards that it goes with.</summary>
internal sealed record Shape(string Name, IReadOnlyList<int> Lands, IReadOnlyList<string> Rewards, bool[,] Cells)
{
    private const int FewestCells = 17;
    private const int FewestCellsOfLarge = 22;
    private const int LargeSides = 12;
    private const int CellsOfRoom = 5;
    private const int CellsOfHall = 14;
    private const int SquaresOfThimble = 2;
    private const int SquaresOfPocket = 4;
    private const int SidesOfSite = 2;

    public int Width => Cells.GetLength(0);

    public int Height => Cells.GetLength(1);

    public int Count { get; } = Cells.Cast<bool>().Count(static isCell => isCell);

    public Shape Mirrored()
    {
        bool[,] cells = new bool[Width, Height];
        foreach (CellPoint cell in BoardCells.Of(cells))
        {
            cells[cell.x, cell.y] = Cells[Width - 1 - cell.x, cell.y];
        }
        return this with { Cells = cells };
    }

    /// <summary>The same with free ground at the lower left, for what stands there. Cells that it cuts off go with it.</summary>
    public Shape WithSite()
    {
        bool[,] cells = new bool[Width, Height];
        HashSet<CellPoint> left = [.. AllCells().Where(cell => Has(cell) && (cell.x >= SidesOfSite || cell.y >= SidesOfSite))];
        Groups(left).MaxBy(static group => group.Count)?.ForEach(cell => cells[cell.x, cell.y] = true);
        return new Shape(Name, Lands, Rewards, cells);
    }

    /// <summary>All shapes of the file; its head says how they are written.</summary>
    public static List<Shape> ReadAll(string file) =>
        [.. Pictures.Read(file).Select(static picture => new Shape(
            picture.Words[0],
            [.. picture.Words.Skip(1).Where(static word => int.TryParse(word, out _)).Select(int.Parse)],
            [.. picture.Words.Skip(1).Where(static word => !int.TryParse(word, out _))],
            Pictures.Map(picture.Rows, static letter => letter == '.')))];

    public bool Belongs(int land) => land == 0 || Lands.Contains(0) || Lands.Contains(land);

    /// <summary>Can a level of this size be played on it as it should be?</summary>
    public bool Suits(Ground ground, int width, int height) => ground switch
    {
        Ground.Thimble => Count is 9 or 10 && CountSquares() >= SquaresOfThimble,
        Ground.Pocket => Count is >= 11 and <= 16 && CountSquares() >= SquaresOfPocket,
        Ground.Hall => Width == 3 && Height == 6 && Count >= CellsOfHall && CountSquares() >= SquaresOfPocket,
        Ground.Ring => IsOfSize(width, height) && Ponds().Exists(static pond => pond.Count >= 2),
        Ground.Rooms => IsOfSize(width, height) && HasDoor(),
        Ground.Lawn => IsOfSize(width, height) && CountSquares() * 3 >= Count && Ponds().Count == 0,
        Ground.Wide => IsOfSize(width, height) && Count * 3 >= width * height * 2,
        Ground.Middle => IsOfSize(width, height) && FindMiddle() is not null,
        Ground.Belt => IsOfSize(width, height) && FindBelt() is not null,
        _ => IsOfSize(width, height) && CountSquares() * 5 >= Count,
    };

    /// <summary>The lower left cell of the four in the middle.</summary>
    public CellPoint? FindMiddle() => AllCells()
        .Where(cell => IsFull(cell, 2, withCentre: true) && cell.x > 0 && cell.y > 0 && cell.x + 2 < Width && cell.y + 2 < Height)
        .OrderBy(cell => Math.Abs((2 * cell.x) + 2 - Width) + Math.Abs((2 * cell.y) + 2 - Height))
        .Cast<CellPoint?>().FirstOrDefault();

    /// <summary>The lower left cell of a ring of eight.</summary>
    public CellPoint? FindBelt() => AllCells()
        .Where(cell => IsFull(cell, 3, withCentre: false))
        .OrderBy(cell => Math.Abs((2 * cell.x) + 3 - Width) + Math.Abs((2 * cell.y) + 3 - Height))
        .Cast<CellPoint?>().FirstOrDefault();

    private bool IsOfSize(int width, int height) =>
        Count >= (width + height >= LargeSides ? FewestCellsOfLarge : FewestCells) && Math.Abs(Width + Height - width - height) <= 1;

    private IEnumerable<CellPoint> AllCells()
    {
        foreach (CellPoint cell in BoardCells.Of(Cells))
        {
            yield return cell;
        }
    }

    private bool Has(CellPoint cell) => cell.IsValid && cell.x < Width && cell.y < Height && Cells[cell.x, cell.y];

    private bool IsFull(CellPoint corner, int side, bool withCentre)
    {
        for (int i = 0; i < side * side; i++)
        {
            if (!Has(new CellPoint(corner.x + (i % side), corner.y + (i / side))) && (withCentre || i != side * side / 2))
            {
                return false;
            }
        }
        return true;
    }

    private int CountSquares() => AllCells().Count(cell => IsFull(cell, 2, withCentre: true));

    /// <summary>Groups of missing cells that the field closes in.</summary>
    private List<List<CellPoint>> Ponds() =>
        Groups([.. AllCells().Where(cell => !Has(cell))]).FindAll(group => group.TrueForAll(cell => cell.x > 0 && cell.y > 0 && cell.x < Width - 1 && cell.y < Height - 1));

    /// <summary>One or two cells without which a good part of the field could not be reached.</summary>
    private bool HasDoor()
    {
        CellPoint[] cells = [.. AllCells().Where(Has)];
        return Array.Exists(cells, door => Divides(cells, door, door)
            || Divides(cells, door, new CellPoint(door.x + 1, door.y))
            || Divides(cells, door, new CellPoint(door.x, door.y + 1)));
    }

    private static bool Divides(CellPoint[] cells, CellPoint door, CellPoint beside) =>
        Groups([.. cells.Where(cell => cell != door && cell != beside)]).Count(static room => room.Count >= CellsOfRoom) > 1;

    private static List<List<CellPoint>> Groups(HashSet<CellPoint> left)
    {
        List<List<CellPoint>> groups = [];
        while (left.Count > 0)
        {
            List<CellPoint> group = [left.First()];
            left.Remove(group[0]);
            for (int i = 0; i < group.Count; i++)
            {
                group.AddRange(Field.Beside(group[i]).Where(left.Remove));
            }
            groups.Add(group);
        }
        return groups;
    }
}
