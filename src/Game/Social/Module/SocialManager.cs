using TavinWendle;

namespace SocialModule;

/// <summary>Holds everything that speaks to friends and to the backend, and what they share.</summary>
public class SocialManager(ISocialResponseCache cache, ISocialResponseCache profileCache)
{
    private readonly List<ISocialController> m_controllers = [];

    /// <summary>Answers that hold for a short while.</summary>
    public ISocialResponseCache Cache { get; } = cache;

    /// <summary>Marks with a date, saved with the progress.</summary>
    public ISocialResponseCache ProfileCache { get; } = profileCache;

    public virtual T? GetController<T>() where T : class => m_controllers.OfType<T>().FirstOrDefault();

    /// <summary>The controller's providers must be there already.</summary>
    public virtual void AddController(ISocialController controller)
    {
        if (m_controllers.Contains(controller))
        {
            return;
        }
        controller.SocialManager = this;
        controller.ProviderContainer.GetProviders().ForEach(provider => provider.SocialManager = this);
        m_controllers.Add(controller);
    }

    public virtual void SetActiveNetwork(SocialNetworks network) => m_controllers.ForEach(controller => controller.ProviderContainer.SetActiveNetwork(network));
}

/// <summary>Where the social manager is registered, with a short way to each of its controllers.</summary>
public sealed class SocialService : ZQService<SocialService, SocialManager>
{
    public static SocialManager? Current => Instance.Manager;

    /// <summary>Nothing before the game has come up.</summary>
    public static SessionController? Session => Current?.GetController<SessionController>();

    public static FriendsController Friends => Find<FriendsController>();

    public static GiftsController Gifts => Find<GiftsController>();

    public static SpamController Spam => Find<SpamController>();

    public static BackendController Backend => Find<BackendController>();

    public static UserPositionController UserPosition => Find<UserPositionController>();

    private static T Find<T>() where T : class => Current?.GetController<T>() ?? throw new InvalidOperationException($"there is no {typeof(T).Name} yet");
}
