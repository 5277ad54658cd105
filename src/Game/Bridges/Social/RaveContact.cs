/*
 * Holds three kinds of record that cross to and from the device as text. Serialize joins the
 * fields with the delimiter of the class, and Deserialize cuts such a text into pieces and fills
 * the properties by position. The order of the pieces is therefore the format, and a change to it
 * has to match what the device sends and expects.
 */
namespace RAVESDK;

/// <summary>Somebody whom the player knows. To the device goes a short form only: key, name and picture.</summary>
public sealed class RaveContact : RaveObject
{
    /// <summary>
    /// Deserialize uses pieces 0 to 9, so a further field needs a higher count as well as its own
    /// index.
    /// </summary>
    private const int Fields = 10;

    public new static string delimiter => "<RaveContact>";

    public RaveUser? user { get; set; }
    public bool isEmail { get; set; }
    public bool isRaveSocial { get; set; }
    public bool isFacebook { get; set; }
    public bool isGooglePlus { get; set; }
    public Dictionary<string, string?> externalIds { get; set; } = [];
    public string? displayName { get; set; }
    public string? pictureURL { get; set; }
    public string? thirdPartySource { get; set; }
    public string? key { get; set; }

    /// <summary>
    /// Writes three pieces where Deserialize asks for ten, so this text can't serve to read a
    /// RaveContact back.
    /// </summary>
    public override string Serialize() => Write(delimiter, key, displayName, pictureURL);

    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, Fields);
        // Piece 0 is a whole user in its own text form, and user becomes null if there is none.
        user = ReadOrNothing<RaveUser>(pieces[0]);
        (isEmail, isRaveSocial) = (StringToBool(pieces[1]), StringToBool(pieces[2]));
        (isFacebook, isGooglePlus) = (StringToBool(pieces[3]), StringToBool(pieces[4]));
        externalIds = DeserializeDict(pieces[5]);
        (displayName, pictureURL, thirdPartySource, key) = (pieces[6], pieces[7], pieces[8], pieces[9]);
    }
}

/// <summary>Whom a gift reached through one network.</summary>
public sealed class RaveContactGiftResult : RaveObject
{
    public new static string delimiter => "<RaveContactGiftResult>";

    public string? pluginKeyName { get; set; }
    public List<string?>? externalIds { get; set; }

    public override string Serialize() => Write(delimiter, pluginKeyName, SerializeList(externalIds));

    public override void Deserialize(string? item)
    {
        // The second piece is itself a list in text form. The spread builds a new list from it, so
        // externalIds is not null after reading.
        string?[] pieces = Pieces(item, delimiter, 2);
        (pluginKeyName, externalIds) = (pieces[0], [.. DeserializeList(pieces[1])]);
    }
}

/// <summary>A share that went out through one network.</summary>
public sealed class RaveShareRequest : RaveObject
{
    public new static string delimiter => "<RaveShareRequest>";

    public string? pluginKeyName { get; set; }
    public List<string?>? requestIds { get; set; }
    public List<string?>? userIds { get; set; }

    public override string Serialize() => Write(delimiter, pluginKeyName, SerializeList(requestIds), SerializeList(userIds));

    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, 3);
        (pluginKeyName, requestIds, userIds) = (pieces[0], [.. DeserializeList(pieces[1])], [.. DeserializeList(pieces[2])]);
    }
}
