/*
 * Carries the cell, soul and bonuses of a strike, with the saw's mode enum.
 */
namespace TavinWendle;

public class GameBoardLightingAnimationData : GameBoardAnimationData
{
    public GameBoardAnimationSawMode Mode { get; set; }

    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public List<BonusDef>? Bonuses { get; set; }
}
