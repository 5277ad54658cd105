using System.Text.Json;

namespace TavinWendle.BackendService;

/// <summary>What friends send each other: a life, or a few notes for the band. One of a kind a day from one to another.</summary>
internal sealed class Mailboxes(IBackendStore store, TimeProvider time, Accounts accounts)
{
    private const string Kind = "mailboxes";
    private const string Life = "Life";
    private const string Notes = "MerryPoint";
    private const int MostNotes = 10;
    private const int MostGifts = 100;
    private const int MostReceivers = 100;
    private static readonly TimeSpan s_cooldown = TimeSpan.FromHours(24);
    private static readonly JsonSerializerOptions s_asGamesWrite = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };

    /// <summary>Since when he has neighbours. If the clock was far ahead then, they begin when that was found out.</summary>
    public DateTimeOffset JoinedAt(string userId)
    {
        Mailbox mailbox = Open(userId);
        return mailbox.Joined > time.GetUtcNow() && mailbox.WasSetRight != default ? mailbox.WasSetRight : mailbox.Joined;
    }

    /// <param name="room">The neighbours keep their other hearts until he has lost one.</param>
    public BackendAnswer Get(BackendCall call, int room)
    {
        Gift[] gifts = [.. Open(call.UserId).Gifts.Where(HasArrived)];
        IEnumerable<Gift> kept = gifts.Where(static gift => gift.Item == Life && Neighbours.Find(gift.From) is not null).Skip(room);
        return new BackendAnswer(gifts.Except(kept).Select(Show).ToArray());
    }

    /// <summary>Takes gifts out. One that has been taken already is no fault: the answer may have been lost.</summary>
    public BackendAnswer Consume(BackendCall call)
    {
        HashSet<string> ids = [.. call["ids"].Split(',')];
        Mailbox mailbox = Open(call.UserId);
        Gift[] taken = [.. mailbox.Gifts.Where(gift => ids.Contains(gift.Id) && HasArrived(gift))];
        if (taken.Length > 0)
        {
            Keep(call.UserId, mailbox with { Gifts = [.. mailbox.Gifts.Except(taken)] });
        }
        return new BackendAnswer(new { status = "ok", message = new { consumed = taken.Length, items = taken.Select(Show) } });
    }

    public BackendAnswer Send(BackendCall call)
    {
        Parcel[]? parcels = Read(call["payload"] is { Length: > 0 } payload ? payload : call["body"]);
        if (parcels is null || parcels.Length > MostReceivers)
        {
            return new BackendAnswer("these are no gifts", BackendAnswer.BadRequest);
        }
        DateTimeOffset now = time.GetUtcNow();
        Mailbox mailbox = Open(call.UserId);
        mailbox = mailbox with { Sent = mailbox.Sent.Where(pair => now - pair.Value < s_cooldown).ToDictionary() };
        List<object> results = [];
        foreach (Parcel parcel in parcels)
        {
            string result = Deliver(call.UserId, parcel, ref mailbox);
            results.Add(new { value = new { social_id_to = parcel.SocialIdTo, item_type = parcel.ItemType, is_request = 0, is_can_back = Number(parcel.IsCanBack), result } });
        }
        Keep(call.UserId, mailbox);
        return new BackendAnswer(results);
    }

    private static Parcel[]? Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Parcel[]>(text, s_asGamesWrite) is { } parcels && Array.TrueForAll(parcels, static one => one is not null) ? parcels : null;
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            // The second one is a text that is none, with half a sign in it.
            return null;
        }
    }

    private static bool IsFair(Parcel parcel) => !parcel.IsRequest && parcel switch
    {
        { ItemType: Life, Amount: 1 } => true,
        { ItemType: Notes, Amount: > 0 and <= MostNotes } => true,
        _ => false,
    };

    private static int Number(bool value) => value ? 1 : 0;

    private static object Show(Gift gift) => new
    {
        id = gift.Id, facebook_id_from = gift.From, item_type = gift.Item, amount = gift.Amount, is_request = 0, is_can_back = Number(gift.CanBack), is_used = 0,
    };

    private string Deliver(string from, Parcel parcel, ref Mailbox sender)
    {
        string to = parcel.SocialIdTo ?? "";
        string mark = $"{parcel.ItemType}/{to}";
        if (!IsFair(parcel) || to == from || (Neighbours.Find(to) is null && !accounts.Exists(to)))
        {
            return "error";
        }
        DateTimeOffset now = time.GetUtcNow();
        if (sender.Sent.ContainsKey(mark))
        {
            return "ok cooldown";
        }
        if (Neighbours.Find(to) is { } neighbour)
        {
            if (parcel.IsCanBack && NeighboursPost.Answer(neighbour, parcel.ItemType!, now) is { } answer)
            {
                sender = sender with { Gifts = [.. sender.Gifts, answer] };
            }
        }
        else
        {
            Mailbox receiver = Open(to);
            if (receiver.Gifts.Length >= MostGifts)
            {
                // Nobody's gift is pushed out by another one.
                return "error";
            }
            Keep(to, receiver with { Gifts = [.. receiver.Gifts, new Gift(NeighboursPost.NewId(), from, parcel.ItemType!, parcel.Amount, parcel.IsCanBack, now)] });
        }
        sender.Sent[mark] = now;
        return "ok created";
    }

    private bool HasArrived(Gift gift) => gift.Arrives <= time.GetUtcNow();

    /// <summary>With everything that the neighbours have thought of since the last time.</summary>
    private Mailbox Open(string userId)
    {
        DateTimeOffset now = time.GetUtcNow();
        Mailbox? known = store.Find<Mailbox>(Kind, userId);
        Mailbox mailbox = known is null ? new Mailbox(now, now, [.. NeighboursPost.Welcome(now)], []) : SetRight(known, now);
        Gift[] news = [.. NeighboursPost.Between(userId, mailbox.Seen, now, mailbox.Gifts)];
        if (mailbox != known || news.Length > 0)
        {
            mailbox = mailbox with { Seen = now, Gifts = [.. mailbox.Gifts, .. news] };
            Keep(userId, mailbox);
        }
        return mailbox;
    }

    /// <summary>
    /// What happened while the clock was far ahead counts as of now, or he would hear of nobody until that date. Once a day is enough for that: who
    /// turns his clock to and fro gets no more than the days bring.
    /// </summary>
    private static Mailbox SetRight(Mailbox mailbox, DateTimeOffset now)
    {
        bool wasAhead = mailbox.Sent.Values.Append(mailbox.Seen).Any(IsFar);
        return !wasAhead || (now - mailbox.WasSetRight).Duration() < s_cooldown ? mailbox : mailbox with
        {
            Seen = mailbox.Seen < now ? mailbox.Seen : now,
            Gifts = [.. mailbox.Gifts.Select(gift => IsFar(gift.Arrives) ? gift with { Arrives = now } : gift)],
            Sent = mailbox.Sent.Where(pair => pair.Value <= now).ToDictionary(),
            WasSetRight = now,
        };

        bool IsFar(DateTimeOffset date) => date - now > s_cooldown;
    }

    private void Keep(string userId, Mailbox mailbox) => store.Keep(Kind, userId, mailbox with { Gifts = [.. mailbox.Gifts.TakeLast(MostGifts)] });

    private sealed record Parcel(string? SocialIdTo, string? ItemType, int Amount, bool IsRequest, bool IsCanBack);

    /// <param name="WasSetRight">When his clock was found to have been ahead. Older mailboxes don't know.</param>
    private sealed record Mailbox(
        DateTimeOffset Joined, DateTimeOffset Seen, Gift[] Gifts, Dictionary<string, DateTimeOffset> Sent, DateTimeOffset WasSetRight = default);
}

/// <summary>A gift on its way or in a mailbox.</summary>
internal sealed record Gift(string Id, string From, string Item, int Amount, bool CanBack, DateTimeOffset Arrives);
