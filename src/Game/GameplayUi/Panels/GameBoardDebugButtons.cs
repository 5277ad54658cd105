/*
 * Acts on a running level for developers: taps book or take currency, win the level or meet the
 * event's goal, make the sheriff choose again, or bring up the ghost of a crystal. The object
 * switches itself off when created unless the developer switch is on. The crystal's hint is the
 * longest path: it looks for the free cell with the highest score, works out which cells would
 * merge there, clears the cell's graphics and hands the result to the board as an animation.
 */
namespace TavinWendle;

/// <summary>What developers change while they play a level.</summary>
public sealed class GameBoardDebugButtons : Component
{
    private const string Reason = "debug";
    private const int ManyCoins = 25000;

    [Required, Doc("Marks each piece that is built while it is on.")]
    public SceneObject Marker { get; set; } = null!;

    public void OnTestEffects() => Marker.Active = !Marker.Active;

    public void OnAddBucksClick() => CurrencyHelper.AddResource(CurrencyType.Coin, ManyCoins, Reason, true);

    public void OnAddCRClick() => CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, Reason, true);

    public void OnSubCRClick() => TakeOne(CurrencyType.VazaCrystal);

    public void OnAddLTClick() => CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, Reason, true);

    public void OnSubLTClick() => TakeOne(CurrencyType.VazaSaw);

    /// <summary>Wins the level, or meets the goal of the event.</summary>
    public void OnBtnShowWinSceneClick()
    {
        if (Scene.Find<SpecialEventViewController>() is { ActiveMission: { } goal } course)
        {
            // Filled up first, so that LeadOnIfMet finds the goal met.
            goal.CurrentValue = goal.TargetValue;
            course.LeadOnIfMet();
        }
        else
        {
            EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
        }
    }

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

    /// <summary>The ghost of a crystal comes where one would merge best now, if it would merge anywhere.</summary>
    public void OnTestFantomHint()
    {
        GameBoardRenderer board = GameManager.Instance.GameBoardRenderer;
        // Gives up while the board still animates, while an unused ghost is already shown, or when
        // no free cell fits. The variable cell has a value only once all three checks are passed.
        if (board.CurrentlyPlaingAnimationsCount > 0
            || Scene.FindAll<FantomHintGameBoardEntityView>().Any(static one => one.FantomHintData is { IsUsed: false })
            || FindPlaceForCrystal(board.LogicProcessor) is not { } cell)
        {
            return;
        }
        LogicProcessor logic = board.LogicProcessor;
        // The first call tells which type the crystal would stand for in this cell. The second
        // needs that type to list the cells that would merge.
        PieceType type = logic.FindBestMatchForCrystal(cell, logic.LogicMatrix, logic.Souls, out _, out _, out _);
        logic.FindMatches(true, logic.LogicMatrix, logic.Souls, cell, type, out _, out _, out List<CellPoint> matched, out _, out _, out _);
        FantomHintSoul soul = FantomHintSoul.Of(PieceType.Crystal, cell, matched);
        // Graphics that already stand in the cell are taken out and destroyed before the ghost is
        // shown there.
        if (board.RemoveSoulGraphicsFromMatrix(cell, soul) is { } used)
        {
            board.DestroySoulGraphics(soul, used);
        }
        board.RunBoardAnimation(new GameBoardAnimationFantomHintShow().Init(
            new GameBoardFantomHintShowAnimationData { Soul = soul, PieceType = soul.PieceType, Point = cell, AffectedPoints = matched }));
    }

    protected override void OnCreated() => Host.Active = DeveloperSwitch.IsOn;

    private static void TakeOne(CurrencyType currency)
    {
        // With a balance of zero the tap does nothing, so it cannot push the stock below zero.
        if (CurrencyHelper.GetResourceAmount(currency) > 0)
        {
            CurrencyHelper.SubstractResource(currency, 1, Reason);
        }
    }

    private static CellPoint? FindPlaceForCrystal(LogicProcessor logic)
    {
        CellPoint? best = null;
        // Starting from zero, a cell that scores 0 is never chosen. On a tie the earlier cell
        // stays: of the scores 3, 5 and 5 the second cell wins. If none qualifies, the result is
        // null and no ghost appears.
        int highest = 0;
        foreach (CellPoint cell in logic.FindAllCellsWithType(PieceType.Free)
            .Where(cell => logic.IsCanMatchUsingCrystalAtPoint(cell, logic.LogicMatrix, logic.ModifiersMatrix, logic.Souls)))
        {
            logic.FindBestMatchForCrystal(cell, logic.LogicMatrix, logic.Souls, out int score, out PieceType result, out _);
            if (result != PieceType.None && score > highest)
            {
                (best, highest) = (cell, score);
            }
        }
        return best;
    }
}
