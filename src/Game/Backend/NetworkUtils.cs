namespace TavinWendle;

public delegate void PostToBackendCallback(BackendResponse response);

/// <summary>The way to the game's backend.</summary>
public class NetworkUtils
{
    public static NetworkUtils Instance => RunningGame.Single<NetworkUtils>();

    public BackendSettings Settings { get; private set; } = new();

    public void Init(BackendSettings settings) => Settings = settings;

    public virtual bool CheckInternetConnection(bool showErrorDialogAutomatically = false) => Device.HasNetwork;

    /// <summary>Sends a request and calls back once, in a later frame.</summary>
    public virtual void RequestToBackend(
        string endpoint, string? body, IReadOnlyDictionary<string, string>? queryParams, PostToBackendCallback callback,
        int timeOut = 30, RequestMethod method = RequestMethod.Post) =>
        RunningGame.Current.Answer(() => callback(new BackendResponse()));
}

/// <summary>What the backend answered.</summary>
public sealed class BackendResponse
{
    public bool IsOk { get; init; }
}

/// <summary>Where the backend is and what speaks to it.</summary>
public sealed class BackendSettings
{
    public string Host = "";
    public string Protocol = "";
    public string ClientPlatform = "";
    public string GameVersion = "";
}
