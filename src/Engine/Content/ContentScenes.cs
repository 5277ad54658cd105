using System.Diagnostics;

namespace TavinWendle.Engine;

/// <summary>Scenes from the loaded content.</summary>
public sealed class ContentScenes(Library library) : ISceneSource
{
    public ISceneWork? Open(string name) => library.BeginScene(name) is { } tops ? new Work(tops) : null;

    /// <summary>Builds as much in a frame as time allows, so that the loading screen goes on moving.</summary>
    private sealed class Work(IEnumerable<SceneObject> tops) : ISceneWork
    {
        /// <summary>Milliseconds of a frame after which the rest waits.</summary>
        private const double Patience = 6;

        private readonly IEnumerator<SceneObject> m_next = tops.GetEnumerator();
        private readonly List<SceneObject> m_built = [];
        private bool m_isBuilt;

        // Nobody knows how much is still to come.
        public float Progress => m_isBuilt ? 1 : 1 - 1 / (1 + 0.1f * m_built.Count);

        public void GoOn()
        {
            long start = Stopwatch.GetTimestamp();
            while (m_next.MoveNext())
            {
                m_built.Add(m_next.Current);
                if (RunningGame.Current.Time.IsVirtual ? RunningGame.Current.IsLate : Stopwatch.GetElapsedTime(start).TotalMilliseconds > Patience)
                {
                    return;
                }
            }
            m_isBuilt = true;
        }

        public IReadOnlyList<SceneObject> Build() => m_built;
    }
}
