namespace TavinWendle.Tests.App;

/// <summary>What a phone or a laptop makes heard: hardly anything below 350 Hz.</summary>
internal sealed class SmallSpeaker : IAudioOutput
{
    private const double Lowest = 350;
    private const int Tenth = Mixer.Rate / 10;

    private readonly List<double> m_heard = [];
    private readonly HighPass[] m_cone = [new(0.5412), new(1.3066)];

    public void Frame(Mixer mixer, double seconds)
    {
        short[] stereo = new short[2 * (int)Math.Round(seconds * Mixer.Rate)];
        mixer.Read(stereo);
        for (int i = 0; i < stereo.Length; i += 2)
        {
            m_heard.Add(m_cone[1].Next(m_cone[0].Next((stereo[i] + stereo[i + 1]) / 2.0 / short.MaxValue)));
        }
    }

    /// <summary>The loudest tenth of the last seconds, in dB below full scale.</summary>
    public double LoudestOfLast(double seconds)
    {
        double loudest = 0;
        for (int from = Math.Max(0, m_heard.Count - (int)(seconds * Mixer.Rate)); from + Tenth <= m_heard.Count; from += Tenth / 4)
        {
            loudest = Math.Max(loudest, m_heard.Skip(from).Take(Tenth).Average(static sample => sample * sample));
        }
        return 10 * Math.Log10(loudest + 1e-12);
    }

    private sealed class HighPass
    {
        private readonly double m_gain;
        private readonly double m_back1;
        private readonly double m_back2;
        private double m_in1;
        private double m_in2;
        private double m_out1;
        private double m_out2;

        public HighPass(double edge)
        {
            (double sin, double cos) = Math.SinCos(Math.Tau * Lowest / Mixer.Rate);
            double width = sin / (2 * edge);
            m_gain = (1 + cos) / 2 / (1 + width);
            m_back1 = -2 * cos / (1 + width);
            m_back2 = (1 - width) / (1 + width);
        }

        public double Next(double sample)
        {
            double next = m_gain * (sample - 2 * m_in1 + m_in2) - m_back1 * m_out1 - m_back2 * m_out2;
            (m_in2, m_in1, m_out2, m_out1) = (m_in1, sample, m_out1, next);
            return next;
        }
    }
}
