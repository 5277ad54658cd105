namespace TavinWendle;

/// <summary>Drops what a move brings in onto the board, from where it is collected.</summary>
public partial class BonusEmmiter : Component
{
    public void Init()
    {
    }

    public void DropBonus(List<BonusDef> bonuses, CellPoint point)
    {
    }
}
