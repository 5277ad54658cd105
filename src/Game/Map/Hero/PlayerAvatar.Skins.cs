namespace TavinWendle;

/// <summary>What the hero can wear on a map.</summary>
public enum PlayerAvatarSkin
{
    Default = 0,
    World5Armor = 1,
    Tournament = 2,
}

/// <summary>The hero in one kind of clothes.</summary>
public sealed class PlayerAvatarSkinController : Component
{
    [Required, Doc("He walks sideways.")]
    public ClipPlayer HostMoveSide { get; set; } = null!;

    [Required, Doc("He comes nearer.")]
    public ClipPlayer HostMoveDown { get; set; } = null!;

    [Required, Doc("He walks away.")]
    public ClipPlayer HostMoveUp { get; set; } = null!;
}

// He can change his clothes.
public partial class PlayerAvatar
{
    private const string SkinTemplate = "Map/PlayerAvatarSkins/PlayerAvatarSkin";

    public PlayerAvatarSkinController? CurrentAvatarSkin => Host.Find<PlayerAvatarSkinController>();

    public IReadOnlyList<ClipPlayer> CachedTavinAnimation => Host.FindAll<ClipPlayer>(inactive: true);

    /// <summary>Whoever dresses him remembers it; the next map begins with his old coat.</summary>
    public void SetSkin(PlayerAvatarSkin skin)
    {
        if (CurrentAvatarSkin is not { } old || ResourcesManager.Instance.Load<SceneObject>(SkinTemplate + skin) is not { } template)
        {
            return;
        }
        SceneObject clothes = template.Copy(old.Host.Parent);
        clothes.LocalPosition = old.Host.LocalPosition;
        clothes.Scale = old.Host.Scale;
        clothes.Rotation = old.Host.Rotation;
        PlayerAvatarSkinController now = clothes.GetComponent<PlayerAvatarSkinController>()!;
        AnimationMoveSide = now.HostMoveSide;
        AnimationMoveUp = now.HostMoveUp;
        AnimationMoveDown = now.HostMoveDown;
        old.Host.Destroy();
        DoDefaultState();
    }
}
