namespace TavinWendle;

/// <summary>Comes up in the corner of a bubble once its words are read, and taps: so does the story go on.</summary>
public sealed class TappingFinger : Component
{
    private const float SecondsToShow = 0.3f;
    private const float SecondsOfTap = 0.35f;
    private const float SecondsBetweenTaps = 0.4f;
    private const float WayOfTap = 14;

    private readonly string m_showing = UniqueAnimationId.Get();

    [Required, Doc("The finger.")] public Image Finger { get; set; } = null!;
    [Doc("Seconds before it comes.")] public float SecondsToRead { get; set; } = 2.3f;

    /// <summary>There are other words to be read.</summary>
    public void WaitForReader()
    {
        Tweens.Kill(m_showing);
        Finger.Alpha = 0;
        InTurn(m_showing).Delay(SecondsToRead).Then(Finger.FadeTo(1, SecondsToShow));
    }

    protected override void OnStarted()
    {
        SceneObject finger = Finger.Host;
        WaitForReader();
        InTurn()
            .Then(finger.MoveLocalBy(new Vector3(0, WayOfTap, 0), SecondsOfTap).Ease(Ease.OutQuad))
            .Then(finger.MoveLocalBy(new Vector3(0, -WayOfTap, 0), SecondsOfTap).Ease(Ease.InQuad))
            .Delay(SecondsBetweenTaps)
            .Loops(Tween.Endless);
    }
}
