using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace TavinWendle.Desktop;

/// <summary>A quiet woven pattern around the picture, where the window is wider or higher than it.</summary>
internal sealed class Border : IDisposable
{
    private const int TileSize = 48;

    private readonly SpriteBatch m_batch;
    private readonly Texture2D m_tile;

    public Border(GraphicsDevice device)
    {
        m_batch = new SpriteBatch(device);
        m_tile = new Texture2D(device, TileSize, TileSize);
        m_tile.SetData(Enumerable.Range(0, TileSize * TileSize).Select(static at => Weave(at % TileSize, at / TileSize)).ToArray());
    }

    public void Draw(Rectangle window)
    {
        m_batch.Begin(samplerState: SamplerState.LinearWrap);
        m_batch.Draw(m_tile, window, window, Color.White);
        m_batch.End();
    }

    public void Dispose()
    {
        m_batch.Dispose();
        m_tile.Dispose();
    }

    private static Color Weave(int x, int y)
    {
        const float Half = TileSize / 2f;
        float fromCenter = (MathF.Abs(x + 0.5f - Half) + MathF.Abs(y + 0.5f - Half)) / Half;
        float edge = Math.Clamp(1 - MathF.Abs(fromCenter - 1) * 9, 0, 1);
        float light = 0.16f * edge + (fromCenter < 1 ? 0.03f : 0);
        return Color.Lerp(new Color(0x3b, 0x1f, 0x2b), new Color(0xb0, 0x69, 0x5c), light);
    }
}
