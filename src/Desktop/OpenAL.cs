using System.Runtime.InteropServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>The library that brings sound to whatever device the system has.</summary>
internal static unsafe partial class OpenAL
{
    public const int Buffer = 0x1009;
    public const int Playback = 0x19D4;

    private const int Stereo16 = 0x1103;
    private const int Connected = 0x313;
    private const int NewDefault = 0x19D6;
    private const string Library = "openal";

    /// <summary>The device that the system prefers; 0 if there is none.</summary>
    public static nint OpenDevice() => OpenDevice(null);

    /// <summary>Goes on with the device that the system now prefers. Its sources stand still if the old one was gone.</summary>
    public static bool Reopen(nint device) =>
        ((delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)FindDeviceExtension(device, "alcReopenDeviceSOFT"))(device, 0, 0) != 0;

    public static bool IsConnected(nint device)
    {
        GetNumbers(device, Connected, 1, out int connected);
        return connected != 0;
    }

    /// <summary>Calls on a thread of the library whenever the system prefers another device; null ends it.</summary>
    public static void TellOfNewDefault(delegate* unmanaged[Cdecl]<int, int, nint, int, byte*, nint, void> listener, nint who)
    {
        int what = NewDefault;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, byte*, nint, void>, nint, void>)FindDeviceExtension(0, "alcEventCallbackSOFT"))(listener, who);
        ((delegate* unmanaged[Cdecl]<int, int*, byte, byte>)FindDeviceExtension(0, "alcEventControlSOFT"))(1, &what, (byte)(listener is null ? 0 : 1));
    }

    /// <summary>The device asks for the samples whenever it takes some.</summary>
    public static void FillBufferBy(uint buffer, delegate* unmanaged[Cdecl]<nint, short*, int, int> fill, nint who) =>
        ((delegate* unmanaged[Cdecl]<uint, int, int, delegate* unmanaged[Cdecl]<nint, short*, int, int>, nint, void>)FindExtension("alBufferCallbackSOFT"))
            (buffer, Stereo16, Mixer.Rate, fill, who);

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

    [LibraryImport(Library, EntryPoint = "alcOpenDevice", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDevice(string? name);

    [LibraryImport(Library, EntryPoint = "alcGetIntegerv")]
    private static partial void GetNumbers(nint device, int what, int count, out int number);

    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindDeviceExtension(nint device, string name);

    [LibraryImport(Library, EntryPoint = "alGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindExtension(string name);
}
