namespace TavinWendle;

/// <summary>The panel above the board, with the goals, the moves and the coins.</summary>
public partial class GamePlayTopPanel : Component
{
    public void Init()
    {
    }
}

/// <summary>The counters of what a level brings in.</summary>
public partial class GamePlayTopPanelResourcesController : Component
{
}
