namespace TavinWendle;

// The main shop: the starter pack, and two shelves behind two tabs.
public partial class DialogShop
{
    private const string CoinsTab = "ToggleCoins";
    private const float SpacingOfBoosters = -12;
    private const float ArrowAbove = 46;

    private static readonly CurrencyType[] s_boosters =
        [CurrencyType.VazaCrystal, CurrencyType.VazaSaw, CurrencyType.VazaJohn, CurrencyType.BoosterLevelUp, CurrencyType.BoosterClonePiece];

    /// <summary>Both tabs call it when they change; the one that was switched on decides.</summary>
    public void OnChengeCheckBox(Toggle toggle)
    {
        if (toggle.IsOn)
        {
            GameSoundManager.PlayButtonClickEffect();
            OnChengeContents(toggle.Host.Name == CoinsTab ? new ShopNeedCoins() : null, isUser: true);
        }
    }

    /// <summary>Templates name it for buttons that only look like some.</summary>
    public void OnClick(SceneObject priceObj)
    {
    }

    /// <summary>Points at the button of a row, whose words stay readable.</summary>
    public TutorialArrow CreateArrowToButton(int index, int order)
    {
        SceneObject button = Host.FindAll<DialogShopItem>(inactive: true).First(row => row.Index == index).Button.Host;
        TutorialArrow arrow = TutorialArrow.CreateAndShow(Direction.Up, button, new Vector2(0, -ArrowAbove), button);
        arrow.Host.Rotation = new Vector3(0, 0, 180);
        arrow.Host.Scale = Vector3.One;
        arrow.GetComponent<Canvas>()?.Order = order;
        return arrow;
    }

    public static SceneObject AddScrollItem(SceneObject template, SceneObject parent) => template.Copy(parent);

    private void StartAllShop()
    {
        SetTitle(Translate("dialog.shop.title"));
        ShowPurse();
        FillStarterPack();
        FillCoins();
        FillBoosters();
        foreach (Toggle tab in new[] { TogglesCoin, TogglesBooster }.OfType<Toggle>())
        {
            tab.Changed.Add(_ => OnChengeCheckBox(tab));
        }
        if (IsBosterOpen)
        {
            OnChengeContents(null, isUser: true);
            TogglesCoin?.IsOn = true;
            TogglesBooster?.IsOn = true;
        }
        else
        {
            OnChengeContents(new ShopNeedCoins(), isUser: false);
        }
        IsBosterOpen = false;
        BoostersPack?.GetComponent<Column>()?.Spacing = SpacingOfBoosters;
        SignalpostEvents.SendShopEnter();
    }

    private void FillStarterPack()
    {
        if (GameData.Instanse.Packs.FirstOrDefault() is { IsActive: true } pack && StarterPack?.GetComponent<DialogShopStarterPack>() is { } row)
        {
            row.Data = pack;
        }
        else
        {
            StarterPack?.Destroy();
        }
    }

    private void FillCoins()
    {
        List<PurchaseData> offers = GameData.Instanse.GetPackProductByType(CurrencyType.Coin);
        foreach ((DialogShopScrollInapps row, PurchaseData offer) in RowsOf<DialogShopScrollInapps>(CoinsPack).Zip(offers))
        {
            row.Data = offer;
        }
    }

    /// <summary>Each booster has two rows, one to buy it and one that tells when it opens. One of them goes.</summary>
    private void FillBoosters()
    {
        GameData goods = GameData.Instanse;
        List<DialogShopScrollInapps> rows = RowsOf<DialogShopScrollInapps>(BoostersPack);
        List<DialogShopScrollInappsLock> locks = RowsOf<DialogShopScrollInappsLock>(BoostersPack);
        for (int i = 0; i < rows.Count && i < locks.Count && i < s_boosters.Length; i++)
        {
            CurrencyType booster = s_boosters[i];
            rows[i].Index = locks[i].Index = i;
            if (goods.ProductByType(booster) is { IsActive: true } && goods.GetFirstPack(booster) is { } offer)
            {
                locks[i].Host.Destroy();
                rows[i].Data = offer;
                continue;
            }
            rows[i].Host.Destroy();
            locks[i].SetData(BoostersUtils.GetSettings(booster)!.TitleForMainShop, $"{LevelBefore(goods.ProductByType(booster)?.UnlockLevel)}");
            locks[i].Currency = booster;
        }
    }

    private static int LevelBefore(string? unlockLevel) => int.TryParse(unlockLevel, out int level) ? level - 1 : 0;

    private static List<T> RowsOf<T>(SceneObject? shelf) where T : Component =>
        shelf is null ? [] : [.. shelf.FindAll<T>(inactive: true).OrderBy(static row => row.Host.Index)];

    private void OnChengeContents(ShopNeedCoins? e, bool isUser)
    {
        if (TogglesCoin is null || TogglesBooster is null)
        {
            return;
        }
        FixTextSize();
        if (isUser)
        {
            CoinsPack?.Active = e is not null;
            BoostersPack?.Active = e is null;
        }
        else
        {
            (e is not null ? TogglesCoin : TogglesBooster).IsOn = true;
        }
    }

    private void FixTextSize()
    {
        LabelGroupCoins?.UpdateSize();
        LabelGroupBoosters?.UpdateSize();
    }
}
