using TavinWendle;

namespace Automator;

/// <summary>Marks where the play of a level begins. The bot can start here.</summary>
public sealed class BotActionNop(string tag) : BotAction
{
    public string Tag => tag;

    protected override string? Note => $"{nameof(BotActionNop)} with tag: {tag}";

    protected override void Act() => Complete();
}

public sealed class BotActionPrintToLog(object message) : BotAction
{
    private readonly string m_message = $"{message}";

    protected override string? Note => ToString();

    protected override void Act() => Complete();

    public override string ToString() => $"BotActionPrintToLog: {m_message}";
}

public sealed class BotActionCaptureScreenshot(string comment) : BotAction
{
    protected override void Act()
    {
        Bot.Instance.CaptureScreenshot(comment);
        Complete();
    }
}

/// <summary>Does something that is only known when its turn comes, such as adding further actions.</summary>
public sealed class BotActionCreateAction(Action func) : BotAction
{
    protected override void Act()
    {
        func();
        Complete();
    }
}

/// <summary>How often the player has tried a stage.</summary>
public sealed class BotActionSetAttemptForLevel(LevelDef lvlDef, int attempt) : BotAction
{
    protected override string? Note => $"{nameof(BotActionSetAttemptForLevel)} {lvlDef}: {attempt}";

    protected override void Act()
    {
        LevelsController.Instance.SetStageAttempts(lvlDef.Id, lvlDef.Stage, attempt);
        Complete();
    }
}

public sealed class BotActionWait(float time) : BotAction
{
    protected override string? Note => $"{nameof(BotActionWait)} for {time}s";

    protected override void Act() => Tweens.Sequence().Delay(time).Then(() => Complete());
}
