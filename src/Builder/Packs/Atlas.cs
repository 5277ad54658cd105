namespace TavinWendle.Builder;

/// <summary>
/// Lays pictures on square sheets, the highest first, each as low as it fits. What is seen together comes first and stays
/// on one sheet if it can, because each sheet in a frame costs memory and draw calls. What is seen here and there lies on
/// smaller sheets, so that one picture does not bring many others.
/// </summary>
internal sealed class Atlas
{
    private const int Side = 1024;
    private const int SmallSide = 512;

    /// <summary>The edge of each picture is repeated around it, so that no neighbour shines in.</summary>
    public const int Edge = 2;

    /// <summary>So much of a sheet can be filled for sure.</summary>
    private const double Room = 0.9;

    private readonly List<Sheet> m_sheets = [];

    private sealed record Sheet(int Width, List<(int X, int Y, int Width)> Skyline)
    {
        public int Height { get; set; }
        public long Taken { get; set; }
        public bool IsFull { get; init; }

        /// <summary>Something on it may be seen on any map.</summary>
        public bool IsOften { get; set; }
    }

    /// <summary>Width and height of all sheets.</summary>
    public IReadOnlyList<(int Width, int Height)> Sheets => [.. m_sheets.Select(static sheet => (sheet.Width, sheet.Height))];

    /// <summary>Nothing on this sheet is of the interface or lives on maps.</summary>
    public bool IsSeldom(int sheet) => !m_sheets[sheet].IsOften;

    /// <summary>For each picture its sheet and upper left corner, without the repeated edge.</summary>
    public (int Sheet, int X, int Y)[] Place(IReadOnlyList<(int Width, int Height, int Company)> pictures)
    {
        (int, int, int)[] places = new (int, int, int)[pictures.Count];
        foreach (IGrouping<int, int> company in Enumerable.Range(0, pictures.Count).GroupBy(i => pictures[i].Company).OrderBy(static company => company.Key))
        {
            int side = Companies.AreTogether(company.Key) ? Side : SmallSide;
            int first = company.Key switch
            {
                Companies.Any => 0,
                Companies.Seldom => m_sheets.Count,
                _ => FirstSheetFor(company.Sum(i => AreaOf(pictures[i].Width, pictures[i].Height, side)), side),
            };
            foreach (int i in company.OrderByDescending(i => pictures[i].Height).ThenByDescending(i => pictures[i].Width))
            {
                places[i] = Place(pictures[i].Width + 2 * Edge, pictures[i].Height + 2 * Edge, first, side);
                m_sheets[places[i].Item1].IsOften |= company.Key < Companies.Field;
            }
        }
        foreach (Sheet sheet in m_sheets.Where(static sheet => !sheet.IsFull))
        {
            sheet.Height = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)sheet.Height);
        }
        return places;
    }

    private static long AreaOf(int width, int height, int side) =>
        width + 2 * Edge > side || height + 2 * Edge > side ? 0 : (long)(width + 2 * Edge) * (height + 2 * Edge);

    /// <summary>The last sheet of this size goes on, unless a new one could hold all and this one only a part.</summary>
    private int FirstSheetFor(long area, int side)
    {
        double room = Room * side * side;
        int last = m_sheets.FindLastIndex(sheet => !sheet.IsFull && sheet.Width == side);
        return last < 0 || (area <= room && m_sheets[last].Taken + area > room) ? m_sheets.Count : last;
    }

    private (int, int, int) Place(int width, int height, int first, int side)
    {
        if (width > side || height > side)
        {
            m_sheets.Add(new Sheet(width, []) { Height = height, IsFull = true });
            return (m_sheets.Count - 1, Edge, Edge);
        }
        for (int i = first; ; i++)
        {
            if (i == m_sheets.Count)
            {
                m_sheets.Add(new Sheet(side, [(0, 0, side)]));
            }
            if (!m_sheets[i].IsFull && m_sheets[i].Width == side && TryPlace(m_sheets[i], width, height) is { } place)
            {
                return (i, place.X + Edge, place.Y + Edge);
            }
        }
    }

    private static (int X, int Y)? TryPlace(Sheet sheet, int width, int height)
    {
        List<(int X, int Y, int Width)> line = sheet.Skyline;
        (int At, int Y) best = (-1, int.MaxValue);
        for (int i = 0; i < line.Count; i++)
        {
            int y = HeightOver(sheet, i, width);
            if (y < best.Y && y + height <= sheet.Width)
            {
                best = (i, y);
            }
        }
        if (best.At < 0)
        {
            return null;
        }
        int x = line[best.At].X;
        Raise(line, best.At, (x, best.Y + height, width));
        sheet.Height = Math.Max(sheet.Height, best.Y + height);
        sheet.Taken += (long)width * height;
        return (x, best.Y);
    }

    private static int HeightOver(Sheet sheet, int from, int width)
    {
        List<(int X, int Y, int Width)> line = sheet.Skyline;
        if (line[from].X + width > sheet.Width)
        {
            return int.MaxValue;
        }
        int y = 0;
        for (int i = from; i < line.Count && line[i].X < line[from].X + width; i++)
        {
            y = Math.Max(y, line[i].Y);
        }
        return y;
    }

    private static void Raise(List<(int X, int Y, int Width)> line, int at, (int X, int Y, int Width) step)
    {
        int end = step.X + step.Width;
        while (at < line.Count && line[at].X + line[at].Width <= end)
        {
            line.RemoveAt(at);
        }
        if (at < line.Count && line[at].X < end)
        {
            line[at] = (end, line[at].Y, line[at].X + line[at].Width - end);
        }
        line.Insert(at, step);
    }
}
