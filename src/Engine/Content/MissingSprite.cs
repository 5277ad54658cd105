using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Stands where a picture is missing: squares in two loud colours.</summary>
internal sealed class MissingSprite
{
    private const int Side = 64;

    private readonly Sprite m_sprite;

    public MissingSprite()
    {
        byte[] pixels = new byte[Side * Side * 4];
        for (int i = 0; i < Side * Side; i++)
        {
            bool isBright = (i / 16 + i / Side / 16) % 2 == 0;
            pixels[4 * i] = pixels[4 * i + 2] = (byte)(isBright ? 255 : 40);
            pixels[4 * i + 3] = 255;
        }
        Page page = Screen.Display.NewPage(Side, Side, target: false);
        Screen.Display.Write(page, new Rect(0, 0, Side, Side), pixels);
        m_sprite = new Sprite("missing", new Vector2(Side), new Vector2(0.5f), default, page, new Rect(0, 0, Side, Side));
    }

    public static Sprite Get() => RunningGame.Single<MissingSprite>().m_sprite;
}
