namespace TavinWendle;

public enum SpinEffectSplineType
{
    Unknown = 0,

    /// <summary>Into the effect.</summary>
    InPath = 1,

    /// <summary>Around it.</summary>
    CirclePath = 2,
}

/// <summary>A way for the icons of a <see cref="SpinEffect"/>.</summary>
public sealed class SpinEffectSpline : CatmullRomSpline
{
    [Doc("What it is for.")]
    public SpinEffectSplineType PathType { get; set; }
}
