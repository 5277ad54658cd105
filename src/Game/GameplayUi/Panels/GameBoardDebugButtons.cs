namespace TavinWendle;

/// <summary>What developers change while they play a level.</summary>
public sealed class GameBoardDebugButtons : Component
{
    private const string Reason = "debug";
    private const int ManyCoins = 25000;

    public void OnAddBucksClick() => CurrencyHelper.AddResource(CurrencyType.Coin, ManyCoins, Reason, true);

    public void OnAddCRClick() => CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, Reason, true);

    public void OnSubCRClick() => TakeOne(CurrencyType.VazaCrystal);

    public void OnAddLTClick() => CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, Reason, true);

    public void OnSubLTClick() => TakeOne(CurrencyType.VazaSaw);

    public void OnBtnShowWinSceneClick() => EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());

    /// <summary>The sheriff chooses other cells, if there is one.</summary>
    public void OnTestCellsKiller()
    {
        if (Scene.Find<CellsKiller>() is { } sheriff)
        {
            sheriff.SelectCells(true);
            CellsKiller.DebugClearHighlight();
            sheriff.DebugHighlight();
        }
    }

    protected override void OnCreated() => Host.Active = DeveloperSwitch.IsOn;

    private static void TakeOne(CurrencyType currency)
    {
        if (CurrencyHelper.GetResourceAmount(currency) > 0)
        {
            CurrencyHelper.SubstractResource(currency, 1, Reason);
        }
    }
}
