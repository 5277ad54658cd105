namespace TavinWendle.Builder;

/// <summary>Parts a sound at a frequency, which may change from sample to sample.</summary>
internal struct Filter
{
    private float m_first;
    private float m_second;
    private float m_frequency;
    private float m_reach;

    public float Low { get; private set; }
    public float Band { get; private set; }
    public float High { get; private set; }

    /// <summary>The narrower, the longer the band rings: 0.7 is not at all, 10 whistles.</summary>
    public void Next(float sample, float frequency, float narrow, int rate)
    {
        if (frequency != m_frequency)
        {
            m_frequency = frequency;
            m_reach = MathF.Tan(MathF.PI * MathF.Min(0.47f, frequency / rate));
        }
        float reach = m_reach;
        float loss = 1 / narrow;
        High = (sample - (loss + reach) * m_first - m_second) / (1 + reach * (loss + reach));
        Band = reach * High + m_first;
        m_first = reach * High + Band;
        Low = reach * Band + m_second;
        m_second = reach * Band + Low;
    }
}
