/*
 * When Action begins live, shows the soldier with the posters, turns back to the hero and asks for
 * HighlightButton; loading starts no scene and settles only whether that soldier is still there.
 */
using static TavinWendle.FsmStateWorld5Wanted;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Posters everywhere, and a bad likeness. Tavin, who mends things, mends the face.</summary>
[Forces("Action>HighlightButton")]
public sealed class World5WantedGraphics : MapWellObjectGraphics
{
    [Required, Doc("The soldier with the posters.")]
    public SceneObject SolldierBroken { get; set; } = null!;

    [Required, Doc("The soldier who looks for somebody else.")]
    public SceneObject SoldierFixed { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            // The &= can switch him off but not on.
            SolldierBroken.Active &= IsWon("w5-35");
        }
        else if (state == FsmStateWorld5Wanted.Action)
        {
            Play(ToIntro());
        }
    }

    private IEnumerable<Wait> ToIntro()
    {
        using (HoldInput())
        {
            // Not awaited: the wait of 4 runs from the start of this scroll of 1, which leaves
            // about 3 to look.
            ScrollTo(SolldierBroken, 1, Ease.InOutSine);
            yield return Wait.Seconds(4);
        }
        ScrollTo(Hero.Host, 1, Ease.InOutSine);
        Next(HighlightButton);
    }
}
