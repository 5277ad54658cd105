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

    /// <summary>
    /// The picture at this address, if the game brings it along: "pictures/Share/john.png" is the sprite "Share/john". It need not
    /// travel as a file.
    /// </summary>
    public static Sprite? FindPicture(string address) => address.StartsWith($"{Address}/{Pictures}", StringComparison.Ordinal)
        ? Library.Current.FindSprite(Path.ChangeExtension(address[(Address.Length + 1 + Pictures.Length)..].Split('?')[0], null)) : null;

    /// <summary>From now on it answers everything that is sent to its address.</summary>
    public static void Open()
    {
        GameBackend backend = new(new DataFolderStore(), new GameTime()) { MissingHearts = CountMissingHearts };
        Request.Serve(Address, request => Serve(backend, request));
    }

    private static int CountMissingHearts()
    {
        TavinWendle.LifeController lives = TavinWendle.LifeController.Instance;
        return Math.Max(0, lives.MaxLivesCount - lives.CurrentLivesCount);
    }

    private static Answer Serve(GameBackend backend, Request request)
    {
        string path = request.Address[Address.Length..].Trim('/');
        if (path.StartsWith(Pictures, StringComparison.Ordinal))
        {
            return FindPicture(request.Address) is null ? new Answer(404, [], Headers()) : new Answer(200, [], Headers());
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
