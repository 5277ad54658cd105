namespace TavinWendle;

/// <summary>The shapes in which the shop opens.</summary>
public enum ShopType
{
    All = 0,
    Coin = 1,
    Crystal = 2,
    Lightning = 3,
    John = 4,
    Life = 5,
    OutOfCells = 6,
    OutOfMoves = 7,
    CrystalForTutorial = 8,
    BombDetonation = 9,
    GameBoardUpSell = 10,
    BoosterLevelUp = 11,
    BoosterClonePiece = 12,
    MerryBandPoint = 13,
    None = 14,
    Fantom = 15,
}
