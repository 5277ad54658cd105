using System.Numerics;

namespace TavinWendle.Engine;

// How the particles look.
public sealed partial class ParticleSystem
{
    /// <summary>Around all that live, in the object's own units.</summary>
    public override Rect OwnBounds
    {
        get
        {
            if (m_count == 0 || Sprites.Count == 0)
            {
                return default;
            }
            Vector2 lowest = new(float.MaxValue);
            Vector2 highest = new(float.MinValue);
            Matrix3x2 toOwn = ToOwn();
            foreach (Particle particle in Live)
            {
                Vector2 at = Vector2.Transform(particle.Position, toOwn);
                float reach = Sprites[particle.Sprite % Sprites.Count].Size.Length() / 2 * particle.Size;
                lowest = Vector2.Min(lowest, at - new Vector2(reach));
                highest = Vector2.Max(highest, at + new Vector2(reach));
            }
            return Rect.Between(lowest, highest);
        }
    }

    protected override void Draw(Quads quads)
    {
        if (Sprites.Count == 0)
        {
            return;
        }
        quads.KeepBetween(0, 0);
        Matrix3x2 toOwn = ToOwn();
        float largest = MaxSize * Camera.Main.ViewSize.Y / MathF.Max(0.001f, Host.WorldScale.Y);
        foreach (Particle particle in Live)
        {
            float share = particle.LifeShare;
            Color color = Over(Colors, share, Color.White, Color.Lerp);
            float alpha = Over(Alphas, share, 1, float.Lerp) * particle.Alpha / 255f;
            if (alpha <= 0)
            {
                continue;
            }
            quads.Paint(color with { A = color.A * alpha });
            int picture = PlaysSprites ? Math.Min((int)(share * Sprites.Count), Sprites.Count - 1) : particle.Sprite;
            Sprite sprite = Sprites[picture % Sprites.Count];
            Vector2 size = sprite.Size * (particle.Size * Over(Sizes, share, 1, float.Lerp));
            size *= MathF.Min(1, largest / MathF.Max(0.001f, size.Y));
            (float sin, float cos) = MathF.SinCos(particle.Turn * (MathF.PI / 180));
            Vector2 right = new Vector2(cos, sin) * (size.X / 2);
            Vector2 up = new Vector2(-sin, cos) * (size.Y / 2);
            Vector2 at = Vector2.Transform(particle.Position, toOwn);
            quads.Add(sprite.Page, sprite.Source, at - right + up, at + right + up, at - right - up, at + right - up);
        }
    }

    private Matrix3x2 ToOwn()
    {
        if (!InWorld)
        {
            return Matrix3x2.Identity;
        }
        Matrix4x4 world = Host.World;
        Matrix3x2 toWorld = new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        return Matrix3x2.Invert(toWorld, out Matrix3x2 toOwn) ? toOwn : Matrix3x2.Identity;
    }
}
