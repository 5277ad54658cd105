namespace TavinWendle;

/// <summary>While a story plays or somebody speaks, the prices on the map fade away: they would lie on those whom it is about.</summary>
public sealed class PricesInStories : Component
{
    private const float SecondsToFade = 0.3f;
    private const float SecondsUntilBack = 0.8f;

    private readonly CanvasGroup m_look = new();
    private double m_lastStory = double.MinValue;

    /// <summary>What a house asks for hangs among the prices.</summary>
    private bool IsSomebodySpeaking => DialogRebuild.Open is { } speech && !speech.Host.IsBelow(Host);

    protected override void OnCreated() => Host.Add(m_look);

    protected override void OnFrame()
    {
        if (StoryLook.IsPlaying || IsSomebodySpeaking)
        {
            m_lastStory = Clock.Time;
        }
        bool isQuiet = Clock.Time - m_lastStory > SecondsUntilBack;
        m_look.Alpha = Math.Clamp(m_look.Alpha + Clock.Step / (isQuiet ? SecondsToFade : -SecondsToFade), 0, 1);
    }
}
