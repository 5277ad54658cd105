namespace TavinWendle.BackendService;

/// <summary>How far everybody has come. It is told to those after whom the player asks himself, so only friends hear it.</summary>
internal sealed class Positions(IBackendStore store, TimeProvider time, Mailboxes mailboxes)
{
    private const string Kind = "positions";
    private const string Circle = "circles";
    private const int MostWorlds = 8;
    private const int LongestLevel = 16;
    private const int MostFriends = 500;

    public BackendAnswer Set(BackendCall call)
    {
        string level = call["level"];
        if (!int.TryParse(call["world"], out int world) || world is < 1 or > MostWorlds
            || level.Length is 0 or > LongestLevel || !level.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign == '-'))
        {
            return new BackendAnswer("this is no level", BackendAnswer.BadRequest);
        }
        bool isNew = store.Find<Position>(Kind, call.UserId) is null;
        store.Keep(Kind, call.UserId, new Position(world, level));
        return new BackendAnswer(new { status = isNew ? "ok created" : "ok updated" });
    }

    /// <summary>In all lands: a game asks once for all its maps.</summary>
    public BackendAnswer Get(BackendCall call)
    {
        TimeSpan sinceJoined = time.GetUtcNow() - mailboxes.JoinedAt(call.UserId);
        List<object> friends = [];
        string[] ids = [.. call["friends_ids"].Split(',').Distinct().Take(MostFriends)];
        Remember(call.UserId, [.. ids.Where(id => Accounts.IsId(id) && Neighbours.Find(id) is null)]);
        foreach (string id in ids)
        {
            if (Neighbours.Find(id) is { } neighbour)
            {
                (int world, string level) = Neighbours.PositionOf(neighbour, sinceJoined);
                friends.Add(new { facebook_id = id, world, level });
            }
            else if (Accounts.IsId(id) && AsksAfter(id, call.UserId) && store.Find<Position>(Kind, id) is { } position)
            {
                friends.Add(new { facebook_id = id, world = position.World, level = position.Level });
            }
        }
        return new BackendAnswer(friends);
    }

    /// <summary>Hundreds of long lists are looked through at once, and an id stands in them as it is.</summary>
    private bool AsksAfter(string id, string friend) => store.Read(Circle, id)?.Contains($"\"{friend}\"", StringComparison.Ordinal) == true;

    private void Remember(string userId, string[] friends)
    {
        if (!(store.Find<string[]>(Circle, userId) ?? []).SequenceEqual(friends))
        {
            store.Keep(Circle, userId, friends);
        }
    }

    private sealed record Position(int World, string Level);
}
