using System.Globalization;
using System.Text;
using TavinWendle.BackendService;

namespace Backend;

/// <summary>The backend inside the program, so that the game is complete on one machine. What it keeps lies in the data folder.</summary>
public static class LocalBackend
{
    public const string Address = "game://backend";

    private const string Pictures = "pictures/";

    /// <summary>Where a picture of the game can be had, so that those of friends come like any other's.</summary>
    public static string PictureOf(string sprite) => $"{Address}/{Pictures}{sprite}.png";

    /// <summary>From now on it answers everything that is sent to its address.</summary>
    public static void Open()
    {
        GameBackend backend = new(new DataFolderStore(), new GameTime());
        Request.Serve(Address, request => Serve(backend, request));
    }

    private static Answer Serve(GameBackend backend, Request request)
    {
        string path = request.Address[Address.Length..].Trim('/');
        if (path.StartsWith(Pictures, StringComparison.Ordinal))
        {
            return Picture(path[Pictures.Length..].Split('?')[0]);
        }
        if (path.Length == 0)
        {
            return Answer.Ok($"OK v: {TavinWendle.Versions.GAME}", Headers());
        }
        Dictionary<string, string> fields = [];
        foreach ((string name, string value) in request.Fields)
        {
            fields[name] = value;
        }
        BackendAnswer answer = backend.Answer(new BackendCall(path[(path.IndexOf('/') + 1)..], fields)
        {
            UserId = request.Headers.GetValueOrDefault("X-User-Id", ""),
            Token = request.Headers.GetValueOrDefault("X-User-Token", ""),
        });
        return Answer.Ok($"{answer}", Headers());
    }

    /// <summary>The game brings its pictures along: "Share/john.png" is the sprite "Share/john".</summary>
    private static Answer Picture(string path) =>
        Library.Current.FindSprite(Path.ChangeExtension(path, null)) is { } sprite && SpriteFile.ToPng(sprite) is { Length: > 0 } png
            ? new Answer(200, png, Headers()) : new Answer(404, [], Headers());

    private static Dictionary<string, string> Headers() =>
        new() { ["date"] = Clock.UtcNow.ToString("R", CultureInfo.InvariantCulture) };

    private sealed class GameTime : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(DateTime.SpecifyKind(Clock.UtcNow, DateTimeKind.Utc));
    }

    /// <summary>One file a text. Without a data folder they live as long as the program.</summary>
    private sealed class DataFolderStore : IBackendStore
    {
        private readonly Dictionary<string, string> m_texts = [];

        public string? Read(string kind, string id) => Files.ReadText(FileOf(kind, id)) ?? m_texts.GetValueOrDefault(FileOf(kind, id));

        public void Write(string kind, string id, string text)
        {
            try
            {
                if (!Files.WriteBytes(FileOf(kind, id), Encoding.UTF8.GetBytes(text)))
                {
                    m_texts[FileOf(kind, id)] = text;
                }
            }
            catch (UnauthorizedAccessException error)
            {
                throw new IOException(error.Message, error);
            }
        }

        private static string FileOf(string kind, string id) => $"Backend/{kind}/{id}.json";
    }
}
