using Microsoft.Xna.Framework.Graphics;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// Textures that sheets have left. A driver may hold on to a texture long after it was dropped, so a sheet that comes takes
/// the place of one that went, and there is never room for both.
/// </summary>
internal sealed class SpareRoom(GraphicsDevice device) : IDisposable
{
    /// <summary>Whatever comes in place of something else has begun to come by then, however few frames are drawn.</summary>
    private const double SecondsToKeep = 2;

    /// <summary>Smaller ones are not worth it.</summary>
    private const int LeastPixels = 1 << 20;

    private readonly List<(Texture2D Texture, double Until)> m_textures = [];

    /// <summary>A texture with all smaller levels. What lies on it is to be written over.</summary>
    public Texture2D Take(int width, int height)
    {
        int spare = m_textures.FindIndex(one => one.Texture.Width == width && one.Texture.Height == height);
        if (spare < 0)
        {
            return new Texture2D(device, width, height, mipmap: true, SurfaceFormat.Color);
        }
        Texture2D texture = m_textures[spare].Texture;
        m_textures.RemoveAt(spare);
        return texture;
    }

    public void Leave(Texture2D? texture)
    {
        if (texture is { LevelCount: > 1 } and not RenderTarget2D && texture.Width * texture.Height >= LeastPixels)
        {
            m_textures.Add((texture, Clock.RealTime + SecondsToKeep));
        }
        else
        {
            texture?.Dispose();
        }
    }

    public void BeginFrame()
    {
        while (m_textures.Count > 0 && m_textures[0].Until <= Clock.RealTime)
        {
            m_textures[0].Texture.Dispose();
            m_textures.RemoveAt(0);
        }
    }

    public void Dispose() => m_textures.ForEach(static one => one.Texture.Dispose());
}
