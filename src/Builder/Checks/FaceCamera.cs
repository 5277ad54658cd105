using System.Numerics;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Looks at one face or level after the other, and tells how much of it can be seen.</summary>
internal sealed class FaceCamera : IDisposable
{
    private const int Pixels = 48;

    private readonly Page m_picture = Engine.Screen.Display.NewPage(Pixels, Pixels, target: true);
    private readonly Camera m_camera = new SceneObject("face").Add<Camera>();

    public FaceCamera() => m_camera.Enabled = false;

    /// <summary>From 0 to 1. The head is painted in a colour that nothing else has, and again in front of everything.</summary>
    public float ShareSeen(SpriteRenderer head)
    {
        Rect box = head.Bounds;
        // Below the hat, above the collar.
        m_camera.Host.Position = new Vector3(box.Center.X, box.Y + box.Height * 0.36f, -10);
        m_camera.Size = box.Height * 0.2f;
        (string layer, int order, Color flash, float white) = (head.Layer, head.Order, head.Flash, head.White);
        (head.Flash, head.White) = (new Color(1, 0, 1), 1);
        int seen = CountPainted();
        (head.Layer, head.Order) = ("Hud", short.MaxValue);
        int all = CountPainted();
        (head.Layer, head.Order, head.Flash, head.White) = (layer, order, flash, white);
        return all == 0 ? 1 : (float)seen / all;
    }

    /// <summary>How much of a level he covers.</summary>
    public float ShareBehind(SceneObject hero, Vector2 level)
    {
        // His shadow hides nothing.
        const int Much = 100;
        m_camera.Host.Position = new Vector3(level, -10);
        m_camera.Size = 33;
        (int R, int G, int B)[] with = Look();
        hero.Active = false;
        (int R, int G, int B)[] without = Look();
        hero.Active = true;
        return (float)with.Zip(without, static (one, other) => Math.Abs(one.R - other.R) + Math.Abs(one.G - other.G) + Math.Abs(one.B - other.B))
            .Count(static difference => difference > Much) / with.Length;
    }

    public void Dispose() => m_camera.Host.Destroy();

    private (int R, int G, int B)[] Look()
    {
        SoftwareDisplay display = (SoftwareDisplay)Engine.Screen.Display;
        display.IsBlind = false;
        m_camera.DrawTo(m_picture);
        display.IsBlind = true;
        return [.. Engine.Screen.Display.Read(m_picture).Chunk(4).Select(static pixel => ((int)pixel[0], (int)pixel[1], (int)pixel[2]))];
    }

    private int CountPainted()
    {
        const byte Much = 220;
        const byte Little = 40;
        return Look().Count(static pixel => pixel.R > Much && pixel.G < Little && pixel.B > Much);
    }
}
