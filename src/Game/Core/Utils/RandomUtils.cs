using System.Security.Cryptography;

namespace TavinWendle;

/// <summary>
/// All random numbers of the game. The generator with the fixed seed is seeded at the start of every level, so that
/// a level can be repeated; the general one is for what need not repeat.
/// </summary>
public static class RandomUtils
{
    private const int SeedForTesting = 123;

    private static Generators State => RunningGame.Single<Generators>();

    /// <summary>The generator with the fixed seed.</summary>
    public static SubtractiveGenerator Rand => State.Fixed;

    public static void SetSeed(int seed) => State.SetSeed(seed);

    /// <summary>The seed last set. -2 marks that no level has chosen one yet.</summary>
    public static int GetSeed() => State.Seed;

    public static void SetSeedForTesting() => SetSeed(SeedForTesting);

    public static int IntRangeWithFixedSeed(int from, int to) => State.Fixed.Next(from, to);

    public static int IntRangeRandom(int from, int to) => State.General.Next(from, to);

    public static double GetRandomNumber(double from, double to) => ((to - from) * State.General.NextDouble()) + from;

    public static float FloatRange(float from, float to) => (float)GetRandomNumber(from, to);

    public static bool Boolean() => State.General.Next(0, 2) == 0;

    /// <summary>So many characters, each taken from the pattern.</summary>
    public static string RandomString(int len, string pattern)
    {
        char[] text = new char[Math.Max(0, len)];
        for (int i = 0; i < text.Length; i++)
        {
            text[i] = pattern[State.General.Next(0, pattern.Length)];
        }
        return new string(text);
    }

    /// <summary>
    /// A name that nobody else has, in 32 hexadecimal digits. The generators know only ten thousand beginnings, so among some
    /// hundred players two would get the same one from them.
    /// </summary>
    public static string UniqueId() => Repeats ? RandomString(32, "0123456789abcdef") : RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>Each run draws the same numbers. Asked when the first one is drawn.</summary>
    public static bool Repeats
    {
        get => RunningGame.Current.Seed is not null;
        set => RunningGame.Current.Seed = value ? SeedForTesting : null;
    }

    private sealed class Generators
    {
        public Generators()
        {
            int first = Begin();
            General = new SubtractiveGenerator(Begin());
            Fixed = new SubtractiveGenerator(first);
            Seed = first;
        }

        public int Seed { get; private set; }
        public SubtractiveGenerator General { get; }
        public SubtractiveGenerator Fixed { get; private set; }

        public void SetSeed(int seed)
        {
            Seed = seed;
            Fixed = new SubtractiveGenerator(seed);
        }

        private static int Begin() => RunningGame.Current.Seed ?? RandomNumberGenerator.GetInt32(0, 10000);
    }
}
