/*
 * Draws the laid out signs in up to three passes: outlines, letters, then sprites, so that no rim
 * covers a letter. Letters come as patches drawn in pixels at m_drawnScale, which outlives the
 * frame so that moving text can reuse them. DrawLetters serves both letter passes and either
 * stretches the patches into units or, at rest and upright, lets AddSharp set them on whole
 * pixels.
 */
using System.Numerics;

namespace TavinWendle.Engine;

// How the letters get on the screen.
internal sealed partial class TextBlock
{
    private const float SpriteHeight = 2;
    private const float MiddleOfLine = 0.34f;

    private static readonly Color s_lightRim = Color.Parse("#FFFDF2");

    /// <summary>
    /// Pixels per unit for which the patches are made; 0 makes the next Draw take the scale it
    /// finds.
    /// </summary>
    private float m_drawnScale;

    public void Draw(Quads quads)
    {
        LayOut();
        Rect box = Box;
        Vector2 corner = new(box.X, box.Top);
        float scale = quads.PixelsPerUnit;
        // While it grows or shrinks, the letters that are there are stretched; at rest they are drawn sharp.
        if (quads.IsResting || m_drawnScale == 0 || scale > m_drawnScale * 2 || scale < m_drawnScale / 4)
        {
            m_drawnScale = scale;
        }
        if (m_drawnScale <= 0.01f)
        {
            m_drawnScale = 0;
            return;
        }
        // The same bounds as in the test above: letters drawn at 40 serve from 10 to 80.
        quads.KeepBetween(m_drawnScale / 4, m_drawnScale * 2);
        if (owner.Outline > 0)
        {
            quads.PaintOver(owner.OutlineColor);
            DrawLetters(quads, corner, owner.Outline);
        }
        DrawLetters(quads, corner, 0);
        foreach (PlacedSign sign in m_layout.Placed)
        {
            if (sign.Sprite is { } sprite)
            {
                quads.PaintOver(Color.White);
                // At size 20 the sprite is 40 high and its middle lies 6.8 above the base line, so
                // it begins 13.2 below.
                float height = SpriteHeight * sign.Size;
                quads.Add(sprite.Page, sprite.Source, new Rect(corner.X + sign.At.X,
                    corner.Y + sign.At.Y + MiddleOfLine * sign.Size - height / 2, sign.Advance, height));
            }
        }
    }

    private void DrawLetters(Quads quads, Vector2 corner, float outline)
    {
        Letters letters = RunningGame.Single<Letters>();
        // The colour last set, null for a sign without its own. It must start as what quads was
        // given before the loop, or the first sign gets a wrong colour.
        Color? painted = outline > 0 ? owner.OutlineColor : null;
        if (outline == 0)
        {
            quads.Paint(Color.White);
        }
        bool isSharp = quads.IsResting && quads.ToPixels.M12 == 0 && quads.ToPixels.M11 > 0 && quads.ToPixels.M22 > 0;
        if (isSharp)
        {
            quads.KeepBetween(0, 0);
        }
        foreach (PlacedSign sign in m_layout.Placed)
        {
            // No patch means a blank, a letter too large for a page or full pages; the sign is
            // then left out.
            if (sign.Letter is null || letters.Find(
                sign.Letter, sign.Size * m_drawnScale, outline * m_drawnScale,
                outline > 0 ? m_outlineDrop * m_drawnScale : 0) is not { } patch)
            {
                continue;
            }
            Color? wanted = outline > 0 ? RimOf(sign.Color) : sign.Color;
            if (wanted != painted)
            {
                painted = wanted;
                if (painted is { } color)
                {
                    quads.PaintOver(color);
                }
                else
                {
                    quads.Paint(Color.White);
                }
            }
            if (isSharp)
            {
                AddSharp(quads, patch, Vector2.Transform(corner + sign.At, quads.ToPixels));
                continue;
            }
            // Taken from the scale of the patch, not the present one: 20 pixels drawn at 2 per
            // unit cover 10 units, however large they show.
            float unit = 1 / m_drawnScale;
            quads.Add(patch.Page, patch.Source, new Rect(
                corner.X + sign.At.X + patch.Left * unit, corner.Y + sign.At.Y + (patch.Top - patch.Source.Height) * unit,
                patch.Source.Width * unit, patch.Source.Height * unit));
        }
    }

    /// <summary>Among light words with a dark rim, a word of a dark colour has a light one: nobody could read it otherwise.</summary>
    private Color RimOf(Color? word)
    {
        const float Dark = 0.4f;
        return word is { } own && own.Brightness < Dark && owner.OutlineColor.Brightness < Dark ? s_lightRim : owner.OutlineColor;
    }

    /// <summary>Pixel on pixel.</summary>
    internal static void AddSharp(Quads quads, Patch patch, Vector2 at)
    {
        // Only the place is rounded; the offsets are whole already. A place of 10.4 with Left 1
        // and width 12 spans 11 to 23, so each pixel of the patch meets one on the screen.
        float left = MathF.Round(at.X) + patch.Left;
        float top = MathF.Round(at.Y) + patch.Top;
        float right = left + patch.Source.Width;
        float bottom = top - patch.Source.Height;
        Vector2 page = new(patch.Page.Width, patch.Page.Height);
        quads.AddPixels(patch.Page, new Vector2(patch.Source.X, patch.Source.Y) / page,
            new Vector2(patch.Source.Right, patch.Source.Top) / page,
            new Vector2(left, top), new Vector2(right, top), new Vector2(left, bottom), new Vector2(right, bottom));
    }
}
