using Microsoft.Xna.Framework.Graphics;

namespace TavinWendle.Desktop;

/// <summary>
/// Textures that sheets have left. A driver may hold on to a texture long after it was dropped, so a sheet that comes takes
/// the place of one that went, and there is never room for both.
/// </summary>
internal sealed class SpareRoom(GraphicsDevice device) : IDisposable
{
    /// <summary>A change of scene is over by then.</summary>
    private const int FramesToKeep = 120;

    /// <summary>Smaller ones are not worth it.</summary>
    private const int LeastPixels = 1 << 20;

    private readonly List<(Texture2D Texture, int Until)> m_textures = [];
    private int m_frame;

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
            m_textures.Add((texture, m_frame + FramesToKeep));
        }
        else
        {
            texture?.Dispose();
        }
    }

    public void BeginFrame()
    {
        m_frame++;
        while (m_textures.Count > 0 && m_textures[0].Until <= m_frame)
        {
            m_textures[0].Texture.Dispose();
            m_textures.RemoveAt(0);
        }
    }

    public void Dispose() => m_textures.ForEach(static one => one.Texture.Dispose());
}
