namespace TavinWendle;

/// <summary>Lets an object come and go with a clip of its own.</summary>
public sealed class AnimationStarter : Component
{
    public enum StateType
    {
        Show = 0,
        Idle = 1,
        Hide = 2,
        Randome = 3,
    }

    /// <summary>What is played for one occasion.</summary>
    public sealed class AnimationState
    {
        [Doc("The occasion.")]
        public StateType StateType { get; set; }

        [Doc("The clip.")]
        public string Clip { get; set; } = "";

        [Doc("It is over when the clip is; otherwise after the delay.")]
        public bool ExecuteAfterAnimation { get; set; } = true;

        [Doc("Seconds.")]
        public float Delay { get; set; }
    }

    [Doc("Plays the clips.")]
    public ClipPlayer? Animation { get; set; }

    [Doc("The occasions."), ContentName("on")]
    public List<AnimationState> Clips { get; set; } = [];

    public bool CanHide() => Find(StateType.Hide) is not null;

    public void ShowWithAnimation(Action? callback)
    {
        if (Find(StateType.Show) is { } state)
        {
            ExecuteState(state, callback);
        }
        else
        {
            callback?.Invoke();
        }
    }

    /// <summary>Nobody is called if there is no clip for it.</summary>
    public void HideWithAnimation(Action? callback)
    {
        if (Find(StateType.Hide) is { } state)
        {
            ExecuteState(state, callback);
        }
    }

    /// <summary>Neighbours must not move as one.</summary>
    public void TryRandomeSpeed()
    {
        if (Find(StateType.Randome) is { Clip.Length: > 0 } state)
        {
            Animation?.SetSpeed(state.Clip, RandomUtils.FloatRange(0.8f, 1.2f));
        }
    }

    private void ExecuteState(AnimationState state, Action? callback)
    {
        if (state.Clip.Length > 0)
        {
            Animation?.Play(state.Clip);
        }
        float wait = state.ExecuteAfterAnimation ? Animation?.LengthOf(state.Clip) ?? 0 : state.Delay;
        if (wait == 0)
        {
            callback?.Invoke();
        }
        else if (callback is not null)
        {
            CoroutineExecuter.Execute(callback, wait);
        }
    }

    private AnimationState? Find(StateType type) => Clips.Find(state => state.StateType == type);
}
