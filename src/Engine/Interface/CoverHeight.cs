using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Enlarges a picture of the whole screen with all that lies on it, where the box around it is higher.</summary>
public sealed class CoverHeight : Component
{
    private Vector3 m_scale;

    [Doc("The height in units up to which it keeps its size.")]
    public float Height { get; set; } = 1280;

    protected override void OnCreated() => m_scale = Host.Scale;

    protected override void OnEnabled() => Cover();

    protected override void OnFrame() => Cover();

    private void Cover() => Host.Scale = m_scale * MathF.Max(1, (Host.Parent?.Rect?.Box.Height ?? 0) / Height);
}
