namespace TavinWendle;

/// <summary>Remembers where melodies broke off, so that one that comes back soon goes on from there.</summary>
public sealed class HeardMelodies
{
    private const double SecondsRemembered = 20 * 60;

    private readonly Dictionary<string, (float Place, double Left)> m_places = [];

    public void Leave(AudioSource melody)
    {
        if (melody.Clip is { } clip)
        {
            m_places[clip.Name] = (melody.Time, Clock.RealTime);
        }
    }

    /// <summary>Seconds from its beginning.</summary>
    public float FindPlace(SoundClip? clip) =>
        clip is not null && m_places.TryGetValue(clip.Name, out (float Place, double Left) heard) && Clock.RealTime - heard.Left < SecondsRemembered ? heard.Place : 0;
}
