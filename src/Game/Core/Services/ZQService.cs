namespace TavinWendle;

/// <summary>
/// The place of one service: whoever provides it registers its manager here once, whoever needs it asks here.
/// The class of the entry is the key.
/// </summary>
public abstract class ZQService<T, TManager>
    where T : ZQService<T, TManager>, new()
    where TManager : class
{
    public static T Instance => RunningGame.Single<T>();

    /// <summary>Nothing until one is registered.</summary>
    public TManager? Manager { get; set; }

    public virtual void SetManager(TManager manager) => Manager = manager;
}
