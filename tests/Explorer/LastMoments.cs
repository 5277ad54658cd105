using Config;

namespace TavinWendle.Exploration;

/// <summary>
/// What the player had in the last moments: purse, levels, stories, houses and hearts. However the program ends, he goes on from one
/// of these, and never from half of a change.
/// </summary>
internal sealed class LastMoments
{
    private const double SecondsUntilSaved = 1.3;

    private static readonly string[] s_parts = ["Levels", "Fsm", "Map"];

    private List<Moment> m_moments = [];
    private Container? m_progress;
    private bool m_hasChanged;

    // The cheat sheet leaves fewer than none.
    private static int Hearts => Math.Max(0, UserManager.Instance.GetValue(UMFields.LIFES_CURRENT_KEY, 0));

    private static string[] Goods => [$"{Beginning.Here(0)}", .. s_parts.Where(UserManager.Instance.IsValueExists)
        .SelectMany(static part => UserManager.Instance.GetValue<Container>(part).Serialize(part).Split('\n', StringSplitOptions.TrimEntries))];

    /// <summary>To be called at the end of each frame.</summary>
    public void Look()
    {
        if (m_progress != UserManager.Instance)
        {
            m_progress = UserManager.Instance;
            m_progress.OnContainerContentChanged += _ => m_hasChanged = true;
            m_hasChanged = true;
        }
        if (m_hasChanged)
        {
            m_hasChanged = false;
            m_moments.Add(new Moment(Clock.RealTime, Goods, Hearts));
        }
        m_moments.RemoveRange(0, Math.Max(0, m_moments.FindLastIndex(static one => one.Since < Clock.RealTime - SecondsUntilSaved)));
    }

    /// <summary>They were set by hand.</summary>
    public void ForgetHearts() => m_moments = m_moments.ConvertAll(static one => one with { Hearts = 0 });

    /// <summary>The program has begun again. Only what came in the last second may be lost, and only by force.</summary>
    public void Compare(bool isForced)
    {
        string[] last = m_moments[^1].Goods;
        string[] now = Goods;
        StuckException.Unless(isForced ? m_moments.Exists(one => one.Goods.SequenceEqual(now)) : last.SequenceEqual(now),
            $"before the program ended he had {string.Join(' ', last.Except(now))}, and now {string.Join(' ', now.Except(last))}");
        // That of a level in play is gone already.
        int hearts = isForced ? m_moments.Min(static one => one.Hearts) : m_moments.Max(static one => one.Hearts);
        StuckException.Unless(Hearts >= hearts, $"the end of the program has cost {hearts - Hearts} of {hearts} hearts");
    }

    private sealed record Moment(double Since, string[] Goods, int Hearts);
}
