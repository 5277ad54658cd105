using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>A recorded sound: 16-bit samples of one channel. Its name is its id.</summary>
public sealed class SoundClip(string name, int rate, short[] samples)
{
    public const int HeaderLength = 16;

    public string Name { get; } = name;

    /// <summary>Samples a second.</summary>
    public int Rate { get; } = rate;

    /// <summary>Where the samples stay if it is a tune.</summary>
    internal TuneFile? Tune { get; private init; }

    internal int SampleCount => Tune?.Length ?? samples.Length;

    /// <summary>Seconds.</summary>
    public float Length => (float)SampleCount / Rate;

    /// <summary>Each time it is played, its pitch differs by up to this share, so that repeats do not tire.</summary>
    public float Variation { get; init; }

    /// <summary>Played again within this many seconds, it walks on up the scale and down again. 0: always the same.</summary>
    public float ClimbWithin { get; init; }

    /// <summary>The most steps that it climbs.</summary>
    public int ClimbSteps { get; init; }

    /// <summary>The form in which packs hold it.</summary>
    public byte[] ToBytes()
    {
        byte[] bytes = new byte[HeaderLength + samples.Length * sizeof(short)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, Rate);
        BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(4), Variation);
        BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(8), ClimbWithin);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(12), ClimbSteps);
        MemoryMarshal.AsBytes<short>(samples).CopyTo(bytes.AsSpan(HeaderLength));
        return bytes;
    }

    public static SoundClip FromBytes(string name, ReadOnlySpan<byte> bytes) =>
        FromHeader(name, bytes, MemoryMarshal.Cast<byte, short>(bytes[HeaderLength..]).ToArray(), null);

    /// <summary>A tune, which is read while it plays.</summary>
    internal static SoundClip FromFile(string name, ReadOnlySpan<byte> header, TuneFile tune) => FromHeader(name, header, [], tune);

    /// <summary>The clip of this id in the loaded content.</summary>
    public static SoundClip Parse(string id) =>
        Library.Current.Sound(id) ?? throw new FormatException($"there is no sound \"{id}\"");

    internal short SampleAt(int place) => samples[place];

    public override string ToString() => Name;

    private static SoundClip FromHeader(string name, ReadOnlySpan<byte> header, short[] samples, TuneFile? tune) =>
        new(name, BinaryPrimitives.ReadInt32LittleEndian(header), samples)
        {
            Tune = tune,
            Variation = BinaryPrimitives.ReadSingleLittleEndian(header[4..]),
            ClimbWithin = BinaryPrimitives.ReadSingleLittleEndian(header[8..]),
            ClimbSteps = BinaryPrimitives.ReadInt32LittleEndian(header[12..]),
        };
}
