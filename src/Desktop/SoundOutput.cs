using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>Feeds the device with short pieces of the mixed sound, always a few ahead.</summary>
internal sealed class SoundOutput : IAudioOutput, IDisposable
{
    private const int PieceSamples = Mixer.Rate / 40;
    private const int PiecesAhead = 4;

    private readonly DynamicSoundEffectInstance m_device = new(Mixer.Rate, AudioChannels.Stereo);
    private readonly short[] m_piece = new short[PieceSamples * 2];
    private readonly byte[] m_bytes = new byte[PieceSamples * 4];

    /// <summary>The output of this machine, or a silent one if it has no sound device.</summary>
    public static IAudioOutput Open()
    {
        try
        {
            return new SoundOutput();
        }
        catch (Exception error) when (error is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            Log.Warning("there is no sound device: the game plays on in silence");
            return new SilentOutput();
        }
    }

    public void Frame(Mixer mixer, double seconds)
    {
        while (m_device.PendingBufferCount < PiecesAhead)
        {
            mixer.Read(m_piece);
            MemoryMarshal.AsBytes(m_piece.AsSpan()).CopyTo(m_bytes);
            m_device.SubmitBuffer(m_bytes);
        }
        if (m_device.State != SoundState.Playing)
        {
            m_device.Play();
        }
    }

    public void Dispose() => m_device.Dispose();
}
