using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What the pointer meets in the interface.</summary>
public static class Pointing
{
    private static PointerRouter Router => RunningGame.Single<PointerRouter>();

    /// <summary>The first finger, or the left button of the mouse.</summary>
    public static PointerRecord Record => Router.Record;

    /// <summary>The topmost interface element at this pixel that takes the pointer.</summary>
    public static Graphic? At(Vector2 pixel)
    {
        DrawOrder order = RunningGame.Single<DrawOrder>();
        CameraList cameras = RunningGame.Single<CameraList>();
        order.Refresh();
        for (int camera = cameras.Seeing.Count - 1; camera >= 0; camera--)
        {
            if (Find(order, cameras.Seeing[camera], pixel) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The finger, which is down already, belongs to this one from now on: drags and the release go there.</summary>
    public static void HandOver(ITouched receiver) => Router.HandOver(receiver);

    private static Graphic? Find(DrawOrder order, Camera camera, Vector2 pixel)
    {
        Vector3 at = camera.ToWorld(pixel);
        for (int i = order.Items.Count - 1; i >= 0; i--)
        {
            DrawItem item = order.Items[i];
            if (item.Thing is Graphic graphic && (graphic.TakesPointer || item.IsControl) && item.IsSeenBy(camera)
                && item.IsOpenToPointer && Covers(graphic, at) && item.IsInsideCrops(at))
            {
                return graphic;
            }
        }
        return null;
    }

    private static bool Covers(Graphic graphic, Vector3 at)
    {
        Rect box = graphic.Rect.Box;
        if (graphic.TouchSize != Vector2.Zero)
        {
            box = Rect.Around(box.Center, graphic.TouchSize);
        }
        Vector3 own = graphic.Host.ToOwn(at with { Z = graphic.Host.Position.Z });
        return box.Contains(new Vector2(own.X, own.Y));
    }
}
