namespace TavinWendle.Engine;

/// <summary>Makes the mixed sound heard.</summary>
public interface IAudioOutput
{
    /// <summary>
    /// Called in every frame with the seconds of real time since the last one. The output reads from the mixer what its
    /// device can take, here or on a thread of its own.
    /// </summary>
    void Frame(Mixer mixer, double seconds);
}

/// <summary>For tests, and for machines without a sound device: clips play and end in time, but nobody hears them.</summary>
public sealed class SilentOutput : IAudioOutput
{
    public void Frame(Mixer mixer, double seconds) => mixer.Skip(seconds);
}
