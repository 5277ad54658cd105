namespace TavinWendle;

/// <summary>A lost level can go on: more moves, with room for them if the board is full, or lightning for a full board.</summary>
public sealed class DialogShopOutOfItem : DialogShopScrollItemBase
{
    private const string Source = "dlg_out_of_item";

    private int m_price;

    [Doc("What has run out.")] public Text? SecondTitle { get; set; }
    [Doc("What helps.")] public Text? Message { get; set; }
    [Required, Doc("What it costs.")] public Text Price { get; set; } = null!;
    [Required, Doc("How many there are.")] public Text Count { get; set; } = null!;
    [Required, Doc("The words on the button.")] public Text AplayLabel { get; set; } = null!;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static bool IsFieldFull => Board.OrNone()?.GetSituationOnField().Has(FieldSituation.FreeCellsWithoutFog) == false;

    private static PurchaseData Lightning => GameData.Instanse.GetFirstPack(CurrencyType.VazaSaw)!;

    public override void Decoration()
    {
        GameData goods = GameData.Instanse;
        bool isMoves = Type == ShopType.OutOfMoves;
        m_price = isMoves ? goods.InstantMovesPrice : Lightning.Price.Amount;
        SecondTitle?.Value = Translate(isMoves ? "outOfMoves.dialog.title" : "outOfFreeCells.dialog.title");
        AplayLabel.Value = Translate("outOfMoves.dialog.button");
        Message?.Value = PieceIcons.AddImageInText(Translate("outOfFreeCells.dialog.message"));
        CoinPrice.Show(Price, m_price);
        Count.Value = isMoves ? $"+{goods.InstantMovesCount}" : $"x{Lightning.Purchase.Amount}";
        Count.Host.Active = isMoves || Lightning.Purchase.Amount > 1;
        base.Decoration();
    }

    public override void OnClick()
    {
        if (!IsButtonLock)
        {
            DialogShopWantGroup.Type = Type;
            BuyForCoin(m_price, SuccessPurchaseByCoin, true, Source, Type == ShopType.OutOfMoves
                ? ShopGoods.NameOfMoves(GameData.Instanse.InstantMovesCount)
                : ShopGoods.NameOf(Lightning.Purchase));
        }
        base.OnClick();
    }

    public void SuccessPurchaseByCoin()
    {
        if (Type == ShopType.OutOfCells)
        {
            Price lightning = Lightning.Purchase;
            ShopGoods.AddAndUpload(lightning);
            CloseAnd(Type, () => ShopGoods.Present(lightning, static () => EventDispatcher.Instance.Raise(new ReviveEvent())));
        }
        else
        {
            CloseAnd(Type, GiveMoves);
        }
    }

    /// <summary>Brings the first bomb that went off to silence. The lightning for it is a gift.</summary>
    public static void DefuseBombs()
    {
        if (Board.GetDetonatedBombs().Values.ToArray() is [var cell, ..])
        {
            Board.ForcedPlacePiece(PieceType.Saw, new PieceDragSourceDef(PieceDragSource.Inventory, 0), cell);
        }
    }

    // It is decorated when the shop tells it what has run out.
    protected override void OnStarted()
    {
    }

    private static void GiveMoves()
    {
        AnalyticsEvents.SendUpdateResourceEvent(CurrencyType.Unknown, 1, Source);
        AnalyticsEvents.SendUpdateResourceEvent(CurrencyType.Unknown, -1, Source);
        EventDispatcher events = EventDispatcher.Instance;
        events.Raise(new MovesPurchasedEvent { Amount = GameData.Instanse.InstantMovesCount });
        events.Raise(new RespawnSetSpawnSequence
        {
            FirstDropSequence = Board.Respawn?.GetWinDropSequence(),
            SecondDropSequence = "",
        });
        DefuseBombs();
        if (IsFieldFull)
        {
            Board.ClearSomePieces();
        }
        events.Raise(new ReviveEvent());
    }
}
