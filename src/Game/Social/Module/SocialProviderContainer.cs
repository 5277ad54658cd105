/*
 * Keeps the providers by network and remembers which one is active. AddProvider returns the
 * container, so calls can be chained; the controllers read ActiveProvider, which is null until a
 * provider is added or set.
 */
namespace SocialModule;

public interface ISocialProviderContainer
{
    ISocialProvider? ActiveProvider { get; }

    void SetActiveNetwork(SocialNetworks network);

    List<ISocialProvider> GetProviders();

    ISocialProvider? GetProvider(SocialNetworks network);
}

/// <summary>The providers of one kind, one a network. The first one is active until another is chosen.</summary>
public class SocialProviderContainer<T> : ISocialProviderContainer where T : class, ISocialProvider
{
    private readonly Dictionary<SocialNetworks, T> m_providers = [];

    public T? ActiveProvider { get; private set; }

    ISocialProvider? ISocialProviderContainer.ActiveProvider => ActiveProvider;

    /// <summary>
    /// A network without a provider here changes nothing, so one switch can go to all containers
    /// even if some don't know it.
    /// </summary>
    public virtual void SetActiveNetwork(SocialNetworks network) => ActiveProvider = GetProvider(network) ?? ActiveProvider;

    /// <summary>
    /// A new list each time; changing it doesn't touch the container.
    /// </summary>
    public virtual List<ISocialProvider> GetProviders() => [.. m_providers.Values];

    ISocialProvider? ISocialProviderContainer.GetProvider(SocialNetworks network) => GetProvider(network);

    public virtual SocialProviderContainer<T> AddProvider(T provider)
    {
        // The first provider of a network stays; a second one for it is ignored without an error.
        m_providers.TryAdd(provider.Network, provider);
        ActiveProvider ??= provider;
        return this;
    }

    public virtual T? GetProvider(SocialNetworks network) => m_providers.GetValueOrDefault(network);

    public virtual bool RemoveProvider(T provider) => RemoveProvider(provider.Network);

    /// <summary>The active one stays active, also when it is removed.</summary>
    public virtual bool RemoveProvider(SocialNetworks network) => m_providers.Remove(network);

    /// <summary>
    /// Sets it directly, without adding it to the providers by network.
    /// </summary>
    public virtual void SetActiveProvider(T provider) => ActiveProvider = provider;
}
