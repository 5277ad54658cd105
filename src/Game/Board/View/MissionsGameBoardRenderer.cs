namespace TavinWendle;

/// <summary>A part of the board's view that has a task of its own.</summary>
public class GameBoardRendererModule(GameBoardRenderer context)
{
    public GameBoardRenderer Context { get; set; } = context;
}

/// <summary>Knows where the widget of each goal is.</summary>
public partial class MissionsGameBoardRenderer(GameBoardRenderer context) : GameBoardRendererModule(context)
{
}
