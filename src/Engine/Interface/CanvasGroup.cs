namespace TavinWendle.Engine;

/// <summary>Fades or switches off all interface elements below it. Sprites are left alone.</summary>
public sealed class CanvasGroup : Component
{
    [Doc("How much can be seen, 0 to 1. Groups inside groups multiply.")]
    public float Alpha { get; set; } = 1;

    [Doc("Whether the controls below it can be used.")]
    public bool Interactable { get; set; } = true;

    [Doc("Whether anything below it can be touched.")]
    public bool TakesPointer { get; set; } = true;

    /// <summary>The next group above, as the draw order found it.</summary>
    internal CanvasGroup? Above { get; set; }

    /// <summary>With all groups above.</summary>
    internal float FullAlpha { get; private set; } = 1;

    /// <summary>After the groups above; answers whether it changed.</summary>
    internal bool FindAlpha()
    {
        float last = FullAlpha;
        FullAlpha = Alpha * (Above?.FullAlpha ?? 1);
        return FullAlpha != last;
    }
}
