using System.Globalization;
using TavinWendle;

namespace Backend;

/// <summary>
/// The backend inside the program, so that the game is complete on one machine. It has no updates and no repairs to
/// give, welcomes every version and tells the time.
/// </summary>
public static class LocalBackend
{
    public const string Address = "game://backend";

    private const string Pictures = "pictures/";

    /// <summary>From now on it answers everything that is sent to its address.</summary>
    public static void Open() => Request.Serve(Address, Serve);

    private static Answer Serve(Request request)
    {
        string path = request.Address[Address.Length..].Trim('/');
        if (path.StartsWith(Pictures, StringComparison.Ordinal))
        {
            return Picture(path[Pictures.Length..].Split('?')[0]);
        }
        if (path.Length == 0)
        {
            return Answer.Ok($"OK v: {Versions.GAME}", Headers());
        }
        object? message = path[(path.IndexOf('/') + 1)..] switch
        {
            "tools/time" => Clock.UtcNow.ToString("u", CultureInfo.InvariantCulture),
            "client-update/get-updates-list" => new { updates = Array.Empty<object>() },
            "client-support/get" => "ok empty",
            "forced-update/get" => new { min_version = "0", last_version = "0", soft_message = "", forced_message = "" },
            _ => null,
        };
        return Answer.Ok(message is null
            ? Json.Write(new { error = new { message = $"nobody answers \"{path}\"", code = 404 } })
            : Json.Write(new { result = new { message } }), Headers());
    }

    /// <summary>The game brings its pictures along: "Share/john.png" is the sprite "Share/john".</summary>
    private static Answer Picture(string path) =>
        Library.Current.FindSprite(Path.ChangeExtension(path, null)) is { } sprite && SpriteFile.ToPng(sprite) is { Length: > 0 } png
            ? new Answer(200, png, Headers()) : new Answer(404, [], Headers());

    private static Dictionary<string, string> Headers() =>
        new() { ["date"] = Clock.UtcNow.ToString("R", CultureInfo.InvariantCulture) };
}
