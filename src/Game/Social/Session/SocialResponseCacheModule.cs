using System.Text.Json;

namespace TavinWendle;

/// <summary>Remembers something until a date.</summary>
public interface ISocialResponseCache
{
    bool IsHasCache(string key);

    bool IsCacheValid(string key);

    T? GetCache<T>(string key, bool ignoreLifetime = false) where T : class;

    bool SetCache<T>(string key, T value, TimeSpan? lifetime = null) where T : class;

    DateTime GetCacheLifetime(string key);

    void SetCacheLifetime(string key, TimeSpan? lifeTimeOffset = null);

    void DeleteCache(string key);
}

/// <summary>Keeps answers among the preferences for a while, so that nobody is asked twice in a short time.</summary>
public sealed class SocialResponseCacheModule(TimeSpan defaultLifeTime) : ISocialResponseCache
{
    public const string LifetimePostfix = "_lifetime";

    /// <summary>No answer holds longer, but it may have come while the clock was far ahead.</summary>
    private static readonly TimeSpan s_longestLifetime = TimeSpan.FromDays(1);

    /// <summary>Neither the first nor the last of all dates ever passes.</summary>
    internal static bool HasPassed(DateTime end) => end > DateTime.MinValue && end < Clock.UtcNow;

    public bool IsHasCache(string key) => Preferences.Has(key);

    public bool IsCacheValid(string key) => IsHasCache(key) && !IsExpired(key);

    /// <summary>What was kept, or nothing if it is too old or can't be read.</summary>
    public T? GetCache<T>(string key, bool ignoreLifetime = false) where T : class
    {
        string text = Preferences.GetText(key);
        if (text.Length == 0)
        {
            return null;
        }
        if (!ignoreLifetime && IsExpired(key))
        {
            Log.Warning($"[SocialCache] lifetime expired for => {key}");
            return null;
        }
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>With a lifetime beyond all dates the value stays for ever, and the answer is false.</summary>
    public bool SetCache<T>(string key, T value, TimeSpan? lifetime = null) where T : class
    {
        Preferences.SetText(key, Json.Write(value));
        Preferences.Delete(key + LifetimePostfix);
        if ((lifetime ?? defaultLifeTime) > DateTime.MaxValue - Clock.UtcNow)
        {
            return false;
        }
        SetCacheLifetime(key, lifetime);
        return true;
    }

    /// <summary>A date that can't be read is long past, so that the answer is asked for anew.</summary>
    public DateTime GetCacheLifetime(string key)
    {
        string text = Preferences.GetText(key + LifetimePostfix);
        try
        {
            return text.Length > 0 ? Json.Read<DateTime>(text) : DateTime.MaxValue;
        }
        catch (JsonException)
        {
            return DateTime.UnixEpoch;
        }
    }

    /// <summary>A time in the past lets it expire at once.</summary>
    public void SetCacheLifetime(string key, TimeSpan? lifeTimeOffset = null) =>
        Preferences.SetText(key + LifetimePostfix, Json.Write(Clock.UtcNow + (lifeTimeOffset ?? defaultLifeTime)));

    public void DeleteCache(string key)
    {
        Preferences.Delete(key);
        Preferences.Delete(key + LifetimePostfix);
    }

    private bool IsExpired(string key) =>
        GetCacheLifetime(key) is var end && (HasPassed(end) || (end < DateTime.MaxValue && end - Clock.UtcNow > s_longestLifetime));
}
