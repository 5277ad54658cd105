using Tarnwick.Core;

namespace TavinWendle;

/// <summary>One goal of a level: how far it is, when it is reached and what that means.</summary>
public class Mission(
    string? name, int currentValue, int targetValue,
    MissionTargetOperator targetOperator, MissionTargetAction targetAction, List<string> tags)
{
    /// <summary>Below this the moves counter warns.</summary>
    private const int LowValue = 10;

    private readonly string? m_name = name;
    private int m_currentValue = currentValue;

    /// <summary>The goal's kind, then what it counts: "Build_A3". Old names read as the new ones.</summary>
    public string? Name => m_name switch
    {
        "DestroyPiece_E1" => "DestroySoul_ChestBlock",
        "DestroyPiece_E2" => "DestroySoul_WallBlock",
        "DestroyPiece_E3" => "DestroySoul_IceBlock",
        "DestroyPiece_E4" => "DestroySoul_Sprout",
        _ => m_name,
    };

    public MissionName MissionType => EnumUtils.ParseEnum<MissionName>(NamePart(0) ?? "");

    public int CurrentValue
    {
        get => m_currentValue;
        set
        {
            m_currentValue = value;
            EventDispatcher.Instance.Raise(new MissionUpdatedEvent(this, IsLow(value)));
        }
    }

    /// <summary>Whoever has done more than the goal asks for has just reached it.</summary>
    public int ShownValue => TargetOperator == MissionTargetOperator.GreaterOrEqual ? Math.Min(m_currentValue, TargetValue) : m_currentValue;

    public int TargetValue { get; set; } = targetValue;
    public MissionTargetOperator TargetOperator { get; } = targetOperator;
    public MissionTargetAction TargetAction { get; } = targetAction;
    public List<string> Tags { get; set; } = tags;

    /// <summary>The target at the start. The two names are crossed; their readers count on it.</summary>
    public int InitialCurrentValue { get; } = targetValue;

    /// <summary>The current value at the start.</summary>
    public int InitialTargetValue { get; } = currentValue;

    public MissionStatus GetStatus() => GetStatus(0, out _);

    /// <summary>The status that the goal would have with so much more.</summary>
    public MissionStatus GetStatus(int modifier, out bool isSuccess)
    {
        int value = m_currentValue + modifier;
        bool isMet = TargetOperator switch
        {
            MissionTargetOperator.GreaterOrEqual => value >= TargetValue,
            MissionTargetOperator.LessOrEqual => value <= TargetValue,
            MissionTargetOperator.Equal => value == TargetValue,
            _ => throw new ArgumentOutOfRangeException(null, TargetOperator, $"goal {m_name} compares with nothing"),
        };
        isSuccess = isMet && TargetAction == MissionTargetAction.Success;
        return TargetAction switch
        {
            MissionTargetAction.Success => isMet ? MissionStatus.Success : MissionStatus.InProgress,
            MissionTargetAction.Fail => isMet ? MissionStatus.Failed : MissionStatus.InProgress,
            MissionTargetAction.None => MissionStatus.Unknown,
            _ => throw new NotImplementedException($"goal {m_name}: action {TargetAction}"),
        };
    }

    public bool IsCompletedOnNextMoveIfAdd(int value)
    {
        GetStatus(value, out bool isSuccess);
        return isSuccess;
    }

    public virtual bool IsHasTag(string tag)
    {
        string wanted = tag.Trim();
        return Tags.Exists(own => own.Trim().Equals(wanted, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>A part of the name between its underscores, or nothing.</summary>
    public string? NamePart(int index)
    {
        string[]? parts = Name?.Split('_');
        return parts is not null && index < parts.Length ? parts[index] : null;
    }

    /// <summary>Where the sheriff counts the moves, his next strike is what one is warned of.</summary>
    private bool IsLow(int value)
    {
        if (TargetAction != MissionTargetAction.None)
        {
            return value < LowValue;
        }
        return RunningGame.HasSingle<GameManager>()
            && GameManager.Instance.GameBoard.OrNone()?.Level?.LevelConfig?.CellsKillerDef is { } sheriff
            && value - TargetValue <= sheriff.RemainingMovesWhenHighlight;
    }
}
