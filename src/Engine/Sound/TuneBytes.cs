using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;
using Concentus.Enums;

namespace TavinWendle.Engine;

/// <summary>
/// The form in which packs hold a tune: after its header packets of one length, so that each piece of it can be found and
/// unpacked by itself.
/// </summary>
public static class TuneBytes
{
    public const int HeaderLength = SoundClip.HeaderLength + sizeof(int);

    /// <summary>Samples of a packet.</summary>
    internal const int Frame = 240;
    internal const int PacketLength = 160;

    /// <summary>
    /// So many packets that end where a piece begins lead into it, or its seam would be heard. Before the first piece they hold the
    /// tune's end, since it goes round and round.
    /// </summary>
    internal const int LeadIn = 20;

    /// <summary>The codec needs some more before it sounds as in the middle of a tune. Nobody keeps those.</summary>
    private const int WarmUp = 32;

    /// <summary>The codec knows only a few rates. It takes every tune for one of these, played slower, and keeps all that is in it.</summary>
    private const int Rate = 24000;

    public static byte[] Pack(byte[] clip)
    {
        ReadOnlySpan<short> samples = MemoryMarshal.Cast<byte, short>(clip.AsSpan(SoundClip.HeaderLength));
        using IOpusEncoder encoder = Codec.CreateEncoder();
        byte[] tune = new byte[HeaderLength + PacketsOf(samples.Length) * PacketLength];
        clip.AsSpan(0, SoundClip.HeaderLength).CopyTo(tune);
        BinaryPrimitives.WriteInt32LittleEndian(tune.AsSpan(SoundClip.HeaderLength), samples.Length);
        short[] frame = new short[Frame];
        // So many whole rounds before the beginning, less the packets that lead into it.
        int at = (WarmUp + LeadIn) * (samples.Length - Frame) + encoder.Lookahead;
        for (int packet = HeaderLength - WarmUp * PacketLength; packet < tune.Length; packet += PacketLength)
        {
            foreach (ref short sample in frame.AsSpan())
            {
                sample = samples[at++ % samples.Length];
            }
            encoder.Encode(frame, Frame, tune.AsSpan(Math.Max(HeaderLength, packet), PacketLength), PacketLength);
        }
        return tune;
    }

    /// <summary>How many samples it has; nothing if a tune with this header can't take so many bytes.</summary>
    internal static int? LengthOf(ReadOnlySpan<byte> header, long bytes)
    {
        int samples = BinaryPrimitives.ReadInt32LittleEndian(header[SoundClip.HeaderLength..]);
        return samples > 0 && HeaderLength + (long)PacketsOf(samples) * PacketLength == bytes ? samples : null;
    }

    /// <summary>Those of a piece with so many samples.</summary>
    internal static int PacketsOf(int samples) => LeadIn + (samples + Frame - 1) / Frame;

    /// <summary>Throws if the packets are damaged.</summary>
    internal static void Unpack(ReadOnlySpan<byte> packets, Span<short> samples)
    {
        using IOpusDecoder decoder = Codec.CreateDecoder();
        for (int i = 0; packets.Length > 0; i++, packets = packets[PacketLength..])
        {
            decoder.Decode(packets[..PacketLength], samples[(Math.Max(0, i - LeadIn) * Frame)..], Frame, false);
        }
    }

    /// <summary>Loaded and compiled by whoever needs it first, which is not the game's thread.</summary>
    private static class Codec
    {
        // Not a native one that happens to be installed: equal tunes give equal bytes.
        static Codec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

        public static IOpusEncoder CreateEncoder()
        {
            IOpusEncoder encoder = OpusCodecFactory.CreateEncoder(Rate, 1, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
            encoder.UseVBR = false;
            encoder.Bitrate = PacketLength * 8 * Rate / Frame;
            return encoder;
        }

        public static IOpusDecoder CreateDecoder() => OpusCodecFactory.CreateDecoder(Rate, 1);
    }
}
