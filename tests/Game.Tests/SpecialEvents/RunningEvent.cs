namespace TavinWendle.Tests.SpecialEvents;

/// <summary>An event that the player takes part in.</summary>
internal static class RunningEvent
{
    public static SpecialEventData Data => GameData.Instanse.SpecialEvents[0];

    public static string Uid => Data.Uid;

    /// <summary>Begins it, with all levels before it won.</summary>
    public static SpecialEventData Begin(int stage = 0)
    {
        LevelsController.Instance.SetStageCompleted("23", 1, 0);
        Config.Container progress = Config.UserManager.Instance;
        progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_START_STATE(Uid), 1);
        SpecialEventsUtils.EnterToSpecialEvent(Data);
        SpecialEventsUtils.SetCurrentStage(Uid, stage);
        SpecialEventsUtils.RefillInfiniteGameEnergy();
        return Data;
    }
}
