namespace TavinWendle.Exploration;

/// <summary>How backend and store answer.</summary>
internal enum Weather
{
    Fine,
    Late,

    /// <summary>All is done, and the answer is lost.</summary>
    Deaf,
    Silent,
}

/// <summary>The way to the backend, in all weathers.</summary>
internal sealed class FickleNetwork(Random chance) : NetworkUtils
{
    private const double LongestDelay = 12;

    public Weather Weather { get; private set; }

    public void Change(Weather weather)
    {
        Weather = weather;
        VillageStoreMood store = RunningGame.Single<VillageStoreMood>();
        (store.AnswersTwice, store.Refuses, store.IsSilent) = (weather == Weather.Late, weather == Weather.Deaf, weather == Weather.Silent);
    }

    public override bool CheckInternetConnection() => Weather != Weather.Silent;

    public override void RequestToBackend(
        string endpoint, string? body, IReadOnlyDictionary<string, string?>? queryParams, PostToBackendCallback callback,
        int timeOut = 30, RequestMethod method = RequestMethod.Post)
    {
        BackendResponse silence = new() { IsConnectionError = true };
        Weather weather = Weather;
        if (weather == Weather.Silent)
        {
            Answer(silence, timeOut);
            return;
        }
        base.RequestToBackend(endpoint, body, queryParams,
            answer => Answer(weather == Weather.Deaf ? silence : answer, weather == Weather.Fine ? 0 : chance.NextDouble() * LongestDelay), timeOut, method);

        void Answer(BackendResponse answer, double seconds) => Tweens.After((float)seconds, () => callback(answer)).RealTime();
    }
}
