namespace TavinWendle;

public class GameBoardLightingAnimationData : GameBoardAnimationData
{
    public GameBoardAnimationSawMode Mode { get; set; }

    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public List<BonusDef>? Bonuses { get; set; }
}

/// <summary>The lightning strikes an obstacle that lies on a cell.</summary>
public class GameBoardLightingAnimation : GameBoardAnimation;
