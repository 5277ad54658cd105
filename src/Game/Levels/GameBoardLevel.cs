namespace TavinWendle;

/// <summary>Loads the level that the board plays.</summary>
public partial class GameBoardLevel : Component
{
    public LevelConfig LevelConfig { get; private set; } = null!;

    [Doc("Which of the level's boards is played.")]
    public int FieldIndex { get; set; }
}
