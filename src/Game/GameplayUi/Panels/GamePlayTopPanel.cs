namespace TavinWendle;

/// <summary>The panel above the board, with the goals, the moves and the coins.</summary>
public partial class GamePlayTopPanel : Component
{
    /// <summary>The widget of the moves.</summary>
    public SceneObject? TargetMovesLimit { get; private set; }

    public void Init()
    {
    }
}

/// <summary>The counters of what a level brings in.</summary>
public partial class GamePlayTopPanelResourcesController : Component
{
    /// <summary>The counter of the main panel for that currency.</summary>
    public ResourceItem? GetResourceItemByCurrency(CurrencyType currency) =>
        Host.FindAll<ResourceItem>().FirstOrDefault(item => item.IsMainPanel && item.CurrentCurrencyType == currency);
}
