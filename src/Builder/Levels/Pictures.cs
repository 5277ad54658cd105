namespace TavinWendle.Builder.Levels;

/// <summary>Small pictures in text files: a line of words, then the rows, then an empty line. "# " begins a remark.</summary>
internal static class Pictures
{
    internal sealed record Picture(string Remark, string[] Words, string[] Rows);

    public static IEnumerable<Picture> Read(string file)
    {
        string remark = "";
        List<string> lines = [];
        foreach (string line in File.ReadLines(file).Append(""))
        {
            if (line.StartsWith("# ", StringComparison.Ordinal) || line == "#")
            {
                remark = line[1..].Trim();
            }
            else if (line.Length > 0)
            {
                lines.Add(line);
            }
            else if (lines.Count > 0)
            {
                yield return new Picture(remark, lines[0].Split(' '), [.. lines.Skip(1)]);
                lines.Clear();
                remark = "";
            }
        }
    }

    /// <summary>The picture as cells, the last line lowest.</summary>
    public static T[,] Map<T>(string[] rows, Func<char, T> read)
    {
        T[,] cells = new T[rows.Max(static row => row.Length), rows.Length];
        for (int line = 0; line < rows.Length; line++)
        {
            for (int x = 0; x < rows[line].Length; x++)
            {
                cells[x, rows.Length - 1 - line] = read(rows[line][x]);
            }
        }
        return cells;
    }

    /// <summary>One of eight ways to turn and mirror a picture.</summary>
    public static T[,] Turn<T>(T[,] cells, int way)
    {
        (int width, int height) = (cells.GetLength(0), cells.GetLength(1));
        bool isOnSide = (way & 4) != 0;
        T[,] turned = isOnSide ? new T[height, width] : new T[width, height];
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                int toX = (way & 1) != 0 ? width - 1 - x : x;
                int toY = (way & 2) != 0 ? height - 1 - y : y;
                turned[isOnSide ? toY : toX, isOnSide ? toX : toY] = cells[x, y];
            }
        }
        return turned;
    }
}
