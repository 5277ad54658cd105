namespace TavinWendle;

/// <summary>What tasks count. Conditions and highlights are chosen by it.</summary>
public static class TaskType
{
    public const string USE_BOOSTER = "UseBooster";
    public const string FSM = "Fsm";
    public const string COMPLETE_STAGE = "CompleteStage";
    public const string COMPLETE_LEVEL = "CompleteLevel";
    public const string COMPLETE_LEVELS_IN_ROW = "CompleteLevelsRow";
    public const string BUILD_PIECE = "BuildPiece";
    public const string LIFE_SEND_OR_ASK = "LifeSendOrAsk";
    public const string MONUMENT_STAGE_REBUILD = "MonumentStageRebuild";
    public const string BUILDING_REBUILD = "BuildingRebuild";
    public const string PIGGY_BANK = "PiggyBank";
    public const string COMBO = "Combo";
}
