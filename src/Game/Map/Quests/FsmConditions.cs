using Config;

namespace TavinWendle;

/// <summary>Something that must hold before a story goes on.</summary>
public interface IFsmTransitionCondition
{
    bool Check();

    /// <summary>For developers.</summary>
    string GetDescription();
}

public enum LevelStage
{
    Any = 0,
    One = 1,
    Two = 2,
    Three = 3,
}

public enum StageState
{
    Unlocked = 0,
    Completed = 1,
    Avatar = 2,
    Locked = 3,
    NotCompleted = 4,
}

public enum PriceCondition
{
    CanPay = 0,
    CanNotPay = 1,
}

/// <summary>Another object of this map is in that state.</summary>
public sealed class FsmTransitionConditionState(FsmState state) : IFsmTransitionCondition
{
    public FsmState State => state;

    public bool Check() => FsmController.Instance.GetStateOfObject(state.GetObjectName()) == state;

    public string GetDescription() => $"Object '{state.GetObjectName()}' in state '{state}";
}

/// <summary>How far a level is.</summary>
public sealed class FsmTransitionConditionLevel(string level, LevelStage stage, StageState state) : IFsmTransitionCondition
{
    public string Level => level;

    public LevelStage Stage => stage;

    public StageState State => state;

    public bool Check()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (!levels.Levels.ContainsKey(level))
        {
            // While the levels of an event are listed, no story of the map goes on.
            return false;
        }
        int number = Math.Max(1, (int)stage);
        return state switch
        {
            StageState.Unlocked => levels.IsLevelUnlocked(level) && (stage == LevelStage.Any || levels.IsStageUnlocked(level, number)),
            StageState.Completed => levels.IsLevelUnlocked(level) && levels.IsStageCompleted(level, number),
            StageState.Avatar => UserManager.Instance.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "") == level,
            StageState.Locked => !levels.IsStageUnlocked(level, number),
            StageState.NotCompleted => !levels.IsStageCompleted(level, number),
            _ => false,
        };
    }

    public string GetDescription() => $"Level {level} stage {stage} is {state}";
}

/// <summary>The player has what is asked for, or has it not. A price that is not found counts as met.</summary>
public sealed class FsmTransitionConditionPrice(string priceContainerTag, List<Price>? prices, PriceCondition condition) : IFsmTransitionCondition
{
    public string PriceContainerTag => priceContainerTag;

    public List<Price>? Prices => prices;

    public PriceCondition Condition => condition;

    public bool Check()
    {
        if (prices is null)
        {
            Log.Error("FsmTransitionConditionPrice: Can't find price container for tag: " + priceContainerTag);
            return true;
        }
        bool canPay = CurrencyHelper.TryPay(prices, allowAutoConversion: false, doNotCharge: true, null).Has(PaymentResult.Success);
        return canPay == (condition == PriceCondition.CanPay);
    }

    public string GetDescription() =>
        $"{(condition == PriceCondition.CanPay ? "Can pay" : "Can't pay")}: {string.Concat((prices ?? []).Select(static price => $"{price.Currency}: {price.Amount} "))} (Tag: '{priceContainerTag}')";
}

/// <summary>No chest of a finished task waits any more: one story ends before the next one begins.</summary>
public sealed class FsmTransitionConditionRewarded : IFsmTransitionCondition
{
    public static bool IsMet => TaskService.Current?.GetMainLineTask() is not { Completed: true, State: not TaskStatus.Claimed };

    public bool Check() => IsMet;

    public string GetDescription() => "The finished task is rewarded";
}

/// <summary>Conditions as content writes them: "12:1 completed, BlackSmith:HammerCreated, can pay john, rewarded".</summary>
public static class FsmConditions
{
    public static IEnumerable<IFsmTransitionCondition> Read(string text, FsmTransition owner) =>
        text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(one => ReadOne(one, owner)).OrderBy(static one => one is FsmTransitionConditionState ? 0 : one is FsmTransitionConditionLevel ? 1 : 2);

    /// <summary>What to tell whoever misspelt one of them; nothing if all are right.</summary>
    public static string? FindFault(string text) =>
        text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(FindFaultOfOne).FirstOrDefault(static fault => fault is not null);

    private static string? FindFaultOfOne(string text)
    {
        const string Rewarded = "rewarded";
        switch (text.Split(' '))
        {
            case [Rewarded] or ["can", "pay", _] or ["can", "not", "pay", _]:
                return null;
            case ["can", ..]:
                return $"\"{text}\" is no condition; write \"can pay\" or \"can not pay\" and the tag of a price";
            case [_]:
                return text.Contains(':') ? FsmState.FindFault(text) : $"\"{text}\" is no condition{Nearest.Hint(text, [Rewarded])}";
            case [var level, .. var words]:
                string state = string.Join(' ', words);
                if (!Enum.GetNames<StageState>().Contains(string.Concat(words), StringComparer.OrdinalIgnoreCase))
                {
                    return $"a level can't be \"{state}\"{Nearest.Hint(state, ["unlocked", "completed", "avatar", "locked", "not completed"])}";
                }
                string[] parts = level.Split(':');
                return parts.Length == 1 || (parts.Length == 2 && parts[1] is ("1" or "2" or "3")) ? null : $"\"{level}\" names no stage; write \"{parts[0]}:1\"";
            default:
                return null;
        }
    }

    private static IFsmTransitionCondition ReadOne(string text, FsmTransition owner) => text.Split(' ') switch
    {
        ["can", "pay", var tag] => Price(tag, PriceCondition.CanPay, owner),
        ["can", "not", "pay", var tag] => Price(tag, PriceCondition.CanNotPay, owner),
        ["rewarded"] => new FsmTransitionConditionRewarded(),
        [var level, .. var state] when state.Length > 0 => Level(level, string.Concat(state)),
        _ => new FsmTransitionConditionState(FsmState.Parse(text)),
    };

    private static FsmTransitionConditionLevel Level(string level, string state)
    {
        string[] parts = level.Split(':');
        return new(parts[0], parts.Length > 1 ? Enum.Parse<LevelStage>(parts[1]) : LevelStage.Any, EnumUtils.ParseEnum<StageState>(state));
    }

    private static FsmTransitionConditionPrice Price(string tag, PriceCondition condition, FsmTransition owner) =>
        new(tag, owner.GetComponents<PriceContainer>().SingleOrDefault(one => one.Tag == tag)?.Prices, condition);
}
