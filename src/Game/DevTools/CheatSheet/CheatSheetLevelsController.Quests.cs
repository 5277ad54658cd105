/*
 * Finds the stories that a jump has finished and completes the level stages that would have paid
 * for them. The states are read before and after the engine's update, and the new ones that count
 * as final are handed to CompleteLevelsForQuests. That method looks up their prices in the given
 * land and wins the stages that yield each currency.
 */
using Config;

namespace TavinWendle;

// A story that a jump has ended was paid for with later stages of levels: they are won and paid too.
public sealed partial class CheatSheetLevelsController
{
    private static readonly FsmState[] s_finalStates =
    [
        new(FsmStateBlackSmith.HasAnvil), new(FsmStateBridge.Rebuilded), new(FsmStateSailor1.Sailed), new(FsmStateArmy.Rebuilded),
    ];

    /// <summary>Brings the stories in line with the levels, and answers which of them have ended by that.</summary>
    public static List<FsmState> UpdateFsmToCorrespondCurrentLevelAndGetUpdatedQuests()
    {
        List<FsmState> before = ReadStates();
        Levels.UpdateFsmToCorrespondCurrentLevel();
        List<FsmState> completed = [];
        // ReadStates builds new objects each time, so this difference relies on FsmState comparing
        // by value.
        foreach (FsmState state in ReadStates().Except(before))
        {
            if (IsQuestStateFinal(state))
            {
                completed.Add(state);
            }
        }
        return completed;
    }

    /// <summary>
    /// An object in the list has ended only in the state listed there. Any other has ended when its
    /// state is called Disabled.
    /// </summary>
    public static bool IsQuestStateFinal(FsmState state) =>
        Array.Find(s_finalStates, final => final.GetObjectName() == state.GetObjectName()) is { } known
            ? state == known
            : state.GetStateName() == "Disabled";

    /// <summary>One damaged price keeps no other one from being paid.</summary>
    public static void CompleteLevelsForQuests(List<FsmState> completedQuests, int worldIndex)
    {
        string world = MapUtils.GetMapInfo(worldIndex)!.WorldName;
        foreach (PriceContainerData container in GameData.Instanse.QuestsPrices.Where(price => price.WorldName == world))
        {
            // The part before the first underscore names the object, so a key like Bridge_2 would
            // give Bridge.
            string quest = container.Key.Split('_')[0];
            if (!completedQuests.Exists(state => state.GetObjectName() == quest))
            {
                continue;
            }
            // The try holds a whole container: a failure skips the rest of its prices, and the
            // loop goes on with the next container.
            try
            {
                container.Prices.ForEach(static price => CompleteStagesWith(price.Currency));
            }
            catch (Exception error)
            {
                Log.Warning($"CompleteLevelsForQuests: Failed for: {container.Key} with: {error.Message}");
            }
        }
    }

    private static void CompleteStagesWith(CurrencyType currency)
    {
        foreach (LevelDef wanted in Levels.GetLevelsWithReward(currency, Levels.GetFirstLevelIndex, Levels.GetLastLevelIndex, unlockedStagesOnly: false))
        {
            // Stage 1 is left to the jump itself. If stage 3 is wanted but the level has two, only
            // stage 2 is handled.
            for (int stage = 2; stage <= Math.Min(wanted.Stage, Levels.Levels[wanted.Id].StagesCount); stage++)
            {
                // Several prices can lead to the same level, and this check keeps a stage from
                // being paid twice.
                if (!Levels.IsStageCompleted(wanted.Id, stage))
                {
                    Levels.SetStageCompleted(wanted.Id, stage, 0);
                    ProvideRewardFromLevelExcludingCoins(wanted.Id, stage);
                }
            }
        }
    }

    private static List<FsmState> ReadStates()
    {
        const string States = "Fsm/States";
        Container progress = UserManager.Instance;
        // Progress without stored states gives an empty list, so each state found after the update
        // counts as new.
        return progress.IsValueExists(States) && progress.GetValue<Container>(States).ValuesAsDictionary<string>() is { } states
            ? [.. states.Values.Select(static text => new FsmState(text))]
            : [];
    }
}
