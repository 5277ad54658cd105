namespace TavinWendle;

/// <summary>Lets the player tell friends of what was reached, and then the story goes on.</summary>
[ContentName("Share")]
public sealed class FsmSocialSharing : Component, IQuestStatePart, IQuestForce
{
    [Doc("The state in which it is offered.")]
    public FsmState State { get; set; } = FsmState.None;

    [Required, Doc("What is told."), ContentName("content")]
    public string ContentUid { get; set; } = "";

    [Required, Doc("The state that follows."), ContentName("next")]
    public FsmState NextState { get; set; } = FsmState.None;

    public IEnumerable<(FsmState From, FsmState To)> ForcedMoves => [(State, NextState)];

    public IEnumerable<(FsmState From, Call? Call)> CalledOperations => [];

    public void Join(FsmState state) => State = state;

    public void Share() => SocialUtils.ShowSharingDialog(ContentUid, () => Perform(GoOn()));

    private IEnumerable<Wait> GoOn()
    {
        using (this.HoldInput())
        {
            yield return Wait.Seconds(0.3f);
        }
        StoryVerbs.Next(NextState);
    }
}
