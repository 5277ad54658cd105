namespace TavinWendle;

/// <summary>Somebody who feels with a thing of the map: shows each feeling once, until another one comes.</summary>
public abstract class Neighbour<TState> : Component where TState : struct, Enum
{
    private TState m_state;

    /// <summary>As what a feeling is kept: the same one is not shown again.</summary>
    protected virtual TState Remember(TState state) => state;

    protected void Feel(TState state)
    {
        if (!EqualityComparer<TState>.Default.Equals(state, m_state))
        {
            m_state = Remember(state);
            StoryVerbs.Trigger(Host, $"{state}");
        }
    }
}

/// <summary>The sheep by the bridge.</summary>
public sealed class SheepAnimationController : Neighbour<SheepAnimationState>
{
    protected override void OnCreated() => this.Hear<ChangeSheepAnimationStateEvent>(e => Feel(e.State));
}

/// <summary>The old man by the bridge. Once he has left, nothing reaches him.</summary>
public sealed class OldmanAnimationController : Neighbour<OldManAnimationState>
{
    protected override void OnCreated() => this.Hear<ChangeOldManAnimationStateEvent>(e =>
    {
        if (Host.IsActive)
        {
            Feel(e.State);
        }
    });
}
