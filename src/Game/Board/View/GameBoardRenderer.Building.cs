namespace TavinWendle;

// What stands beside the board.
public partial class GameBoardRenderer
{
    private const float DepthOfBuilding = -2;

    public void CreateBuilding()
    {
    }

    public void CreateSpecialEvent()
    {
    }
}
