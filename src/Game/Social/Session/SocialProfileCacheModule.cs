using Config;

namespace TavinWendle;

/// <summary>Marks with a date in the player's progress, so that they travel with it.</summary>
public sealed class SocialProfileCacheModule(TimeSpan defaultLifeTime) : ISocialResponseCache
{
    public const string LifetimePostfix = SocialResponseCacheModule.LifetimePostfix;

    private static Container Progress => UserManager.Instance;

    public bool IsHasCache(string key) => Progress.IsValueExists(key);

    /// <summary>Looks at the date that stands at the key itself.</summary>
    public bool IsCacheValid(string key) => IsHasCache(key) && !SocialResponseCacheModule.HasPassed(GetCacheLifetime(key));

    public T? GetCache<T>(string key, bool ignoreLifetime = false) where T : class => IsHasCache(key) ? Progress.GetValue<T>(key) : null;

    public bool SetCache<T>(string key, T value, TimeSpan? lifetime = null) where T : class
    {
        Progress.SetValue(key, value);
        SetCacheLifetime(key + LifetimePostfix, lifetime);
        return true;
    }

    public DateTime GetCacheLifetime(string key) => Progress.GetValue(key, DateTime.MaxValue);

    public void SetCacheLifetime(string key, TimeSpan? lifeTimeOffset = null) => Progress.SetValue(key, Clock.UtcNow + (lifeTimeOffset ?? defaultLifeTime));

    public void DeleteCache(string key)
    {
        Progress.Remove(key);
        Progress.Remove(key + LifetimePostfix);
    }
}
