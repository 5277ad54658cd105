using static TavinWendle.FsmStateWorld1Bakery;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A baker without an oven, and five children who belong to nobody, so they eat with her.</summary>
public sealed class World1BakeryGraphics : MapCollectObjectGraphics
{
    private const string MeetingLevel = "26";

    [Required, Doc("The baker.")]
    public SceneObject Baker { get; set; } = null!;

    [Required, Doc("The children.")]
    public SceneObject Orphans { get; set; } = null!;

    [Required, Doc("The baker waits here by the road.")]
    public SceneObject PointNearPinBaker { get; set; } = null!;

    [Required, Doc("The children wait here.")]
    public SceneObject PointNearPinOrphans { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state != Disabled && (state != Hi || IsWon("25")))
        {
            KeepFriendsOff(MeetingLevel);
        }
        if (!IsWon(MeetingLevel))
        {
            MoveBakerAndOrphans();
        }
    }

    /// <summary>Until the player has met them, they wait by the road.</summary>
    public void MoveBakerAndOrphans()
    {
        Move(Baker, PointNearPinBaker);
        Move(Orphans, PointNearPinOrphans);
        foreach (MapObjectQuestButton button in Host.FindAll<MapObjectQuestButton>())
        {
            button.SnapToShowPoint();
        }
    }

    private static void Move(SceneObject who, SceneObject to)
    {
        who.SetParent(to, keepPlace: false);
        who.LocalPosition = Vector3.Zero;
    }
}
