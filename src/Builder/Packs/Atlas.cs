namespace TavinWendle.Builder;

/// <summary>
/// Lays pictures on square sheets, the highest first, each as low as it fits. What is seen together comes first and stays
/// on one sheet if it can, because each sheet in a frame costs memory and draw calls.
/// </summary>
internal sealed class Atlas
{
    public const int Side = 2048;

    /// <summary>The edge of each picture is repeated around it, so that no neighbour shines in.</summary>
    public const int Edge = 2;

    /// <summary>So much of a sheet can be filled for sure.</summary>
    private const long Room = (long)(0.9 * Side * Side);

    private readonly List<Sheet> m_sheets = [];

    private sealed record Sheet(int Width, List<(int X, int Y, int Width)> Skyline)
    {
        public int Height { get; set; }
        public long Taken { get; set; }
        public bool IsFull { get; init; }
    }

    /// <summary>Width and height of all sheets.</summary>
    public IReadOnlyList<(int Width, int Height)> Sheets => [.. m_sheets.Select(static sheet => (sheet.Width, sheet.Height))];

    /// <summary>From this sheet on there is little that every map shows.</summary>
    public int FirstSeldom { get; private set; } = int.MaxValue;

    /// <summary>For each picture its sheet and upper left corner, without the repeated edge.</summary>
    public (int Sheet, int X, int Y)[] Place(IReadOnlyList<(int Width, int Height, int Company)> pictures)
    {
        (int, int, int)[] places = new (int, int, int)[pictures.Count];
        foreach (IGrouping<int, int> company in Enumerable.Range(0, pictures.Count).GroupBy(i => pictures[i].Company).OrderBy(static company => company.Key))
        {
            int first = company.Key switch
            {
                Companies.Any => 0,
                Companies.Seldom => m_sheets.Count,
                _ => FirstSheetFor(company.Sum(i => AreaOf(pictures[i].Width, pictures[i].Height))),
            };
            if (company.Key is >= Companies.Field and not Companies.Any)
            {
                FirstSeldom = Math.Min(FirstSeldom, first);
            }
            foreach (int i in company.OrderByDescending(i => pictures[i].Height).ThenByDescending(i => pictures[i].Width))
            {
                places[i] = Place(pictures[i].Width + 2 * Edge, pictures[i].Height + 2 * Edge, first);
            }
        }
        foreach (Sheet sheet in m_sheets.Where(static sheet => !sheet.IsFull))
        {
            sheet.Height = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)sheet.Height);
        }
        return places;
    }

    private static long AreaOf(int width, int height) =>
        width + 2 * Edge > Side || height + 2 * Edge > Side ? 0 : (long)(width + 2 * Edge) * (height + 2 * Edge);

    /// <summary>The last sheet goes on, unless a new one could hold all and this one only a part.</summary>
    private int FirstSheetFor(long area)
    {
        int last = Math.Max(0, m_sheets.Count - 1);
        return area <= Room && last < m_sheets.Count && m_sheets[last].Taken + area > Room ? last + 1 : last;
    }

    private (int, int, int) Place(int width, int height, int first)
    {
        if (width > Side || height > Side)
        {
            m_sheets.Add(new Sheet(width, []) { Height = height, IsFull = true });
            return (m_sheets.Count - 1, Edge, Edge);
        }
        for (int i = first; ; i++)
        {
            if (i == m_sheets.Count)
            {
                m_sheets.Add(new Sheet(Side, [(0, 0, Side)]));
            }
            if (!m_sheets[i].IsFull && TryPlace(m_sheets[i], width, height) is { } place)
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
            int y = HeightOver(line, i, width);
            if (y < best.Y && y + height <= Side)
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

    private static int HeightOver(List<(int X, int Y, int Width)> line, int from, int width)
    {
        if (line[from].X + width > Side)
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
