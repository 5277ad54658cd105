using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// Mixes the sound when the device takes it, on the device's own thread: a long frame makes no gap, and a tap is heard with
/// the next samples.
/// </summary>
internal sealed unsafe partial class SoundOutput : IAudioOutput, IDisposable
{
    private readonly nint m_device;
    private readonly nint m_context;
    private readonly GCHandle m_self;
    private readonly uint m_source;
    private volatile Mixer? m_mixer;

    private SoundOutput(nint device)
    {
        m_device = device;
        m_context = OpenAL.CreateContext(device, 0);
        m_self = GCHandle.Alloc(this);
        OpenAL.MakeContextCurrent(m_context);
        OpenAL.GenSources(1, out m_source);
        OpenAL.GenBuffers(1, out uint buffer);
        OpenAL.FillBufferBy(buffer, &Fill, GCHandle.ToIntPtr(m_self));
        OpenAL.SetSource(m_source, OpenAL.Buffer, (int)buffer);
        OpenAL.SourcePlay(m_source);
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
        OpenAL.SourceStop(m_source);
        OpenAL.MakeContextCurrent(0);
        OpenAL.DestroyContext(m_context);
        OpenAL.CloseDevice(m_device);
        m_self.Free();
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

    private static partial class OpenAL
    {
        public const int Buffer = 0x1009;

        private const int Stereo16 = 0x1103;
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
        public static partial void GenBuffers(int count, out uint buffer);

        [LibraryImport(Library, EntryPoint = "alSourcei")]
        public static partial void SetSource(uint source, int what, int value);

        [LibraryImport(Library, EntryPoint = "alSourcePlay")]
        public static partial void SourcePlay(uint source);

        [LibraryImport(Library, EntryPoint = "alSourceStop")]
        public static partial void SourceStop(uint source);

        /// <summary>The device asks for the samples whenever it takes some.</summary>
        public static void FillBufferBy(uint buffer, delegate* unmanaged[Cdecl]<nint, short*, int, int> fill, nint who) =>
            ((delegate* unmanaged[Cdecl]<uint, int, int, delegate* unmanaged[Cdecl]<nint, short*, int, int>, nint, void>)FindExtension("alBufferCallbackSOFT"))
                (buffer, Stereo16, Mixer.Rate, fill, who);

        [LibraryImport(Library, EntryPoint = "alGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
        private static partial nint FindExtension(string name);
    }
}
