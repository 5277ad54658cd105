namespace TavinWendle.BackendService;

/// <summary>How far everybody has come. Whoever knows a player's id may ask: only friends do.</summary>
internal sealed class Positions(IBackendStore store, TimeProvider time, Mailboxes mailboxes)
{
    private const string Kind = "positions";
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
        foreach (string id in call["friends_ids"].Split(',').Distinct().Take(MostFriends))
        {
            if (Neighbours.Find(id) is { } neighbour)
            {
                (int world, string level) = Neighbours.PositionOf(neighbour, sinceJoined);
                friends.Add(new { facebook_id = id, world, level });
            }
            else if (Accounts.IsId(id) && store.Find<Position>(Kind, id) is { } position)
            {
                friends.Add(new { facebook_id = id, world = position.World, level = position.Level });
            }
        }
        return new BackendAnswer(friends);
    }

    private sealed record Position(int World, string Level);
}
