namespace TavinWendle.Builder;

/// <summary>The echo of a small wooden room, which binds all sounds of the game together.</summary>
internal sealed class Room(int rate)
{
    private const float Kept = 0.76f;
    private const float Damping = 0.45f;

    private readonly Line[] m_walls = [.. new[] { 0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0253f, 0.0331f }.Select(seconds => new Line((int)(seconds * rate)))];
    private readonly Line[] m_corners = [.. new[] { 0.0050f, 0.0127f, 0.0017f }.Select(seconds => new Line((int)(seconds * rate)))];
    private float m_rumble;

    /// <summary>Adds the echo. A loop goes through twice, so that its beginning hears its end.</summary>
    public void Fill(Span<float> sound, float volume, bool loops)
    {
        if (volume <= 0)
        {
            return;
        }
        float[] dry = sound.ToArray();
        for (int round = loops ? 0 : 1; round < 2; round++)
        {
            for (int i = 0; i < dry.Length; i++)
            {
                float echo = Next(dry[i]);
                if (round == 1)
                {
                    sound[i] += echo * volume;
                }
            }
        }
    }

    private float Next(float sample)
    {
        // Low tones would make the room boom.
        m_rumble += (sample - m_rumble) * 0.03f;
        sample -= m_rumble;
        float sum = 0;
        foreach (Line wall in m_walls)
        {
            float back = wall.Read();
            wall.Soft += (back - wall.Soft) * (1 - Damping);
            wall.Write(sample + wall.Soft * Kept);
            sum += back;
        }
        sum /= m_walls.Length;
        foreach (Line corner in m_corners)
        {
            float back = corner.Read();
            float inside = sum + back * 0.5f;
            corner.Write(inside);
            sum = back - inside * 0.5f;
        }
        return sum;
    }

    private sealed class Line(int length)
    {
        private readonly float[] m_samples = new float[length];
        private int m_at;

        public float Soft { get; set; }

        public float Read() => m_samples[m_at];

        public void Write(float sample)
        {
            m_samples[m_at] = sample;
            m_at = (m_at + 1) % m_samples.Length;
        }
    }
}
