namespace TavinWendle;

/// <summary>
/// Random numbers by Knuth's subtractive method. A seed gives the same numbers on every machine and for ever:
/// the boards of all levels depend on it, so no generator of the platform may take its place.
/// </summary>
public sealed class SubtractiveGenerator
{
    private const int SeedingConstant = 161803398;
    private const double ToUnit = 4.656612875245797e-10;

    private readonly int[] m_table = new int[56];
    private int m_next;
    private int m_nextP = 31;

    public SubtractiveGenerator() : this(Environment.TickCount)
    {
    }

    public SubtractiveGenerator(int seed) => Seed(seed);

    /// <summary>From 0 up to the largest integer.</summary>
    public int Next() => (int)(NextDouble() * int.MaxValue);

    /// <summary>From the first number up to, but not including, the second. Ranges of one number draw nothing.</summary>
    public int Next(int from, int to)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(to, from);
        uint range = unchecked((uint)(to - from));
        return range < 2 ? from : unchecked(from + (int)(uint)(NextDouble() * range));
    }

    /// <summary>From 0 up to, but not including, 1.</summary>
    public double NextDouble()
    {
        m_next = m_next == 55 ? 1 : m_next + 1;
        m_nextP = m_nextP == 55 ? 1 : m_nextP + 1;
        int drawn = unchecked(m_table[m_next] - m_table[m_nextP]);
        if (drawn < 0)
        {
            drawn += int.MaxValue;
        }
        m_table[m_next] = drawn;
        return drawn * ToUnit;
    }

    private void Seed(int seed)
    {
        unchecked
        {
            int last = SeedingConstant - (seed < 0 ? -seed : seed);
            int filling = 1;
            m_table[55] = last;
            for (int i = 1; i <= 54; i++)
            {
                int place = 21 * i % 55;
                m_table[place] = filling;
                filling = last - filling;
                if (filling < 0)
                {
                    filling += int.MaxValue;
                }
                last = m_table[place];
            }
            for (int round = 0; round < 4; round++)
            {
                for (int k = 1; k <= 55; k++)
                {
                    m_table[k] -= m_table[1 + ((k + 30) % 55)];
                    if (m_table[k] < 0)
                    {
                        m_table[k] += int.MaxValue;
                    }
                }
            }
        }
    }
}
