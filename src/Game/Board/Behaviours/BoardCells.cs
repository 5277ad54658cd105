namespace TavinWendle;

/// <summary>All cells of a board in the order in which everything visits them: column by column, upwards.</summary>
public readonly struct BoardCells
{
    private readonly int m_width;
    private readonly int m_height;

    private BoardCells(int width, int height)
    {
        m_width = width;
        m_height = height;
    }

    public static BoardCells Of<T>(T[,] matrix) => new(matrix.GetLength(0), matrix.GetLength(1));

    public Enumerator GetEnumerator() => new(m_width, m_height);

    public struct Enumerator(int width, int height)
    {
        private readonly int m_count = width * height;
        private int m_index = -1;

        public readonly CellPoint Current => new(m_index / height, m_index % height);

        public bool MoveNext() => ++m_index < m_count;
    }
}
