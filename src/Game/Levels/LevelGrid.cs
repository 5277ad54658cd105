namespace TavinWendle;

/// <summary>A grid of a level file: one line for each row, the last for row 0; one word for each cell.</summary>
public static class LevelGrid
{
    /// <summary>The words, from the upper row to the lowest.</summary>
    public static string[][] RowsOf(string text) =>
        [.. text.Split('\n').Select(static line => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)).Where(static row => row.Length > 0)];

    /// <summary>How many cells most of its rows have.</summary>
    public static int WidthOf(string[][] rows) => rows.Length == 0 ? 0 : rows.CountBy(static row => row.Length).MaxBy(static width => width.Value).Key;

    /// <summary>The cells by column and row. Throws <see cref="UnequalRowException"/> if a row is longer or shorter than the others.</summary>
    public static T[,] Read<T>(string text, Func<string, T> read)
    {
        string[][] rows = RowsOf(text);
        T[,] cells = new T[WidthOf(rows), rows.Length];
        for (int line = 0; line < rows.Length; line++)
        {
            if (rows[line].Length != cells.GetLength(0))
            {
                throw new UnequalRowException(line, $"this row has {rows[line].Length} cells, the others {cells.GetLength(0)}");
            }
            for (int x = 0; x < rows[line].Length; x++)
            {
                cells[x, rows.Length - 1 - line] = read(rows[line][x]);
            }
        }
        return cells;
    }
}

/// <summary>A grid has a crooked side. Whoever checks the file can show the line.</summary>
/// <param name="line">Counted from 0, without empty ones.</param>
public sealed class UnequalRowException(int line, string message) : FormatException(message)
{
    public int Line { get; } = line;
}
