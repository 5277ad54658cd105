using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using TavinWendle.Engine;
using BlendMode = Microsoft.Xna.Framework.Graphics.Blend;
using Color = Microsoft.Xna.Framework.Color;

namespace TavinWendle.Desktop;

/// <summary>
/// Draws the engine's quads with one stock effect. The z of a corner carries its share of the flash colour, which the
/// effect's fog lays over the picture.
/// </summary>
internal sealed class MonoGameDisplay : IDisplay, IDisposable
{
    private const int CornersPerQuad = 4;
    private const int IndicesPerQuad = 6;
    private const int MostQuadsPerCall = 16_000;

    private static readonly VertexDeclaration s_corner = VertexPositionColorTexture.VertexDeclaration;

    private static readonly BlendState s_erase = new()
    {
        ColorSourceBlend = BlendMode.Zero,
        AlphaSourceBlend = BlendMode.Zero,
        ColorDestinationBlend = BlendMode.InverseSourceAlpha,
        AlphaDestinationBlend = BlendMode.InverseSourceAlpha,
    };

    private static readonly RasterizerState s_cropped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    // Pictures are drawn at half their size or less, and the usual choice of level makes them soft.
    private static readonly SamplerState s_smooth = new()
    {
        Filter = TextureFilter.Linear,
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
        MipMapLevelOfDetailBias = -0.6f,
    };

    private const int LowMonitor = 1150;

    private readonly GraphicsDevice m_device;
    private readonly SpareRoom m_room;
    private readonly BasicEffect m_effect;
    private readonly IndexBuffer m_indices;
    private DynamicVertexBuffer m_corners;
    private uint m_flash = 0xffffffff;
    private (int Width, int Height) m_projected;

    public MonoGameDisplay(GraphicsDevice device)
    {
        m_device = device;
        m_room = new SpareRoom(device);
        m_effect = new BasicEffect(device)
        {
            TextureEnabled = true,
            VertexColorEnabled = true,
            FogEnabled = true,
            FogColor = Vector3.One,
            FogStart = 0,
            FogEnd = -1,
        };
        m_indices = new IndexBuffer(device, IndexElementSize.SixteenBits, MostQuadsPerCall * IndicesPerQuad, BufferUsage.WriteOnly);
        m_indices.SetData(Enumerable.Range(0, MostQuadsPerCall)
            .SelectMany(static quad => new[] { 0, 1, 2, 2, 1, 3 }.Select(corner => (ushort)(quad * CornersPerQuad + corner)))
            .ToArray());
        m_corners = NewCorners(512);
    }

    public bool ShowsFineDetail { get; private set; }

    /// <summary>The window may have come to another monitor.</summary>
    public void LookAtMonitor() => ShowsFineDetail = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Height > LowMonitor;

    public Page NewPage(int width, int height, bool target) => new TexturePage(m_device, m_room, width, height, target);

    public void WriteRows(Page sheet, int level, int firstRow, int rows, ReadOnlySpan<byte> pixels) =>
        ((TexturePage)sheet).WriteRows(level, firstRow, rows, pixels);

    public void Write(Page page, Rect area, byte[] pixels) => ((TexturePage)page).Write(area, pixels);

    public void Smooth(Page target)
    {
        TexturePage page = (TexturePage)target;
        if (page.Texture is not { LevelCount: 1 })
        {
            return;
        }
        (int width, int height) = (page.Width, page.Height);
        TexturePage smooth = new(m_device, m_room, width, height, target: true, hasLevels: true);
        Vertex[] corners = [Corner(0, height, 0, 0), Corner(width, height, 1, 0), Corner(0, 0, 0, 1), Corner(width, 0, 1, 1)];
        Draw(smooth, corners, [new DrawCall(page, 0, 1, new Rect(0, 0, width, height), Engine.Blend.Normal)]);
        page.Take(smooth);

        static Vertex Corner(float x, float y, float u, float v) =>
            new() { At = new System.Numerics.Vector3(x, y, 0), Color = 0xffffffff, Uv = new System.Numerics.Vector2(u, v) };
    }

    public void Drop(Page page) => ((TexturePage)page).Dispose();

    public byte[] Read(Page? target)
    {
        if (target is TexturePage { Texture: RenderTarget2D texture })
        {
            byte[] pixels = new byte[texture.Width * texture.Height * 4];
            texture.GetData(pixels);
            return pixels;
        }
        Rectangle picture = Picture;
        byte[] seen = new byte[picture.Width * picture.Height * 4];
        m_device.GetBackBufferData(picture, seen, 0, seen.Length);
        return seen;
    }

    public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
    {
        if (target is null)
        {
            m_room.BeginFrame();
        }
        Rectangle place = target is null ? Picture : new Rectangle(0, 0, target.Width, target.Height);
        if (target is TexturePage { Texture: RenderTarget2D texture })
        {
            m_device.SetRenderTarget(texture);
            m_device.Clear(Color.Transparent);
        }
        m_device.Viewport = new Viewport(place);
        if (m_projected != (place.Width, place.Height))
        {
            m_projected = (place.Width, place.Height);
            m_effect.Projection = Matrix.CreateOrthographicOffCenter(0, place.Width, 0, place.Height, -1, 1);
        }
        Upload(vertices, calls);
        Prepare();
        for (int i = 0; i < calls.Count; i++)
        {
            Draw(calls[i], place);
        }
        if (target is null)
        {
            m_room.EndFrame();
        }
        else
        {
            m_device.SetRenderTarget(null);
        }
    }

    public void Dispose()
    {
        m_room.Dispose();
        m_effect.Dispose();
        m_indices.Dispose();
        m_corners.Dispose();
    }

    private static Rectangle Picture =>
        new((int)Screen.Picture.X, (int)Screen.Picture.Y, (int)Screen.Picture.Width, (int)Screen.Picture.Height);

    private void Upload(Vertex[] vertices, List<DrawCall> calls)
    {
        int quads = 0;
        for (int i = 0; i < calls.Count; i++)
        {
            quads = Math.Max(quads, calls[i].FirstQuad + calls[i].Quads);
        }
        int corners = quads * CornersPerQuad;
        // A buffer much larger than the frame costs time, so it grows with what is drawn.
        if (corners > m_corners.VertexCount)
        {
            m_corners.Dispose();
            m_corners = NewCorners(corners * 5 / 4);
        }
        if (corners > 0)
        {
            m_corners.SetData(vertices, 0, corners, SetDataOptions.Discard);
        }
    }

    private void Prepare()
    {
        m_device.SetVertexBuffer(m_corners);
        m_device.Indices = m_indices;
        m_device.RasterizerState = s_cropped;
        m_device.DepthStencilState = DepthStencilState.None;
        m_device.SamplerStates[0] = s_smooth;
        m_effect.CurrentTechnique.Passes[0].Apply();

        // A page that was made or written meanwhile has taken the place of the last one, and the device does not know.
        m_device.Textures[0] = null;
    }

    private void Draw(in DrawCall call, Rectangle place)
    {
        int top = place.Y + place.Height - (int)MathF.Ceiling(call.Crop.Top);
        Rectangle crop = new(place.X + (int)call.Crop.X, top, (int)MathF.Ceiling(call.Crop.Width), (int)MathF.Ceiling(call.Crop.Height));
        crop = Rectangle.Intersect(crop, place);
        if (crop.IsEmpty || ((TexturePage)call.Page).Texture is not { } texture)
        {
            return;
        }
        if (m_device.ScissorRectangle != crop)
        {
            m_device.ScissorRectangle = crop;
        }
        m_device.BlendState = call.Blend == Engine.Blend.Erase ? s_erase : BlendState.AlphaBlend;
        if (call.Flash != m_flash)
        {
            m_flash = call.Flash;
            m_effect.FogColor = new Color(m_flash).ToVector3();
            m_effect.CurrentTechnique.Passes[0].Apply();
        }
        // To apply the whole effect for each texture takes longer than to draw with it.
        m_device.Textures[0] = texture;
        // While all calls count from the same corner, the device need not be told for each where the corners lie.
        for (int quad = call.FirstQuad, end = quad + call.Quads; quad < end;)
        {
            int from = quad - quad % MostQuadsPerCall;
            int quads = Math.Min(end - quad, from + MostQuadsPerCall - quad);
            m_device.DrawIndexedPrimitives(PrimitiveType.TriangleList, from * CornersPerQuad, (quad - from) * IndicesPerQuad, quads * 2);
            quad += quads;
        }
    }

    private DynamicVertexBuffer NewCorners(int count) => new(m_device, s_corner, count, BufferUsage.WriteOnly);
}
