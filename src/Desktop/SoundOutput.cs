using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// Mixes the sound when the device takes it, on the device's own thread: a long frame makes no gap, and a tap is heard with
/// the next samples. Devices come and go, such as a headset. Looking for one may take longer than a frame, so another thread does it.
/// </summary>
internal sealed unsafe class SoundOutput : IAudioOutput, IDisposable
{
    private const int MillisecondsBetweenLooks = 1000;
    private const int MostMillisecondsToClose = 1000;

    private readonly RunningGame m_game = RunningGame.Current;
    private readonly GCHandle m_self;
    private readonly Thread m_looks;
    private readonly ManualResetEventSlim m_end = new();
    private volatile Mixer? m_mixer;
    private volatile bool m_hasNewDefault;
    private volatile bool m_isSilent;

    public SoundOutput()
    {
        m_self = GCHandle.Alloc(this);
        m_looks = new Thread(FollowDevice) { IsBackground = true, Name = nameof(SoundOutput) };
        m_looks.Start();
    }

    /// <summary>Without a device, time passes all the same.</summary>
    public void Frame(Mixer mixer, double seconds)
    {
        m_mixer = mixer;
        if (m_isSilent)
        {
            mixer.Skip(seconds);
        }
    }

    public void Dispose()
    {
        m_end.Set();
        if (m_looks.Join(MostMillisecondsToClose))
        {
            m_self.Free();
            m_end.Dispose();
        }
    }

    private void FollowDevice()
    {
        try
        {
            OpenAL.TellOfNewDefault(&HearOfNewDefault, GCHandle.ToIntPtr(m_self));
        }
        catch (DllNotFoundException)
        {
            FallSilent(true);
            return;
        }
        nint device = 0;
        nint context = 0;
        uint source = 0;
        do
        {
            bool isLeft = m_hasNewDefault;
            m_hasNewDefault = false;
            if (device == 0)
            {
                device = OpenAL.OpenDevice();
                if (device != 0)
                {
                    context = OpenAL.CreateContext(device, 0);
                    source = Play(context);
                }
            }
            else if ((isLeft || !OpenAL.IsConnected(device)) && OpenAL.Reopen(device))
            {
                OpenAL.SourcePlay(source);
            }
            FallSilent(device == 0 || !OpenAL.IsConnected(device));
        }
        while (!m_end.Wait(MillisecondsBetweenLooks));

        OpenAL.TellOfNewDefault(null, 0);
        if (device != 0)
        {
            OpenAL.SourceStop(source);
            OpenAL.MakeContextCurrent(0);
            OpenAL.DestroyContext(context);
            OpenAL.CloseDevice(device);
        }
    }

    private uint Play(nint context)
    {
        OpenAL.MakeContextCurrent(context);
        OpenAL.GenSources(1, out uint source);
        OpenAL.GenBuffers(1, out uint buffer);
        OpenAL.FillBufferBy(buffer, &Fill, GCHandle.ToIntPtr(m_self));
        OpenAL.SetSource(source, OpenAL.Buffer, (int)buffer);
        OpenAL.SourcePlay(source);
        return source;
    }

    private void FallSilent(bool isSilent)
    {
        if (isSilent && !m_isSilent)
        {
            m_game.Answer(static () => Log.Warning("there is no sound device: the game plays on in silence"));
        }
        m_isSilent = isSilent;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Fill(nint output, short* samples, int bytes)
    {
        Span<short> stereo = new(samples, bytes / sizeof(short));
        if (((SoundOutput)GCHandle.FromIntPtr(output).Target!).m_mixer is { } mixer)
        {
            mixer.Read(stereo);
        }
        else
        {
            stereo.Clear();
        }
        return bytes;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void HearOfNewDefault(int what, int kind, nint device, int length, byte* message, nint output)
    {
        if (kind == OpenAL.Playback)
        {
            ((SoundOutput)GCHandle.FromIntPtr(output).Target!).m_hasNewDefault = true;
        }
    }
}
