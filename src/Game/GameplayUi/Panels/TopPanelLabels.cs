using System.Globalization;
using Config;

namespace TavinWendle;

// The small labels of the panel above the board.

/// <summary>The player's coins. Those of the win come with the map.</summary>
public sealed class GamePlayTopPanelCoins : CurrencyCounter;

/// <summary>The score of this level. It grows with each move.</summary>
public sealed class GamePlayTopPanelScore : Component
{
    protected override void OnStarted()
    {
        this.Hear<ScoreEarnedEvent>(_ => Show(), ListnerPriority.Low);
        this.Hear<GameBoardInitEvent>(_ => Show());
        Show();
    }

    private void Show() => GetComponent<Text>()?.Value = $"{GameManager.Instance.CurrentStats.GetValue(LevelStatsFields.SCORE, 0)}";
}

/// <summary>The world and the level.</summary>
public sealed class CurrentLevelLbl : Component
{
    protected override void OnStarted()
    {
        if (GetName() is { } name)
        {
            GetComponent<Text>()?.Value = name;
        }
    }

    private static string? GetName()
    {
        GameManager course = GameManager.Instance;
        if (course.CurrentLevel is not { } level)
        {
            return "[debug]";
        }
        if (LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite))
        {
            if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active)
            {
                return null;
            }
            return Join(SpecialEventsUtils.GetText(active, "event.name.event.game.title"), $"{Translate("label.stage")} {SpecialEventsUtils.GetCurrentStage(active.Uid) + 1}");
        }
        string world = MapUtils.GetMapInfo(LevelUtils.GetWorldFromLevelId(level.Id))?.LocalizedNameKey is { } key ? Translate(key) : "";
        return Join(world, LevelUtils.GetUserFriendlyLevelName(level.Id, course.CurrentStage));
    }

    private static string Join(string place, string level) => string.Format(CultureInfo.InvariantCulture, Translate("label.place"), place, level).Replace('_', '-');
}

/// <summary>The counters of what a level brings in. They leave with the win.</summary>
public sealed class GamePlayTopPanelResourcesController : Component
{
    private const float SecondsToFade = 0.3f;
    private const int FadeId = -1;

    [Doc("The counters.")]
    public List<ResourceItem> ResourceItems { get; set; } = [];

    /// <summary>The counter of the main panel for that currency.</summary>
    public ResourceItem? GetResourceItemByCurrency(CurrencyType currency) =>
        ResourceItems.Find(item => item.IsMainPanel && item.CurrentCurrencyType == currency);

    protected override void OnStarted() => this.Hear<LevelCompletedShowDialogEvent>(OnLevelCompletedShowDialog);

    private void OnLevelCompletedShowDialog(LevelCompletedShowDialogEvent e) =>
        CascadeOpacity.AnimateUi(Host, 0, SecondsToFade, FadeId, Ease.Linear);
}
