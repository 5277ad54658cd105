namespace TavinWendle;

/// <summary>In a wide window the strip is drawn smaller but has room beside it: there its words get longer lines and larger letters.</summary>
public sealed class HintWords : Component
{
    private bool m_isWide;

    [Required, Doc("The picture before them.")]
    public SceneObject Picture { get; set; } = null!;

    [Required, Doc("The words.")]
    public WorldText Words { get; set; } = null!;

    [Doc("So much longer they are there.")]
    public float Longer { get; set; }

    [Doc("So much larger their letters are there.")]
    public float Larger { get; set; }

    protected override void OnCreated() => OnFrame();

    protected override void OnFrame()
    {
        if (m_isWide == BoardCamera.IsWide)
        {
            return;
        }
        m_isWide = !m_isWide;
        int sign = m_isWide ? 1 : -1;
        Vector2 longer = new(Longer * sign, 0);
        Host.Rect!.FullSize += longer;
        Words.Host.Rect!.FullSize += longer;
        Picture.LocalPosition -= new Vector3(longer / 2, 0);
        Words.MinSize += Larger * sign;
        Words.FontSize += Larger * sign;
    }
}
