namespace TavinWendle;

/// <summary>
/// Holds the booster slots in a row below the next piece. Where a window is wide they stand in a column on the right of the board, and
/// whatever else feeds it on its left.
/// </summary>
public sealed class BoosterShelf : Component
{
    private const float BesideBoard = 424;

    private Vector3 m_below;

    [Required, Doc("The slots.")]
    public RowOrColumn Slots { get; set; } = null!;

    /// <param name="isBeside">Whether all of it stands beside the board.</param>
    /// <param name="aside">How far all that stands on the left of the board has made room for it. The slots do so on the right.</param>
    public void Place(bool isBeside, float aside)
    {
        foreach (NarrowPlace part in Host.FindAll<NarrowPlace>(inactive: true))
        {
            part.Fit();
        }
        SceneObject slots = Slots.Host;
        if (Slots.IsColumn != isBeside)
        {
            Slots.IsColumn = isBeside;
            slots.Rect!.FullSize = new Vector2(slots.Rect.FullSize.Y, slots.Rect.FullSize.X);
        }
        slots.LocalPosition = isBeside ? new Vector3(BesideBoard + (2 * aside), 0, m_below.Z) : m_below;
        Layout.Now(slots.Rect!);
    }

    protected override void OnCreated() => m_below = Slots.Host.LocalPosition;
}
