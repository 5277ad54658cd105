namespace TavinWendle;

/// <summary>What a piece can be seen doing.</summary>
public enum AnimationStateType
{
    None = 0,
    Idle = 1,
    Action = 2,
    Match = 3,
    Levitation = 4,
    Tip = 5,
}

/// <summary>What begins and ends one of the piece's animations.</summary>
public sealed class AnimationStateDesc
{
    [Doc("Which state it is.")]
    public AnimationStateType Key { get; set; }

    [ContentName("start"), Doc("Called when the state begins.")]
    public Call? AnimationStartEvent { get; set; }

    [ContentName("end"), Doc("Called when the state ends.")]
    public Call? AnimationEndEvent { get; set; }
}

public partial class Piece
{
    [Doc("Its animations. A state that is not listed shows nothing.")]
    public List<AnimationStateDesc> States { get; set; } = [];

    public void RunAnimationState(AnimationStateType state) => Find(state)?.AnimationStartEvent?.Run();

    public void StopAnimationState(AnimationStateType state) => Find(state)?.AnimationEndEvent?.Run();

    private AnimationStateDesc? Find(AnimationStateType state) => States.Find(known => known.Key == state);
}
