/*
 * Turns achievements and user keys into delimited text and back, on the helpers of RaveObject. In
 * each class Serialize and Deserialize must agree on the delimiter, the order and the number of
 * pieces.
 */
namespace RAVESDK;

public sealed class RaveAchievement : RaveObject
{
    /// <summary>
    /// Hides the base's delimiter and doesn't override it, since the member is static; code that
    /// names RaveObject.delimiter gets the base's.
    /// </summary>
    public new static string delimiter => "<RaveAchievement>";

    public bool isUnlocked { get; set; }
    public string? achievementDescription { get; set; }
    public string? name { get; set; }
    public string? key { get; set; }
    public string? imageURL { get; set; }

    public override string Serialize() => Write(delimiter, BoolToString(isUnlocked), achievementDescription, name, key, imageURL);

    public override void Deserialize(string? item)
    {
        // Five is the number of values Serialize writes. A new property needs a place in both
        // methods and a higher count.
        string?[] pieces = Pieces(item, delimiter, 5);
        (isUnlocked, achievementDescription) = (StringToBool(pieces[0]), pieces[1]);
        (name, key, imageURL) = (pieces[2], pieces[3], pieces[4]);
    }
}

/// <summary>A user, and the key under which his progress is kept.</summary>
public sealed class RaveAppDataKeyUserPair : RaveObject
{
    public new static string delimiter => "<RaveAppDataKeyUserPair>";

    public string? raveId { get; set; }
    public string? appDataKey { get; set; }

    public override string Serialize() => Write(delimiter, raveId, appDataKey);

    public override void Deserialize(string? item)
    {
        // Two pieces in the order of Serialize: first raveId, then appDataKey.
        string?[] pieces = Pieces(item, delimiter, 2);
        (raveId, appDataKey) = (pieces[0], pieces[1]);
    }
}
