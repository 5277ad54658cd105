/*
 * Turns leaderboards, scores and score queries into delimited text and back. Each class writes its
 * fields in a fixed order through Write, and its Deserialize cuts the text with Pieces and takes
 * the fields by position, so both orders must change together. A view carries a whole list of
 * scores as its last field; that list has a delimiter of its own, so it stays in one piece when
 * the view is split.
 */
namespace RAVESDK;

public sealed class RaveLeaderboard : RaveObject
{
    /// <summary>
    /// The least number of pieces that Pieces accepts. Write also puts a delimiter behind the last
    /// field, so a text made by Serialize splits into nine pieces, of which the ninth is empty and
    /// never read.
    /// </summary>
    private const int Fields = 8;

    public new static string delimiter => "<RaveLeaderboard>";

    public string? name { get; set; }
    public string? key { get; set; }
    public string? desc { get; set; }
    public float sorter { get; set; }
    public bool isAscending { get; set; }
    public float highScore { get; set; }
    public float friendsPosition { get; set; }
    public float globalPosition { get; set; }

    public override string Serialize() => Write(
        delimiter, name, key, desc, ToText(sorter), BoolToString(isAscending), ToText(highScore), ToText(friendsPosition),
        ToText(globalPosition));

    public override void Deserialize(string? item)
    {
        // Throws on null and on fewer than eight pieces. The four numbers go through
        // SafeConvertFloat: an absent one becomes 0, an empty one ERROR_FLOAT.
        string?[] pieces = Pieces(item, delimiter, Fields);
        (name, key, desc) = (pieces[0], pieces[1], pieces[2]);
        (sorter, isAscending) = (SafeConvertFloat(pieces[3]), StringToBool(pieces[4]));
        (highScore, friendsPosition) = (SafeConvertFloat(pieces[5]), SafeConvertFloat(pieces[6]));
        globalPosition = SafeConvertFloat(pieces[7]);
    }
}

public sealed class RaveScore : RaveObject
{
    public new static string delimiter => "<RaveScore>";

    public float score { get; set; }
    public float position { get; set; }
    public string? userDisplayName { get; set; }
    public string? userPictureUrl { get; set; }
    public string? userRaveId { get; set; }

    public override string Serialize() => Write(delimiter, ToText(score), ToText(position), userDisplayName, userPictureUrl, userRaveId);

    public override void Deserialize(string? item)
    {
        // Both numbers go through ToNumber here, so an absent one gives 0, but an empty one throws
        // a FormatException.
        string?[] pieces = Pieces(item, delimiter, 5);
        (score, position) = (ToNumber(pieces[0]), ToNumber(pieces[1]));
        (userDisplayName, userPictureUrl, userRaveId) = (pieces[2], pieces[3], pieces[4]);
    }
}

/// <summary>A question to a leaderboard, with the scores that answer it.</summary>
public sealed class RaveLeaderboardView : RaveObject
{
    private const int Fields = 7;

    public new static string delimiter => "<RaveLeaderboardView>";

    public string? leaderboardKey { get; set; }
    public string? qUsername { get; set; }
    public float qAdjacent { get; set; }
    public float qLimit { get; set; }
    public float qOffset { get; set; }
    public float qIsFriends { get; set; }
    public List<RaveScore>? scores { get; set; }

    public override string Serialize() => Write(
        delimiter, leaderboardKey, qUsername, ToText(qAdjacent), ToText(qLimit), ToText(qOffset), ToText(qIsFriends), SerializeList(scores));

    public override void Deserialize(string? item)
    {
        string?[] pieces = Pieces(item, delimiter, Fields);
        (leaderboardKey, qUsername) = (pieces[0], pieces[1]);
        (qAdjacent, qLimit) = (ToNumber(pieces[2]), ToNumber(pieces[3]));
        (qOffset, qIsFriends) = (ToNumber(pieces[4]), ToNumber(pieces[5]));
        // Scores that were null when written come back as an empty list, not as null.
        scores = DeserializeList<RaveScore>(pieces[6]);
    }
}
