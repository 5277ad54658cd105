using Concentus;

namespace TavinWendle.Engine;

/// <summary>Where the samples of a tune lie, which would take megabytes.</summary>
internal sealed record TuneFile(string Path, long Start, int Length);

/// <summary>A tune on its way from its file to one voice. It comes in pieces while it plays, always one ahead. The voice goes forward, and seldom jumps.</summary>
internal sealed class Tape(TuneFile tune)
{
    /// <summary>About half a second.</summary>
    private const int PieceLength = 64 * TuneBytes.Frame;

    /// <summary>Those before and behind a seam, and the next one.</summary>
    private const int MostPieces = 3;

    private readonly Lazy<short[]>?[] m_pieces = new Lazy<short[]>?[(tune.Length + PieceLength - 1) / PieceLength];
    private readonly Queue<int> m_kept = new();
    private int m_number = -1;
    private short[] m_samples = [];

    public short this[int at]
    {
        get
        {
            int number = at / PieceLength;
            if (number != m_number)
            {
                (m_number, m_samples) = (number, Piece(number).Value);
            }
            return m_samples[at % PieceLength];
        }
    }

    /// <summary>The piece without which so many samples from here on can't be played yet, if there is one. Other threads unpack it, and the next one.</summary>
    public Lazy<short[]>? FindMissing(int at, int samples)
    {
        at %= tune.Length;
        int number = at / PieceLength;
        int end = Math.Min((number + 1) * PieceLength, tune.Length);
        Lazy<short[]> here = Piece(number);
        Lazy<short[]> next = Piece(end < tune.Length ? number + 1 : 0);
        return !here.IsValueCreated ? here : at + samples > end && !next.IsValueCreated ? next : null;
    }

    private Lazy<short[]> Piece(int number) => m_pieces[number] ?? Fetch(number);

    private Lazy<short[]> Fetch(int number)
    {
        Lazy<short[]> piece = new(() => Read(number));
        m_pieces[number] = piece;
        m_kept.Enqueue(number);
        if (m_kept.Count > MostPieces)
        {
            m_pieces[m_kept.Dequeue()] = null;
        }
        // Whoever needs it before a thread is free unpacks it himself.
        _ = Task.Run(() => piece.Value);
        return piece;
    }

    private short[] Read(int number)
    {
        int first = number * PieceLength;
        short[] samples = new short[PieceLength];
        byte[] packets = new byte[TuneBytes.PacketsOf(Math.Min(PieceLength, tune.Length - first)) * TuneBytes.PacketLength];
        try
        {
            using FileStream file = PackEntries.OpenFile(tune.Path);
            RandomAccess.Read(file.SafeFileHandle, packets, tune.Start + (long)first / TuneBytes.Frame * TuneBytes.PacketLength);
            TuneBytes.Unpack(packets, samples);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or OpusException)
        {
            // Without its file a tune is silent.
            Array.Clear(samples);
        }
        return samples;
    }
}
