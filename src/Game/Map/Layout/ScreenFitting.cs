namespace TavinWendle;

/// <summary>Fits a canvas to the screen: to its width, or to its height on wide screens.</summary>
public sealed class CanvasRatioSelector : Component
{
    [Doc("Width for which the interface is made.")]
    public float ReferenceW { get; set; } = 640;

    [Doc("Height for which the interface is made.")]
    public float ReferenceH { get; set; } = 960;

    protected override void OnStarted()
    {
        Canvas canvas = GetComponent<Canvas>()!;
        canvas.Reference = new Vector2(ReferenceW, ReferenceH);
        canvas.Match = Screen.Size.Y / Screen.Size.X >= ReferenceH / ReferenceW ? 0 : 1;
    }
}

/// <summary>Becomes as large as the view of the main camera.</summary>
public sealed class SetRectTransformSizeToScreenSize : Component
{
    [Doc("Also lays its lower left corner on the world's origin.")]
    public bool AlsoCenterTransform { get; set; } = true;

    protected override void OnStarted()
    {
        Vector2 size = Camera.Main.ViewSize;
        Host.Rect!.Size = size;
        if (AlsoCenterTransform)
        {
            Host.Position = new Vector3(size / 2, Host.Position.Z);
        }
    }
}

/// <summary>Follows another box in place and size.</summary>
public sealed class SyncRectTransformSizeAndPosition2D : Component
{
    [Doc("The other box.")]
    public UiRect? Target { get; set; }

    protected override void OnFrame()
    {
        if (Target.Exists())
        {
            Host.Rect!.Size = Target.FullSize;
            Host.Position = Target.Host.Position with { Z = Host.Position.Z };
        }
    }
}

/// <summary>Keeps a box narrow enough for the view, such as a bubble near the edge.</summary>
public sealed class LimitMaxSizeForLayoutElement : Component
{
    [Doc("Larger ones shrink; 0 for no limit.")]
    public float MaxHeight { get; set; }

    [Doc("Larger ones shrink; 0 for no limit.")]
    public float MaxWitdh { get; set; }

    [Doc("It never becomes narrower.")]
    public float MinWitdh { get; set; }

    [Doc("Without this it does nothing.")]
    public bool RespectCamera { get; set; }

    [Doc("Units that stay free at the edge of the view.")]
    public float CameraPadding { get; set; }

    protected override void OnLateFrame()
    {
        if (!RespectCamera)
        {
            return;
        }
        Vector2 size = Host.Rect!.FullSize;
        Corners corners = Host.Rect.WorldCorners();
        float half = Camera.Main.ViewSize.X / 2;
        float center = Camera.Main.Host.Position.X;
        float right = corners.TopRight.X + CameraPadding;
        float left = corners.BottomLeft.X - CameraPadding;
        float width;
        if (center + half < right)
        {
            width = size.X - 2 * (right - (center + half));
        }
        else if (center - half > left)
        {
            width = size.X - 2 * (center - half - left);
        }
        else if ((size.X > MaxWitdh && MaxWitdh > 0) || (size.Y > MaxHeight && MaxHeight > 0))
        {
            width = 0;
        }
        else
        {
            return;
        }
        LayoutItem item = GetComponent<LayoutItem>()!;
        item.Preferred = item.Preferred with { X = Math.Clamp(width, MinWitdh, Math.Max(MinWitdh, MaxWitdh)) };
    }
}
