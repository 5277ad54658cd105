namespace TavinWendle;

/// <summary>
/// A story object that shows a new state before it is kept. Then whoever has something to say in it speaks, the levels
/// that help light up, and what the object does of its own follows.
/// </summary>
public abstract class StoryLogic : MapFsmObject
{
    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        FsmState state = transition?.StateTo ?? FsmObject.CurrentState;
        UpdateGraphics(state, !isLoading);
        if (isLoading)
        {
            HighlightLevelsForCurrentStateIfExists(animated: false, noScroll: true);
            OnLoaded(state);
        }
        else
        {
            CompleteTransition(transition);
            Arrive(state);
        }
        UpdateTargetBubleStateIfExists();
        UpdateMapObjectQuestButtonIfExists();
    }

    /// <summary>A move with actions of its own is kept already, and may have led further.</summary>
    public override void ChangeStateAfterActions(FsmTransitionCompletedEvent e)
    {
        if (FsmObject.CurrentState == e.Transition.StateTo)
        {
            UpdateGraphics(e.Transition.StateTo, animated: true);
            Arrive(e.Transition.StateTo);
            UpdateTargetBubleStateIfExists();
            UpdateMapObjectQuestButtonIfExists();
        }
    }

    /// <summary>Each state is shown once.</summary>
    public virtual void UpdateGraphics(FsmState newState, bool animated)
    {
        if (newState != CurrentGraphicsState)
        {
            CurrentGraphicsState = newState;
            ShowState(newState, animated);
        }
    }

    /// <summary>The look of the state; animated, the scene in which it begins.</summary>
    protected abstract void ShowState(FsmState state, bool animated);

    /// <summary>The state was reached in play and is kept.</summary>
    protected virtual void OnEntered(FsmState state)
    {
    }

    /// <summary>The map was opened in this state.</summary>
    protected virtual void OnLoaded(FsmState state)
    {
    }

    private bool HasDialog(FsmState state) => GetComponents<MapDialogDef>().Any(def => def.AffectedStates.Contains(state));

    private void Arrive(FsmState state)
    {
        // What is due at once has carried the object on, and was told there.
        if (FsmObject.CurrentState == state)
        {
            // Beside a bubble, a portrait is a hint that comes when the bubble is closed.
            if (HasDialog(state))
            {
                ShowDialogForCurrentStateIfExists(false, null);
            }
            else
            {
                ShowBoberForCurrentStateIfExists();
            }
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        }
        OnEntered(state);
    }
}

/// <summary>The same with states by their names, for objects with a logic of their own.</summary>
public abstract class StoryLogic<TState> : StoryLogic where TState : struct, Enum
{
    protected sealed override void ShowState(FsmState state, bool animated) => Show(state.To<TState>(), animated);

    protected sealed override void OnEntered(FsmState state) => OnEntered(state.To<TState>());

    protected sealed override void OnLoaded(FsmState state) => OnLoaded(state.To<TState>());

    /// <inheritdoc cref="StoryLogic.ShowState"/>
    protected abstract void Show(TState state, bool animated);

    /// <inheritdoc cref="StoryLogic.OnEntered(FsmState)"/>
    protected virtual void OnEntered(TState state)
    {
    }

    /// <inheritdoc cref="StoryLogic.OnLoaded(FsmState)"/>
    protected virtual void OnLoaded(TState state)
    {
    }
}
