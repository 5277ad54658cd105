using TavinWendle;

namespace Automator;

/// <summary>Marks where the play of a level begins. The bot can start here.</summary>
public sealed class BotActionNop(string tag) : BotAction
{
    public string Tag => tag;

    public override void Execute() => Complete();
}

public sealed class BotActionPrintToLog(object message) : BotAction
{
    private readonly string m_message = $"{message}";

    public override void Execute()
    {
        Logger.Log(m_message);
        Complete();
    }

    public override string ToString() => $"BotActionPrintToLog: {m_message}";
}

public sealed class BotActionCaptureScreenshot(string comment) : BotAction
{
    public override void Execute()
    {
        Bot.Instance.CaptureScreenshot(comment);
        Complete();
    }
}

/// <summary>Does something that is only known when its turn comes, such as adding further actions.</summary>
public sealed class BotActionCreateAction(Action func) : BotAction
{
    public override void Execute()
    {
        func();
        Complete();
    }
}

/// <summary>How often the player has tried a stage.</summary>
public sealed class BotActionSetAttemptForLevel(LevelDef lvlDef, int attempt) : BotAction
{
    public override void Execute()
    {
        LevelsController.Instance.SetStageAttempts(lvlDef.Id, lvlDef.Stage, attempt);
        Complete();
    }
}

public sealed class BotActionWait(float time) : BotAction
{
    public override void Execute() => Tweens.Sequence().Delay(time).Then(() => Complete());
}
