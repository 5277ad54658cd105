/*
 * Translates a currency into the piece that stands for it, its shop type and the path of its
 * picture, and the first two back again. The fixed tables are filled once, and the methods here
 * only read them, so there is no order of calls to keep. Lookups from a currency to a piece or
 * shop type go by key, while the way back walks the table and takes the first match. Pictures are
 * found by place and currency together, with a second try for the place Helper. A lookup that
 * finds nothing answers with a default and does not throw, so a forgotten entry shows up only as a
 * missing piece, shop type or picture.
 */
namespace TavinWendle;

/// <summary>Who asks for the picture of a currency.</summary>
public enum WantFromResourceTexture
{
    /// <summary>
    /// No row of CurrencyTextures has this place, so the first search fails and the answer comes
    /// from the Helper row: Coin gives "Gameboard/Bonuses/iconCoin_gs", while Wood, which has only
    /// a Bonus row, gives an empty text. It is also the zero value, so a field of this type that
    /// was never set behaves the same way.
    /// </summary>
    None = 0,
    /// <summary>
    /// The place that GetCurrencyTextureByType falls back to. Only Coin and Arrow have a row for
    /// it, so they are the only currencies that the second search can rescue. There is no step the
    /// other way: VazaCrystal asked for with Helper finds nothing, although its Bonus row names a
    /// picture. A currency that needs a picture here must get a row of its own.
    /// </summary>
    Helper = 1,
    /// <summary>
    /// Apart from the two Helper rows, the table of pictures consists of rows for this place. Coin
    /// and Arrow have one of each, so the place decides: Arrow is "Bonuses/iconArrow" here and
    /// "Gameboard/Bonuses/iconArrow_gs" for Helper. The folder in a path does not tell the place:
    /// the pictures of VazaJohn and VazaSaw lie under "Gameboard/Bonuses" and still have to be
    /// asked for with Bonus.
    /// </summary>
    Bonus = 2,
    /// <summary>
    /// Has no rows either, so it gets the Helper picture or none: Arrow finds one, Iron does not.
    /// Adding a row with this place changes the answer for that one currency and leaves the others
    /// on the fallback.
    /// </summary>
    SpineEffect = 3,
}

/// <summary>The picture of a currency in one place of the game.</summary>
public sealed record BunchResourcesData(WantFromResourceTexture From, CurrencyType Type, string Texture = "");

/// <summary>Currencies as pieces, as pages of the shop and as pictures.</summary>
public static partial class CurrencyHelper
{
    /// <summary>Currencies with a counter over the map.</summary>
    public static readonly IReadOnlyList<CurrencyType> CountedOverMap =
        [CurrencyType.Coin, CurrencyType.SpecialStone, CurrencyType.VazaCrystal, CurrencyType.VazaSaw, CurrencyType.VazaJohn, CurrencyType.BoosterClonePiece];

    /// <summary>
    /// Read both ways: CurrencyToPiece goes by key, PieceToCurrency searches the values. Each piece
    /// therefore stands here once; if two currencies shared one, the way back would give whichever
    /// the search met first, and a Dictionary does not promise its order. The names do not always
    /// agree, so one can't be derived from the other: VazaJohn is Helicopter, and Helicopter leads
    /// back to VazaJohn. Entries are set through the indexer, so a key written twice does not
    /// throw; the later line replaces the earlier one. A currency left out, such as Wood, gets the
    /// zero value of PieceType.
    /// </summary>
    public static readonly IReadOnlyDictionary<CurrencyType, PieceType> CurrencyToPieceType = new Dictionary<CurrencyType, PieceType>
    {
        [CurrencyType.VazaCrystal] = PieceType.Crystal,
        [CurrencyType.VazaJohn] = PieceType.Helicopter,
        [CurrencyType.VazaSaw] = PieceType.Saw,
        [CurrencyType.Coin] = PieceType.Coin,
        [CurrencyType.Life] = PieceType.Life,
        [CurrencyType.InfiniteGameEnergy] = PieceType.InfiniteGameEnergy,
        [CurrencyType.InfiniteGameEnergyFake] = PieceType.InfiniteGameEnergyFake,
        [CurrencyType.InfiniteLives] = PieceType.InfiniteLives,
        [CurrencyType.BoosterClonePiece] = PieceType.BoosterClonePiece,
        [CurrencyType.BoosterLevelUp] = PieceType.BoosterLevelUp,
        [CurrencyType.MerryPoint] = PieceType.MerryPoint,
        [CurrencyType.A1] = PieceType.A1,
        [CurrencyType.A2] = PieceType.A2,
        [CurrencyType.A3] = PieceType.A3,
        [CurrencyType.A4] = PieceType.A4,
        [CurrencyType.A5] = PieceType.A5,
        [CurrencyType.A6] = PieceType.A6,
    };

    /// <summary>
    /// A currency may have one name as a piece and another as a shop type: VazaSaw is Saw there and
    /// Lightning here, VazaJohn is Helicopter there and John here. The values differ from each
    /// other, which ShopTypeToCurrency needs to find its way back. ShopType.None must stay out of
    /// the values, since it is the answer for a currency that is not listed, such as Coin, which
    /// has a piece but no entry here.
    /// </summary>
    public static readonly IReadOnlyDictionary<CurrencyType, ShopType> CurrencyToShopTypeDef = new Dictionary<CurrencyType, ShopType>
    {
        [CurrencyType.VazaCrystal] = ShopType.Crystal,
        [CurrencyType.VazaJohn] = ShopType.John,
        [CurrencyType.VazaSaw] = ShopType.Lightning,
        [CurrencyType.BoosterLevelUp] = ShopType.BoosterLevelUp,
        [CurrencyType.BoosterClonePiece] = ShopType.BoosterClonePiece,
    };

    /// <summary>
    /// The key of a row is the place and the currency together, which is why Coin and Arrow can
    /// stand here twice. No such pair is repeated, but nothing checks this: FindTexture would use
    /// the upper row, and the lower one would have no effect. Otherwise the order of the rows does
    /// not matter. Currencies may share a picture, as SpecialMapPart and SpecialQuiver share
    /// "Bonuses/iconMiniMap", so a path can't be turned back into a currency. Some paths have a
    /// folder and some do not; they are handed out exactly as written.
    /// </summary>
    public static readonly IReadOnlyList<BunchResourcesData> CurrencyTextures =
    [
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialAnvil, "Bonuses/iconAnvil"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialHammer, "Bonuses/iconHammer"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld1Tools, "world1BlackSmithIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Coin, "Bonuses/iconCoin"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Moves, "Bonuses/iconMoves"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Wood, "Bonuses/iconPlank"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Iron, "Bonuses/iconIron"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Arrow, "Bonuses/iconArrow"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialStone, "Bonuses/iconStone"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWater, "world1CastleInFireIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialFlour, "Bonuses/iconMillFlour"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBread, "Bonuses/iconBread"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialCrop, "Bonuses/iconMillCorn"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWellStone, "Bonuses/iconStone2"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialShipPart1, "Bonuses/iconCanvas"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialShipPart2, "Bonuses/iconHelm"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialCannonBall, "Bonuses/iconCannonball"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialSoldier, "Bonuses/iconMan"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialCloth, "Bonuses/iconCloth"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBakery, "Bonuses/iconTile"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialScissors, "Bonuses/iconSword"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Flower, "Bonuses/iconRose"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBee, "Bonuses/iconBee"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBulb, "Bonuses/iconBulb"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialHoney, "Bonuses/iconHoney"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBear, "Bonuses/iconBear"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialMapPart, "Bonuses/iconMiniMap"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld1Saw, "iconSpecialWorld1Saw"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld1Stairs, "iconSpecialWorld1Stairs"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Life, "mapIconHeart"),
        new(WantFromResourceTexture.Bonus, CurrencyType.VazaJohn, "Gameboard/Bonuses/iconJohn_gs"),
        new(WantFromResourceTexture.Helper, CurrencyType.Coin, "Gameboard/Bonuses/iconCoin_gs"),
        new(WantFromResourceTexture.Helper, CurrencyType.Arrow, "Gameboard/Bonuses/iconArrow_gs"),
        new(WantFromResourceTexture.Bonus, CurrencyType.VazaCrystal, "Gameboard/Bonuses/iconGem_gs"),
        new(WantFromResourceTexture.Bonus, CurrencyType.VazaSaw, "Gameboard/Bonuses/iconThunder_gs"),
        new(WantFromResourceTexture.Bonus, CurrencyType.BoosterLevelUp, "Gameboard/Bonuses/iconLevelUp_gs"),
        new(WantFromResourceTexture.Bonus, CurrencyType.BoosterClonePiece, "Gameboard/Bonuses/iconClone_gs"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBlackKnightArrow, "Bonuses/iconArrow_bk"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialTorch, "iconTorchlight"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialRope, "Bonuses/iconRope"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialMineStone, "Bonuses/iconStoun"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialSword, "Bonuses/iconCudgel"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialValuables, "Bonuses/iconLoot"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialTomatoes, "Bonuses/icoTomatos"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialCircus, "Bonuses/iconSeals"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialArmor, "iconAmore"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialFreeMiners, "Bonuses/icoFreeMiners"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialShacklesKey, "Bonuses/iconShacklesKey"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Picture, "Bonuses/icon_louvre"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialCatapultPart, "iconGears"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialLockpick, "icoLockpick1"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialCrossedSwords, "iconCrossedSwords"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialQuiver, "Bonuses/iconMiniMap"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBattleArrow, "Bonuses/iconArrowTavin"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWoods, "Bonuses/iconTimber"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBurningStick, "Bonuses/wolf_torch_icon"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialBrushwood, "Bonuses/iconBrushwood"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialAxe, "Bonuses/sawmill_axe_icon"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialPartsOfRope, "Bonuses/iconCliffRope"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialRabbits, "Bonuses/icon_rabbit"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialSquirrels, "Bonuses/icon_squirrel"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialTrapParts, "Bonuses/icon_net"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialKnifes, "Bonuses/icon_knife"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialKnifesExtra, "Bonuses/icon_knife2"),
        new(WantFromResourceTexture.Bonus, CurrencyType.Mechanism, "Bonuses/icon_iconMechanism"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Lockpick, "icoLockpick3"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4PartsOfRope, "iconSwampRope"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Barrel, "rope-ladder"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Board, "Bonuses/iconBoards"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Hive, "Bonuses/bee_house_icon"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Box, "iconBox"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Ram, "iconBatteringRam"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Peasants, "icoFreeScotish"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Mechanism, "mechanism_icon"),
        new(WantFromResourceTexture.Bonus, CurrencyType.World4Spyglass, "iconSpyglass"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld4Water, "iconBucket"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Spoon, "iconSpecialWorld5Spoon"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Uniform, "iconSpecialWorld5Uniform"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5PrisonKey, "iconSpecialWorld5PrisonKey"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Lever, "iconSpecialWorld5Lever"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Wheel, "iconSpecialWorld5Wheel"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Bush, "iconSpecialWorld5Bush"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Fire, "iconSpecialWorld5Fire"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Wanted, "iconSpecialWorld5Wanted"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Stump, "iconSpecialWorld5Stump"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld5Dynamite, "iconSpecialWorld5Dynamite"),
        new(WantFromResourceTexture.Bonus, CurrencyType.World5Column, "iconWorld5Column"),
        new(WantFromResourceTexture.Bonus, CurrencyType.InfiniteGameEnergy, "iconInfiniteGameEnergy"),
        new(WantFromResourceTexture.Bonus, CurrencyType.InfiniteGameEnergyFake, "iconInfiniteGameEnergy"),
        new(WantFromResourceTexture.Bonus, CurrencyType.InfiniteLives, "iconHeartInfinity"),
        new(WantFromResourceTexture.Bonus, CurrencyType.MerryPoint, "iconSocial"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Snow, "iconSpecialWorld6Snow"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Purse, "iconSpecialWorld6Purse"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Weapons, "iconSpecialWorld6Weapons"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6IceFloe, "iconSpecialWorld6IceFloe"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Barrel, "iconSpecialWorld6Barrel"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Tools, "iconSpecialWorld6Tools"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Stone, "iconSpecialWorld6Stone"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Arrow, "iconSpecialWorld6Arrow"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld6Key, "iconSpecialWorld6Key"),
        new(WantFromResourceTexture.Bonus, CurrencyType.World6Cannon, "iconWorld6Cannon"),
        new(WantFromResourceTexture.Bonus, CurrencyType.World7Bell, "iconWorld7Bell"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7RopeLadder, "world7FortIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Stones, "world7CatapultIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Bag, "world7SleighIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Pump, "world7FireIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Lever, "world7ShopkeeperIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Rigging, "world7BoatIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Shovels, "world7SnowPileIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Torch, "world7Tunnel1IconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Barricade, "world7BrokenWallIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Weapon, "world7ArsenalIconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Spades, "world7Tunnel2IconResource"),
        new(WantFromResourceTexture.Bonus, CurrencyType.SpecialWorld7Gunpowder, "world7GunpowderIconResource"),
    ];

    /// <summary>The piece that stands for a currency on the board; None if there is none.</summary>
    public static PieceType CurrencyToPiece(CurrencyType currency) => CurrencyToPieceType.GetValueOrDefault(currency);

    /// <summary>Unknown for a piece that no currency stands for.</summary>
    public static CurrencyType? PieceToCurrency(PieceType piece) => CurrencyToPieceType.FirstOrDefault(pair => pair.Value == piece).Key;

    /// <summary>
    /// The default is named, so a currency without an entry gives None whatever number None has;
    /// CurrencyToPiece relies on the zero value instead. BoosterLevelUp gives
    /// ShopType.BoosterLevelUp, Life gives None.
    /// </summary>
    public static ShopType CurrencyToShopType(CurrencyType currency) => CurrencyToShopTypeDef.GetValueOrDefault(currency, ShopType.None);

    /// <summary>
    /// Compares the values one by one and answers with the key of the first match. For a shop type
    /// that is not listed, None among them, FirstOrDefault gives a default pair, whose key is the
    /// zero value of CurrencyType; neither null nor an exception tells the caller. So there and
    /// back holds for listed currencies only: VazaSaw becomes Lightning and then VazaSaw again, but
    /// Coin becomes None and then the zero value.
    /// </summary>
    public static CurrencyType ShopTypeToCurrency(ShopType shopType) => CurrencyToShopTypeDef.FirstOrDefault(pair => pair.Value == shopType).Key;

    /// <summary>The picture for this place, else the one on the board; empty if there is neither.</summary>
    public static string GetCurrencyTextureByType(CurrencyType type, WantFromResourceTexture from) =>
        (FindTexture(type, from) ?? FindTexture(type, WantFromResourceTexture.Helper))?.Texture ?? "";

    /// <summary>
    /// The record is a reference type, so a miss is null, and that null is what starts the second
    /// search in GetCurrencyTextureByType. Place and currency must both match; the fallback belongs
    /// to the caller and not in here. Each call walks the list from the top, so Wood asked for with
    /// SpineEffect goes through all the rows twice before the answer is empty.
    /// </summary>
    private static BunchResourcesData? FindTexture(CurrencyType type, WantFromResourceTexture from) =>
        CurrencyTextures.FirstOrDefault(data => data.From == from && data.Type == type);
}
