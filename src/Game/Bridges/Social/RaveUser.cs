/*
 * Describes the player's profile in the forms in which it crosses the bridge: the full user, the
 * user offered for a merge, the changes to send and the result of signing up. The fields have no
 * names in the text, so the order in Write and the indexes in Deserialize have to match.
 */
namespace RAVESDK;

public class RaveUser : RaveObject
{
    private const int Fields = 12;

    /// <summary>
    /// RaveMergeUser inherits this delimiter, so a user to be merged is split at "&lt;RaveUser&gt;"
    /// too.
    /// </summary>
    public new static string delimiter => "<RaveUser>";

    public bool isGuest { get; set; }
    public string? displayName { get; set; }
    public string? realName { get; set; }
    public string? username { get; set; }
    public string? email { get; set; }
    /// <summary>
    /// Kept as the text received; no date is parsed or checked here.
    /// </summary>
    public string? birthdate { get; set; }
    public string? raveId { get; set; }
    public string? facebookId { get; set; }
    public string? googlePlusId { get; set; }
    public string? thirdPartyId { get; set; }
    public string? gender { get; set; }
    public string? pictureURL { get; set; }

    public override string Serialize() => Write(
        delimiter, BoolToString(isGuest), displayName, realName, username, email, birthdate, raveId, facebookId, googlePlusId,
        thirdPartyId, gender, pictureURL);

    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, Fields);
        // Anything but "True" or "true" reads as false, an absent field included.
        isGuest = StringToBool(pieces[0]);
        (displayName, realName, username, email, birthdate) = (pieces[1], pieces[2], pieces[3], pieces[4], pieces[5]);
        (raveId, facebookId, googlePlusId, thirdPartyId) = (pieces[6], pieces[7], pieces[8], pieces[9]);
        (gender, pictureURL) = (pieces[10], pieces[11]);
    }
}

/// <summary>The user with whom another account is to be merged. The key follows the fields of the user, with nothing behind it.</summary>
public sealed class RaveMergeUser : RaveUser
{
    public string? selectedAppDataKey { get; set; }

    public override void Deserialize(string? item)
    {
        // Fills the twelve user fields first; Pieces tolerates the additional piece with the key.
        base.Deserialize(item);
        // With twelve fields, each closed by a delimiter, the key is the thirteenth piece. It is
        // an empty string if nothing follows the last delimiter, and null if "NULL" does.
        selectedAppDataKey = SafeSplit(item, delimiter)[^1];
    }
}

/// <summary>Changes of a profile. They are only sent, never read.</summary>
public sealed class RaveUserChanges : RaveObject
{
    public new static string delimiter => "<RaveUserChanges>";

    public string? displayName { get; set; }
    public string? realName { get; set; }
    public string? email { get; set; }
    public string? birthdate { get; set; }
    public string? gender { get; set; }

    /// <summary>
    /// All five fields are sent each time, and one left unset goes out as "NULL". With only the
    /// display name set to Ann, the text starts with
    /// "Ann&lt;RaveUserChanges&gt;NULL&lt;RaveUserChanges&gt;".
    /// </summary>
    public override string Serialize() => Write(delimiter, displayName, realName, email, birthdate, gender);
}

/// <summary>What came of the sign-up screen. It is only read.</summary>
public sealed class QuorvaneSignUpData : RaveObject
{
    public new static string delimiter => "<QuorvaneSignUpData>";

    public bool acceptedNewsletter { get; set; }
    public bool passedCoppaCheck { get; set; }
    public string? birthYear { get; set; }

    public override void Deserialize(string? item)
    {
        // Fewer than three pieces throw a FormatException, so a cut-off answer is not taken for
        // two refusals.
        string?[] pieces = Pieces(item, delimiter, 3);
        (acceptedNewsletter, passedCoppaCheck, birthYear) = (StringToBool(pieces[0]), StringToBool(pieces[1]), pieces[2]);
    }
}
