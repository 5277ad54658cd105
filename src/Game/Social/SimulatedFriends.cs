using SocialModule;

namespace TavinWendle;

/// <summary>A hundred friends who are made up, the same ones each time, for whoever looks at long lists.</summary>
internal static class SimulatedFriends
{
    private const int Count = 100;
    private const string Signs = "qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM1234567890";

    public static List<MerryBandFriendView> Create()
    {
        SubtractiveGenerator chance = new(SocialUtils.SeedForSimulationMode);
        return [.. Enumerable.Range(0, Count).Select(_ => Create(chance))];
    }

    private static MerryBandFriendView Create(SubtractiveGenerator chance)
    {
        string Word(int length) => string.Concat(Enumerable.Range(0, length).Select(_ => Signs[chance.Next(0, Signs.Length)]));
        SocialFriend friend = new() { SocialId = Word(9), Name = Word(6), FirstName = Word(8) };
        GiftItem Gift(CurrencyType type) => new() { SocialIdFrom = friend.SocialId, ItemType = $"{type}", Amount = SocialUtils.GetGiftBackDefaultReward(type), IsCanBack = true };
        (bool hasPoints, bool hasLife) = (chance.Next(0, 2) == 0, chance.Next(0, 2) == 0);
        return new MerryBandFriendView(friend, [.. hasPoints ? [Gift(CurrencyType.MerryPoint)] : (GiftItem[])[], .. hasLife ? [Gift(CurrencyType.Life)] : (GiftItem[])[]], isFake: false);
    }
}
