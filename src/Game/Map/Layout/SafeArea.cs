namespace TavinWendle;

/// <summary>The edges of the screen that the device covers. On a desktop there are none.</summary>
public static class IphoneXSupport
{
    /// <summary>In pixels.</summary>
    public static void GetPaddings(out float top, out float right, out float bottom, out float left) => top = right = bottom = left = 0;

    public static bool IsAnyPaddings()
    {
        GetPaddings(out float top, out float right, out float bottom, out float left);
        return top != 0 || right != 0 || bottom != 0 || left != 0;
    }
}

/// <summary>Moves things out of the covered edges.</summary>
public sealed class CompensateIphoneXSafeZone : Component
{
    [Doc("Down, away from the upper edge, or up, away from the lower one.")]
    public Direction Direction { get; set; }

    [Doc("What moves.")]
    public List<UiRect> Targets { get; set; } = [];

    [Doc("A canvas as large as the screen.")]
    public UiRect? FullScreenCanvas { get; set; }

    protected override void OnStarted()
    {
        if (Targets.Count == 0)
        {
            Log.Error("CompensateIphoneXSafeZone: m_target is null or empty!");
            return;
        }
        if (FullScreenCanvas is null)
        {
            Log.Error("CompensateIphoneXSafeZone: m_fullScreenCanvas is null!");
            return;
        }
        if (!IphoneXSupport.IsAnyPaddings())
        {
            return;
        }
        IphoneXSupport.GetPaddings(out float top, out _, out float bottom, out _);
        float scale = Screen.Size.Y / FullScreenCanvas.FullSize.Y;
        float way = Direction switch
        {
            Direction.Down => -top / scale,
            Direction.Up => bottom / scale,
            _ => throw new NotImplementedException($"there is no covered edge for {Direction}"),
        };
        Targets.ForEach(target => target.AnchoredPosition += new Vector2(0, way));
    }
}

/// <summary>Only there on screens with covered edges.</summary>
public sealed class DisableIfNotIphoneX : Component
{
    protected override void OnStarted() => Host.Active = IphoneXSupport.IsAnyPaddings();
}

/// <summary>Only there on screens without covered edges.</summary>
public sealed class DisableOnIphoneX : Component
{
    protected override void OnStarted() => Host.Active = !IphoneXSupport.IsAnyPaddings();
}
