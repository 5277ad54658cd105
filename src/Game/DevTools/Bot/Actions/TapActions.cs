/*
 * Acts on the game for a scenario: presses buttons, taps cells and piece sources, and plays
 * through stages. Most of these steps complete themselves at once, whatever the game does next.
 * The move to a cell is different: it raises a flag on the bot and leaves the end of the move to
 * lead on.
 */
using TavinWendle;

namespace Automator;

/// <summary>Presses the one button of a thing, found by its name or path. The scenario goes on whatever comes of it.</summary>
public sealed class BotActionTapButton(string name) : BotAction
{
    public override void Execute()
    {
        Press();
        Complete($": {name}");
    }

    private void Press()
    {
        if (Scene.Find(name) is not { } thing)
        {
            Log.Error($"The bot finds no \"{name}\"");
            return;
        }
        switch (thing.FindAll<Button>())
        {
            // The cases go by the number of buttons found: none, one that can be used, one that
            // can't, and lastly two or more.
            case []:
                Log.Error($"There is no button on \"{name}\"");
                break;
            case [{ CanBeUsed: true } button]:
                button.Press();
                break;
            case [_]:
                Log.Error($"The button on \"{name}\" can't be used");
                break;
            default:
                Log.Warning($"There are several buttons on \"{name}\", and the bot presses none");
                break;
        }
    }
}

/// <summary>Sends the selected piece there, and waits for the end of the move.</summary>
public sealed class BotActionPlacePieceToCell(CellPoint point) : BotAction
{
    public override void Execute()
    {
        BotInput.Instance.TapToCell(point);
        // Complete is not called here. The bot goes on when a move without levitation is made or a
        // piece levitates, and takes the flag down itself.
        Bot.Instance.WaitForEndMove = true;
    }
}

public sealed class BotActionTapToPieceDragSource(PieceDragSource src, int tag) : BotAction
{
    public override void Execute()
    {
        // The tap only starts a timed sequence, so the action completes before the touch goes
        // down.
        BotInput.Instance.TapToPieceDragSource(src, tag);
        Complete($": {src}");
    }
}

/// <summary>Plays what still gives one of these resources.</summary>
public sealed class BotActionCompleteAllLevelsWithResource(List<CurrencyType> currenciesType) : BotAction
{
    public override void Execute()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        // Distinct lets a stage that pays two of the resources come up once. The query is lazy, so
        // the levels of a later resource are looked up while the loop is already running.
        IEnumerable<LevelDef> stages = currenciesType
            .SelectMany(currency => levels.GetLevelsWithReward(currency, levels.GetFirstLevelIndex, levels.GetLastLevelIndex, unlockedStagesOnly: false))
            .Distinct();
        foreach (LevelDef stage in stages)
        {
            if (!levels.IsStageCompleted(stage.Id, stage.Stage))
            {
                BotHelper.SpeedRunLevel(stage.Id, stage.Stage);
            }
        }
        Complete();
    }
}
