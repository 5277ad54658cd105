using Backend;

namespace TavinWendle;

public delegate void PostToBackendCallback(BackendResponse response);

public delegate void UrlToFileCallback(bool isOk);

/// <summary>The way to the game's backend. One call is one request; whoever wants to try again calls again.</summary>
public class NetworkUtils
{
    private const int DownloadTimeout = 30;
    private const int LargestAnswer = 8 << 20;
    private const int LargestDownload = 64 << 20;

    public static NetworkUtils Instance => RunningGame.Single<NetworkUtils>();

    private bool m_isBackendSilent;

    public BackendSettings Settings { get; private set; } = new();

    public void Init(BackendSettings settings) => Settings = settings;

    /// <summary>This machine, or a server that proves its name. No other one may change the game's files or learn who plays.</summary>
    public static bool IsProven(string url) => Request.IsServed(url)
        || (Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && (address.IsLoopback || address.Scheme == Uri.UriSchemeHttps));

    /// <summary>No server was named, so the backend is the one inside the program.</summary>
    public bool IsAtHome => Settings.Host == LocalBackend.Address;

    /// <summary>Whether the backend can be asked: one inside the program always can.</summary>
    public virtual bool CheckInternetConnection() => Request.IsServed(Settings.Host) || Device.HasNetwork;

    /// <summary>Notes in the log when the backend falls silent, and only then.</summary>
    public void NoteAnswer(Request answered)
    {
        bool isSilent = answered.Status == 0;
        if (isSilent && !m_isBackendSilent)
        {
            Log.Info($"the backend is not there, so the game goes on without it: {answered.Error}");
        }
        m_isBackendSilent = isSilent;
    }

    public void PostToBackend(string endpoint, IReadOnlyDictionary<string, string?>? queryParams, PostToBackendCallback callback, int timeOut) =>
        RequestToBackend(endpoint, null, queryParams, callback, timeOut);

    /// <summary>Sends a request and calls back once, in a later frame.</summary>
    public virtual void RequestToBackend(
        string endpoint, string? body, IReadOnlyDictionary<string, string?>? queryParams, PostToBackendCallback callback,
        int timeOut = 30, RequestMethod method = RequestMethod.Post)
    {
        if (!IsProven(Settings.Host))
        {
            // A part of the game that is looked at alone has no backend.
            if (Settings.Host.Length > 0)
            {
                Log.Warning("the backend's address must begin with https", Settings.Host);
            }
            callback(new BackendResponse { IsConnectionError = true });
            return;
        }
        string url = $"{Settings.Host}/{Settings.Protocol}/{(endpoint.StartsWith('/') ? endpoint[1..] : endpoint)}";
        Request request = method switch
        {
            RequestMethod.Post => Request.Post(url, FieldsOf(queryParams, body), body is null ? null : []),
            RequestMethod.Head => Request.Head(url),
            _ => Request.Get(url),
        };
        request.Header("X-Client-Version", Settings.GameVersion)
            .Header("X-Client-Protocol", Settings.Protocol)
            .Header("X-Client-Platform", Settings.ClientPlatform);
        if (Settings.Player() is var (id, token))
        {
            request.Header("X-User-Id", id).Header("X-User-Token", token);
        }
        request.Timeout(timeOut).AtMost(LargestAnswer).Send(answered => callback(ResponseParser.Parse(answered)));
    }

    /// <summary>Downloads into a file of the data folder. A download that fails leaves no file.</summary>
    public virtual void UrlToFile(string url, string filePath, UrlToFileCallback callback)
    {
        Log.Info($"UrlToFile request started: {url}");
        Request.Get(url).NoCache().Timeout(DownloadTimeout).AtMost(LargestDownload).Send(answered =>
        {
            bool isOk = Save(answered, filePath);
            Log.Info($"UrlToFile request completed: {url} - {(isOk ? "OK" : "FAIL")}");
            callback(isOk);
        });
    }

    private static bool Save(Request answered, string filePath)
    {
        if (answered.Status != 200 || !answered.IsOk)
        {
            Log.Warning(answered.Status == 0 ? "Response is null" : $"Response code = {answered.Status} {answered.Error}", answered.Address);
            return false;
        }
        try
        {
            return Files.WriteBytes(filePath, answered.Body);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"the download can't be kept: {error.Message}", answered.Address);
            return false;
        }
    }

    private static IEnumerable<KeyValuePair<string, string>> FieldsOf(IReadOnlyDictionary<string, string?>? queryParams, string? body)
    {
        foreach ((string name, string? value) in queryParams ?? new Dictionary<string, string?>())
        {
            if (value is null)
            {
                Log.Warning($"RequestToBackend field {name} == null");
                continue;
            }
            yield return new(name, value);
        }
        if (body is not null)
        {
            yield return new("body", body);
        }
    }
}

/// <summary>Where the backend is and what speaks to it.</summary>
public sealed class BackendSettings
{
    public string Host = "";
    public string Protocol = "";
    public string ClientPlatform = "";
    public string GameVersion = "";

    /// <summary>Who asks, with the token that proves it. Nobody before he has logged in.</summary>
    public Func<(string Id, string Token)?> Player = static () => null;
}

/// <summary>Another backend than the one in the settings, for this run.</summary>
public sealed class BackendChoice
{
    public string? Address { get; set; }
}
