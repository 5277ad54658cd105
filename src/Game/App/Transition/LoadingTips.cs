namespace TavinWendle;

/// <summary>The tips of the loading screen. They count from 1, and none comes again before all others.</summary>
internal sealed class LoadingTips
{
    private const string Key = "sceneTransition.help.message";

    private readonly Queue<int> m_coming = new();

    /// <summary>Nothing if there is no such tip.</summary>
    public static string? Find(int tip) => Localizator.Instance.TryGet($"{Key}{tip}", out string text) && text.Length > 0 ? text : null;

    public int Draw()
    {
        // An update may have brought others.
        int count = Enumerable.Range(1, int.MaxValue - 1).First(static tip => !Localizator.Instance.IsKeyExists($"{Key}{tip + 1}"));
        if (m_coming.Count != count)
        {
            m_coming.Clear();
            Enumerable.Range(1, count).ToList().Shuffle().ForEach(m_coming.Enqueue);
        }
        int tip = m_coming.Dequeue();
        m_coming.Enqueue(tip);
        return tip;
    }
}
