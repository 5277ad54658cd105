using System.Security.Cryptography;
using System.Text;

namespace TavinWendle.BackendService;

/// <summary>What the neighbours send by themselves, and how they answer.</summary>
internal static class NeighboursPost
{
    private const string Life = "Life";
    private const string Notes = "MerryPoint";
    private const int NotesOfGift = 10;

    // A few times a day somebody thinks of the player; what came in a long absence is no flood.
    private static readonly TimeSpan s_pause = TimeSpan.FromHours(5);
    private const int MostAtOnce = 6;

    private static readonly string[] s_first = ["village.ada", "village.clara", "village.otto"];

    public static string NewId() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(12));

    /// <summary>So that nobody finds an empty mailbox on his first day.</summary>
    public static IEnumerable<Gift> Welcome(DateTimeOffset now) => s_first.Select(from => new Gift(NewId(), from, Life, 1, true, now));

    /// <summary>Nobody sends a second gift of a kind while the first one lies there.</summary>
    public static IEnumerable<Gift> Between(string userId, DateTimeOffset from, DateTimeOffset to, IReadOnlyList<Gift> waiting)
    {
        long last = to.Ticks / s_pause.Ticks;
        HashSet<(string, string)> known = [.. waiting.Select(static gift => (gift.From, gift.Item))];
        for (long pause = Math.Max(from.Ticks / s_pause.Ticks, last - MostAtOnce) + 1; pause <= last; pause++)
        {
            int chance = ChanceOf($"{userId}/{pause}");
            string item = chance % 4 == 0 ? Notes : Life;
            Neighbour neighbour = Neighbours.All[chance / 4 % Neighbours.All.Count];
            if (known.Add((neighbour.Id, item)))
            {
                yield return new Gift(NewId(), neighbour.Id, item, item == Life ? 1 : NotesOfGift, true, new DateTimeOffset(pause * s_pause.Ticks, TimeSpan.Zero));
            }
        }
    }

    /// <summary>Two of three say thank you, some hours later.</summary>
    public static Gift? Answer(Neighbour neighbour, string item, DateTimeOffset now)
    {
        int chance = ChanceOf($"{neighbour.Id}/{item}/{now.Ticks}");
        return chance % 3 == 0 ? null
            : new Gift(NewId(), neighbour.Id, item, item == Life ? 1 : NotesOfGift, false, now.AddMinutes(20 + chance / 3 % 400));
    }

    private static int ChanceOf(string occasion) => BitConverter.ToUInt16(SHA256.HashData(Encoding.UTF8.GetBytes(occasion)));
}
