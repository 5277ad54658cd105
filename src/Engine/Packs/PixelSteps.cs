using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace TavinWendle.Engine;

/// <summary>
/// Pixels in the form that squeezes best: each as the difference to the one before, since most hardly differ, and the four
/// parts of their colours apart.
/// </summary>
internal static class PixelSteps
{
    private const int PixelLength = 4;

    /// <summary>So many pixels are taken apart together. Their bytes stay in the processor's own memory.</summary>
    private const int BlockLength = 1 << 14;

    public static byte[] From(ReadOnlySpan<byte> pixels)
    {
        byte[] steps = new byte[pixels.Length];
        int next = 0;
        for (int start = 0; start < pixels.Length; start += BlockLength * PixelLength)
        {
            int end = Math.Min(start + BlockLength * PixelLength, pixels.Length);
            for (int part = start; part < start + PixelLength; part++)
            {
                for (int at = part; at < end; at += PixelLength)
                {
                    steps[next++] = (byte)(pixels[at] - (at < PixelLength ? 0 : pixels[at - PixelLength]));
                }
            }
        }
        return steps;
    }

    public static void Read(Stream steps, Span<byte> pixels)
    {
        Span<byte> block = new byte[Math.Min(BlockLength * PixelLength, pixels.Length)];
        Vector128<byte> last = default;
        for (; pixels.Length > 0; pixels = pixels[block.Length..])
        {
            block = block[..Math.Min(block.Length, pixels.Length)];
            steps.ReadExactly(block);
            last = Join(block, pixels[..block.Length], last);
        }
    }

    /// <summary>Goes on from the last pixel before, and answers the last one of these.</summary>
    private static Vector128<byte> Join(ReadOnlySpan<byte> block, Span<byte> pixels, Vector128<byte> last)
    {
        int count = block.Length / PixelLength;
        ReadOnlySpan<byte> red = block[..count];
        ReadOnlySpan<byte> green = block[count..(count * 2)];
        ReadOnlySpan<byte> blue = block[(count * 2)..(count * 3)];
        ReadOnlySpan<byte> alpha = block[(count * 3)..];
        int done = 0;
        for (; done + Vector128<byte>.Count <= count; done += Vector128<byte>.Count)
        {
            (Vector128<ushort> redGreen, Vector128<ushort> moreRedGreen) = Pair(red[done..], green[done..]);
            (Vector128<ushort> blueAlpha, Vector128<ushort> moreBlueAlpha) = Pair(blue[done..], alpha[done..]);
            Span<byte> here = pixels[(done * PixelLength)..];
            last = AddUp(redGreen, blueAlpha, here, last);
            last = AddUp(moreRedGreen, moreBlueAlpha, here[(Vector128<byte>.Count * 2)..], last);
        }
        Span<uint> rest = MemoryMarshal.Cast<byte, uint>(pixels);
        for (; done < count; done++)
        {
            uint step = (uint)(red[done] | green[done] << 8 | blue[done] << 16 | alpha[done] << 24);
            last = AddUp(Vector128.CreateScalar(step), last);
            rest[done] = last.AsUInt32()[3];
        }
        return last;
    }

    private static (Vector128<ushort> First, Vector128<ushort> Second) Pair(ReadOnlySpan<byte> low, ReadOnlySpan<byte> high)
    {
        (Vector128<ushort> firstLow, Vector128<ushort> secondLow) = Vector128.Widen(Vector128.Create(low));
        (Vector128<ushort> firstHigh, Vector128<ushort> secondHigh) = Vector128.Widen(Vector128.Create(high));
        return (firstLow | firstHigh << 8, secondLow | secondHigh << 8);
    }

    /// <summary>Eight pixels.</summary>
    private static Vector128<byte> AddUp(Vector128<ushort> redGreen, Vector128<ushort> blueAlpha, Span<byte> pixels, Vector128<byte> last)
    {
        (Vector128<uint> first, Vector128<uint> second) = Vector128.Widen(redGreen);
        (Vector128<uint> firstHigh, Vector128<uint> secondHigh) = Vector128.Widen(blueAlpha);
        last = AddUp(first | firstHigh << 16, last);
        last.CopyTo(pixels);
        last = AddUp(second | secondHigh << 16, last);
        last.CopyTo(pixels[Vector128<byte>.Count..]);
        return last;
    }

    /// <summary>Four pixels: each has the steps of those before it, and goes on from the last one.</summary>
    private static Vector128<byte> AddUp(Vector128<uint> steps, Vector128<byte> last)
    {
        const uint None = 4;
        Vector128<byte> sums = steps.AsByte() + Vector128.Shuffle(steps, Vector128.Create(None, 0, 1, 2)).AsByte();
        sums += Vector128.Shuffle(sums.AsUInt32(), Vector128.Create(None, None, 0, 1)).AsByte();
        return sums + Vector128.Shuffle(last.AsUInt32(), Vector128.Create(3u, 3, 3, 3)).AsByte();
    }
}
