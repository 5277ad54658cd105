using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace TavinWendle.Engine;

/// <summary>
/// The samples of a tune, which would take megabytes. They stay in their file and come in pieces while it plays, always one
/// ahead. Whoever reads goes forward, and seldom jumps.
/// </summary>
internal sealed class Tape(string file, long start, int length)
{
    /// <summary>About a second.</summary>
    private const int PieceLength = 1 << 15;

    private Piece m_near = new();
    private Piece m_last = new();
    private Piece m_ahead = new();
    private Task m_coming = Task.CompletedTask;

    private sealed class Piece
    {
        public int Number { get; set; } = -1;
        public short[] Samples { get; } = new short[PieceLength];
    }

    public int Length => length;

    public short this[int at]
    {
        get
        {
            int number = at / PieceLength;
            // A sample is mixed with its neighbour, which may lie on the next piece.
            Piece piece = m_near.Number == number ? m_near : m_last.Number == number ? m_last : Turn(number);
            return piece.Samples[at % PieceLength];
        }
    }

    private Piece Turn(int number)
    {
        m_coming.Wait();
        if (m_ahead.Number != number)
        {
            Fill(m_ahead, number);
        }
        (m_last, m_near, m_ahead) = (m_near, m_ahead, m_last);
        Piece next = m_ahead;
        int following = (number + 1) * PieceLength < length ? number + 1 : 0;
        m_coming = Task.Run(() => Fill(next, following));
        return m_near;
    }

    private void Fill(Piece piece, int number)
    {
        int first = number * PieceLength;
        Span<byte> bytes = MemoryMarshal.AsBytes(piece.Samples.AsSpan(0, Math.Min(PieceLength, length - first)));
        try
        {
            using SafeFileHandle handle = File.OpenHandle(file);
            if (RandomAccess.Read(handle, bytes, start + (long)first * sizeof(short)) < bytes.Length)
            {
                bytes.Clear();
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without its file a tune is silent.
            bytes.Clear();
        }
        piece.Number = number;
    }
}
