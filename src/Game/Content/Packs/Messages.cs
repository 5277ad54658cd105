namespace TavinWendle;

/// <summary>The packs of a group are being fetched.</summary>
public sealed class BundlePackDownloadStarted : GameEvent
{
    public List<BundleDef> BundleDefs = [];
    public bool IsSilent;
}

public sealed class BundlePackDownloadFinished : GameEvent
{
    public List<BundleDef> BundleDefs = [];
    public bool IsOk;
    public bool IsSilent;
}

/// <summary>The packs that a scene needs are loaded, or their loading has failed.</summary>
public sealed class BundlesLoadedEvent : GameEvent
{
    public Scenes TargetScene;
    public BundleLoadResult? Result;
    public bool IsSilent;

    /// <summary>The packs that all scenes share.</summary>
    public bool IsCommon;
}

/// <summary>One pack is being loaded.</summary>
public sealed class StartBundleLoadingEvent : GameEvent
{
    public string Name = "";
    public PackLoad? Loader;
}

/// <summary>One pack has ended loading, well or not.</summary>
public sealed class CompleteBundleLoadingEvent : GameEvent
{
    public string Name = "";
    public PackLoad? Loader;
}

/// <summary>A pack was let go.</summary>
public sealed class RemoveBundleLoadingEvent : GameEvent
{
    public string Name = "";
}
