using System.Text.Json.Nodes;

namespace SocialModule;

/// <summary>A friend of the player.</summary>
public sealed class SocialFriend : TavinWendle.SocialUser;

/// <summary>A gift that waits for the player.</summary>
public sealed class GiftItem
{
    public string Id { get; set; } = "";
    public string SocialIdFrom { get; set; } = "";

    /// <summary>The name of a currency.</summary>
    public string ItemType { get; set; } = "";

    public int Amount { get; set; }

    /// <summary>The sender would like to have it.</summary>
    public bool IsRequest { get; set; }

    /// <summary>The player may send one back.</summary>
    public bool IsCanBack { get; set; }

    public bool IsUsed { get; set; }
}

/// <summary>A gift that the player sends.</summary>
public readonly record struct GiftSendRequestItem(string SocialIdTo, string ItemType, int Amount, bool IsRequest, int RequestId, bool IsCanBack)
{
    public JsonObject ToJsonNode()
    {
        if (IsRequest && RequestId > 0)
        {
            throw new InvalidOperationException("'RequestId' field is not allowed if 'IsRequest' = true.");
        }
        JsonObject node = new()
        {
            ["social_id_to"] = SocialIdTo, ["item_type"] = ItemType, ["amount"] = Amount, ["is_request"] = IsRequest, ["is_can_back"] = IsCanBack,
        };
        if (RequestId > 0)
        {
            node["request_id"] = RequestId;
        }
        return node;
    }
}

public enum GiftSendStatus
{
    Error = 0,

    /// <summary>This friend had one a short time ago.</summary>
    Cooldown = 1,

    Created = 2,
    Updated = 3,
}

/// <summary>What became of one gift that was sent.</summary>
public readonly record struct GiftSendResponseItem(string SocialIdTo, string ItemType, bool IsRequest, bool IsCanBack, GiftSendStatus Status)
{
    public GiftSendResponseItem(JsonNode node)
        : this($"{node["social_id_to"]}", $"{node["item_type"]}", IsTrue(node["is_request"]), IsTrue(node["is_can_back"]), StatusOf($"{node["result"]}"))
    {
    }

    private static bool IsTrue(JsonNode? number) => number!.GetValue<int>() != 0;

    private static GiftSendStatus StatusOf(string result) => result switch
    {
        "ok created" => GiftSendStatus.Created,
        "ok updated" => GiftSendStatus.Updated,
        "ok cooldown" => GiftSendStatus.Cooldown,
        _ => GiftSendStatus.Error,
    };
}

/// <summary>Where a friend stands.</summary>
public readonly record struct UserPositionItem(string SocialId, int World, string Level);
