using System.Runtime.InteropServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// Feeds the device with short pieces of the mixed sound, on a thread of its own: a long frame makes no gap, and a tap
/// is heard at once.
/// </summary>
internal sealed partial class SoundOutput : IAudioOutput, IDisposable
{
    private const int PieceSamples = Mixer.Rate / 100;
    private const int PiecesAhead = 4;
    private const int MillisecondsBetweenLooks = 4;

    private readonly nint m_device;
    private readonly nint m_context;
    private readonly ManualResetEventSlim m_end = new();
    private readonly Thread m_thread;
    private volatile Mixer? m_mixer;

    private SoundOutput(nint device)
    {
        m_device = device;
        m_context = OpenAL.CreateContext(device, 0);
        m_thread = new Thread(Feed) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        m_thread.Start();
    }

    /// <summary>The output of this machine, or a silent one if it has no sound device.</summary>
    public static IAudioOutput Open()
    {
        try
        {
            if (OpenAL.OpenDevice(null) is var device and not 0)
            {
                return new SoundOutput(device);
            }
        }
        catch (DllNotFoundException)
        {
            // Said below.
        }
        Log.Warning("there is no sound device: the game plays on in silence");
        return new SilentOutput();
    }

    public void Frame(Mixer mixer, double seconds) => m_mixer = mixer;

    public void Dispose()
    {
        m_end.Set();
        m_thread.Join();
        OpenAL.MakeContextCurrent(0);
        OpenAL.DestroyContext(m_context);
        OpenAL.CloseDevice(m_device);
        m_end.Dispose();
    }

    private void Feed()
    {
        OpenAL.MakeContextCurrent(m_context);
        OpenAL.GenSources(1, out uint source);
        Span<uint> buffers = stackalloc uint[PiecesAhead];
        short[] piece = new short[PieceSamples * 2];
        OpenAL.GenBuffers(buffers.Length, ref buffers[0]);
        foreach (uint buffer in buffers)
        {
            Queue(source, buffer, piece);
        }
        while (!m_end.Wait(MillisecondsBetweenLooks))
        {
            OpenAL.GetSource(source, OpenAL.BuffersProcessed, out int free);
            while (free-- > 0)
            {
                OpenAL.SourceUnqueueBuffers(source, 1, out uint buffer);
                m_mixer?.Read(piece);
                Queue(source, buffer, piece);
            }
            OpenAL.GetSource(source, OpenAL.SourceState, out int state);
            if (state != OpenAL.Playing)
            {
                OpenAL.SourcePlay(source);
            }
        }
    }

    private static void Queue(uint source, uint buffer, short[] piece)
    {
        OpenAL.BufferData(buffer, OpenAL.Stereo16, piece, piece.Length * sizeof(short), Mixer.Rate);
        OpenAL.SourceQueueBuffers(source, 1, in buffer);
    }

    private static partial class OpenAL
    {
        public const int Stereo16 = 0x1103;
        public const int SourceState = 0x1010;
        public const int Playing = 0x1012;
        public const int BuffersProcessed = 0x1016;

        private const string Library = "openal";

        [LibraryImport(Library, EntryPoint = "alcOpenDevice", StringMarshalling = StringMarshalling.Utf8)]
        public static partial nint OpenDevice(string? name);

        [LibraryImport(Library, EntryPoint = "alcCloseDevice")]
        public static partial byte CloseDevice(nint device);

        [LibraryImport(Library, EntryPoint = "alcCreateContext")]
        public static partial nint CreateContext(nint device, nint attributes);

        [LibraryImport(Library, EntryPoint = "alcMakeContextCurrent")]
        public static partial byte MakeContextCurrent(nint context);

        [LibraryImport(Library, EntryPoint = "alcDestroyContext")]
        public static partial void DestroyContext(nint context);

        [LibraryImport(Library, EntryPoint = "alGenSources")]
        public static partial void GenSources(int count, out uint source);

        [LibraryImport(Library, EntryPoint = "alGenBuffers")]
        public static partial void GenBuffers(int count, ref uint buffers);

        [LibraryImport(Library, EntryPoint = "alBufferData")]
        public static partial void BufferData(uint buffer, int format, short[] data, int size, int rate);

        [LibraryImport(Library, EntryPoint = "alSourceQueueBuffers")]
        public static partial void SourceQueueBuffers(uint source, int count, in uint buffers);

        [LibraryImport(Library, EntryPoint = "alSourceUnqueueBuffers")]
        public static partial void SourceUnqueueBuffers(uint source, int count, out uint buffers);

        [LibraryImport(Library, EntryPoint = "alGetSourcei")]
        public static partial void GetSource(uint source, int what, out int value);

        [LibraryImport(Library, EntryPoint = "alSourcePlay")]
        public static partial void SourcePlay(uint source);
    }
}
