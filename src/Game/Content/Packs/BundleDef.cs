namespace TavinWendle;

public enum BundleDefState
{
    Null = 0,
    Missing = 1,
    Progress = 2,
    Completed = 3,
}

/// <summary>One pack of a group.</summary>
public sealed class BundleDef
{
    private const int Megabyte = 1 << 20;

    public BundleDef(string name)
    {
        Name = name;
        EventDispatcher.Instance.AddListener<StartBundleLoadingEvent>(OnStartBundleLoadingEvent);
        EventDispatcher.Instance.AddListener<CompleteBundleLoadingEvent>(OnCompleteBundleLoadingEvent);
    }

    public string Name { get; }

    /// <summary>Bytes to download; -1 while unknown, 0 for a pack beside the program.</summary>
    public long Size { get; set; } = -1;

    /// <summary>The load that is running.</summary>
    public PackLoad? Loader { get; private set; }

    /// <summary>Where nothing loads packs, all of them are there.</summary>
    public BundleDefState State =>
        VariantLoader.Instance is not { } loader || loader.GetBundle(Name) is not null ? BundleDefState.Completed
        : Loader is not null ? BundleDefState.Progress
        : BundleDefState.Missing;

    /// <summary>From 0 to 1.</summary>
    public float Progress => State switch
    {
        BundleDefState.Completed => 1,
        BundleDefState.Progress => Loader!.Progress,
        _ => 0,
    };

    /// <summary>Whether it can be loaded without a download.</summary>
    public bool IsCached
    {
        get
        {
            string version = TKBundlesVersionsSettings.VersionOf(Name);
            string address = BundleName.GetBunldeCachedUrl(Name);

            // An update may have brought it along under an address of its own.
            bool isCached = PackCache.Current.IsKept(address, version) || PackCache.Current.IsKept(BundleName.GetFullPath(Name), version);
            Log.Info($"[IsCached]:{Name} hash:{version} realPath:{address} isCached:{isCached}");
            return isCached;
        }
    }

    public static float ToMegabytes(float bytes) => MathF.Round(bytes / Megabyte * 10) / 10;

    /// <summary>Asks how much there is to download.</summary>
    public IEnumerable<Wait> LoadSizeAsync(Action<BundleLoadResult, long> callback)
    {
        BundleLoadResult result = new();
        if (BundleName.BundleIsLocal(Name))
        {
            Size = 0;
            result.IsOk = true;
            callback(result, Size);
            yield break;
        }
        Size = -1;
        if (!NetworkUtils.Instance.CheckInternetConnection())
        {
            result.ConnectionProblemDetected = true;
            callback(result, Size);
            yield break;
        }
        Request question = Request.Head(BundleName.GetFullPath(Name)).Send();
        float seconds = 0;
        while (!question.IsDone && seconds < BundleLoadResult.LongestQuestion)
        {
            yield return Wait.Frame;
            seconds += Clock.Step;
        }
        if (question.IsDone)
        {
            ReadSize(question, result);
        }
        else
        {
            question.Abort();
            result.ConnectionProblemDetected = true;
            result.Code = BundleLoadResult.TimeOut;
            result.Message = $"Timeout: {BundleLoadResult.LongestQuestion}s";
        }
        callback(result, Size);
    }

    private void ReadSize(Request question, BundleLoadResult result)
    {
        if (question.Error is not null || question.Status != 200)
        {
            result.Message = question.Error;
            result.Code = question.Status;
            return;
        }
        if (!question.AnswerHeaders.TryGetValue("content-length", out string? length))
        {
            result.Code = BundleLoadResult.NoLength;
            result.Message = "'Content-Length' header not found!";
        }
        else if (long.TryParse(length, out long size) && size >= 0)
        {
            Size = size;
            result.IsOk = true;
            return;
        }
        else
        {
            result.Code = BundleLoadResult.WrongLength;
            result.Message = "Can't parse 'Content-Length' header!";
        }
        Log.Warning("BundleDef: LoadSize: Error: " + result.Message, Name);
    }

    private void OnStartBundleLoadingEvent(StartBundleLoadingEvent started)
    {
        if (started.Name == Name)
        {
            Loader = started.Loader;
        }
    }

    private void OnCompleteBundleLoadingEvent(CompleteBundleLoadingEvent completed)
    {
        if (completed.Name == Name)
        {
            Loader = null;
        }
    }
}
