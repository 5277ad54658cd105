/*
 * Holds the records for kinds of gift, gifts received and requests for gifts, and turns them into
 * text for the device and back. Serialize and Deserialize of a class use the same pieces in the
 * same order, so they have to be changed together. A gift and a request carry whole objects inside
 * them, a RaveGiftType and a RaveUser, each written by its own Serialize into a single piece.
 */
namespace RAVESDK;

public sealed class RaveGiftType : RaveObject
{
    /// <summary>
    /// Differs from the delimiters of RaveGift and RaveGiftRequest, which keeps a type nested in
    /// their text apart from their own pieces.
    /// </summary>
    public new static string delimiter => "<RaveGiftType>";

    public string? typeId { get; set; }
    public string? typeKey { get; set; }
    public string? name { get; set; }
    public bool canRequest { get; set; }
    public bool canGift { get; set; }

    public override string Serialize() => Write(delimiter, typeId, typeKey, name, BoolToString(canRequest), BoolToString(canGift));

    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, 5);
        (typeId, typeKey, name) = (pieces[0], pieces[1], pieces[2]);
        (canRequest, canGift) = (StringToBool(pieces[3]), StringToBool(pieces[4]));
    }
}

/// <summary>A gift that the player has received. It can be written only with its type and its sender.</summary>
public sealed class RaveGift : RaveObject
{
    /// <summary>
    /// One for each piece from 0 to 8; the nested type and sender count as one piece each.
    /// </summary>
    private const int Fields = 9;

    public new static string delimiter => "<RaveGift>";

    public string? giftId { get; set; }
    public string? giftTypeKey { get; set; }
    public string? source { get; set; }
    public bool isFromGift { get; set; }
    public bool isFromRequest { get; set; }
    public string? timeSent { get; set; }
    public RaveGiftType? giftType { get; set; }
    public RaveUser? sender { get; set; }
    public string? senderRaveId { get; set; }

    public override string Serialize() => Write(
        delimiter, giftId, giftTypeKey, source, BoolToString(isFromGift), BoolToString(isFromRequest), timeSent,
        giftType!.Serialize(), sender!.Serialize(), senderRaveId);

    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, Fields);
        (giftId, giftTypeKey, source) = (pieces[0], pieces[1], pieces[2]);
        (isFromGift, isFromRequest, timeSent) = (StringToBool(pieces[3]), StringToBool(pieces[4]), pieces[5]);
        giftType = Read<RaveGiftType>(pieces[6]);
        // May leave sender null, so check it before a gift that was read is written again.
        sender = ReadOrNothing<RaveUser>(pieces[7]);
        senderRaveId = pieces[8];
    }
}

/// <summary>Somebody asks the player for a gift. It can be written only with its type and who asks.</summary>
public sealed class RaveGiftRequest : RaveObject
{
    /// <summary>
    /// Must match the six values that Serialize writes and the indexes 0 to 5 below.
    /// </summary>
    private const int Fields = 6;

    public new static string delimiter => "<RaveGiftRequest>";

    public string? requestId { get; set; }
    public RaveGiftType? giftType { get; set; }
    public string? giftTypeKey { get; set; }
    public RaveUser? requester { get; set; }
    public string? timeSent { get; set; }
    public string? requesterRaveId { get; set; }

    public override string Serialize() =>
        Write(delimiter, requestId, giftType!.Serialize(), giftTypeKey, requester!.Serialize(), timeSent, requesterRaveId);

    /// <summary>
    /// Here the type as well as the requester can come out null, whereas RaveGift reads its type
    /// with Read. The type is piece 1 and its key piece 2, the reverse of the order in RaveGift.
    /// </summary>
    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, Fields);
        (requestId, giftType, giftTypeKey) = (pieces[0], ReadOrNothing<RaveGiftType>(pieces[1]), pieces[2]);
        (requester, timeSent, requesterRaveId) = (ReadOrNothing<RaveUser>(pieces[3]), pieces[4], pieces[5]);
    }
}
