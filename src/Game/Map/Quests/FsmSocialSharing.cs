namespace TavinWendle;

/// <summary>Lets the player tell friends of what was reached, and then the story goes on.</summary>
[ContentName("Share")]
public sealed class FsmSocialSharing : Component, IQuestStatePart, IQuestForce
{
    private FsmState m_state = FsmState.None;

    [Required, Doc("What is told."), ContentName("content")]
    public string ContentUid { get; set; } = "";

    [Required, Doc("The state that follows."), ContentName("next")]
    public FsmState NextState { get; set; } = FsmState.None;

    public IEnumerable<(FsmState From, FsmState To)> ForcedMoves => [(m_state, NextState)];

    public IEnumerable<(FsmState From, Call? Call)> CalledOperations => [];

    public void Join(FsmState state) => m_state = state;

    public void Share()
    {
        Logger.Log("FsmSocialSharing: Share");
        SocialUtils.ShowSharingDialog(ContentUid, () => Perform(GoOn()));
    }

    private IEnumerable<Wait> GoOn()
    {
        using (this.HoldInput())
        {
            yield return Wait.Seconds(0.3f);
        }
        StoryVerbs.Next(NextState);
    }
}
