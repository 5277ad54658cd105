namespace TavinWendle;

/// <summary>A picture right before the words of a button, however long they are. The room that the words leave at their left is for it.</summary>
[Needs(typeof(UiRect))]
public sealed class BeforeWords : Component
{
    [Required, Doc("The words.")]
    public Text Words { get; set; } = null!;

    [Doc("Air between the two.")]
    public float Gap { get; set; } = 8;

    protected override void OnStarted() => Place();

    protected override void OnFrame() => Place();

    private void Place()
    {
        float aside = Words.Host.LocalPosition.X - (Words.PreferredSize.X / 2) - Gap - (Host.Rect!.FullSize.X / 2);
        if (aside != Host.LocalPosition.X)
        {
            Host.LocalPosition = Host.LocalPosition with { X = aside };
        }
    }
}
