using Microsoft.Xna.Framework.Graphics;
using TavinWendle.Engine;
using Color = Microsoft.Xna.Framework.Color;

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

    /// <summary>By then the driver has heard that a texture was dropped.</summary>
    private const int FramesToForget = 3;

    private readonly List<(Texture2D Texture, double Until)> m_textures = [];

    /// <summary>Only for the driver that draws with the processor: its textures take the memory of the game.</summary>
    private readonly RenderTarget2D[] m_dots = GraphicsAdapter.DefaultAdapter.Description.StartsWith("llvmpipe", StringComparison.Ordinal)
        ? [new(device, 1, 1), new(device, 1, 1)] : [];

    private int m_framesToForget;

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
        else if (texture is not null)
        {
            Drop(texture);
        }
    }

    public void BeginFrame()
    {
        while (m_textures.Count > 0 && m_textures[0].Until <= Clock.RealTime)
        {
            Drop(m_textures[0].Texture);
            m_textures.RemoveAt(0);
        }
    }

    /// <summary>
    /// The driver remembers the last two pictures that waited to be drawn, with all their textures. Most frames need not wait, so
    /// one of the two may be long past. Two dots that wait for this frame take their places.
    /// </summary>
    public void EndFrame()
    {
        if (m_framesToForget == 0 || m_dots.Length == 0)
        {
            return;
        }
        m_framesToForget--;
        foreach (RenderTarget2D dot in m_dots)
        {
            device.SetRenderTarget(dot);
            device.Clear(Color.Transparent);
        }
        device.SetRenderTarget(null);
    }

    public void Dispose()
    {
        m_textures.ForEach(static one => one.Texture.Dispose());
        Array.ForEach(m_dots, static dot => dot.Dispose());
    }

    private void Drop(Texture2D texture)
    {
        texture.Dispose();
        m_framesToForget = FramesToForget;
    }
}
