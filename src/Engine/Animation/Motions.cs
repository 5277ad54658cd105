namespace TavinWendle.Engine;

/// <summary>Something that moves on with the game time of each frame.</summary>
internal interface IMoving
{
    void Advance(float seconds);
}

/// <summary>Everything that moves by itself after the tweens: first animators and clips, then particles.</summary>
internal sealed class Motions
{
    private readonly List<IMoving?> m_figures = [];
    private readonly List<IMoving?> m_particles = [];

    public Motions() => RunningGame.Current.During(FrameStage.Animation, Advance);

    public static void Add(IMoving thing) => RunningGame.Single<Motions>().ListOf(thing).Add(thing);

    public static void Remove(IMoving thing)
    {
        List<IMoving?> list = RunningGame.Single<Motions>().ListOf(thing);
        int index = list.IndexOf(thing);
        if (index >= 0)
        {
            // The list may be on its way through.
            list[index] = null;
        }
    }

    private List<IMoving?> ListOf(IMoving thing) => thing is ParticleSystem ? m_particles : m_figures;

    private void Advance(float seconds)
    {
        Advance(m_figures, seconds);
        Advance(m_particles, seconds);
    }

    private static void Advance(List<IMoving?> list, float seconds)
    {
        list.RemoveAll(static thing => thing is null);
        // What begins now joins in the next frame.
        int count = list.Count;
        for (int i = 0; i < count; i++)
        {
            IMoving? thing = list[i];
            try
            {
                thing?.Advance(seconds);
            }
            catch (Exception error)
            {
                Log.Failure(error, thing, "animation");
            }
        }
    }
}
