namespace TavinWendle;

/// <summary>Marks for the cells of a board, by column and row.</summary>
public sealed class GameboardLayoutMatrix
{
    public bool[,] Data { get; set; } = new bool[0, 0];
}

/// <summary>Holds one mark for each cell. With another size all marks are gone.</summary>
public sealed class GameBoardLayout : Component
{
    private (int Width, int Height) m_last;

    [Doc("Columns of the board.")]
    public int Width { get; set; } = 6;

    [Doc("Rows of the board.")]
    public int Height { get; set; } = 6;

    public GameboardLayoutMatrix Matrix { get; } = new();

    public void UpdateData() => Matrix.Data = new bool[Width, Height];

    protected override void OnFrame()
    {
        if (m_last != (Width, Height))
        {
            UpdateData();
            m_last = (Width, Height);
        }
    }
}

public sealed class GameBoardLayoutTempRenderer : Component;
