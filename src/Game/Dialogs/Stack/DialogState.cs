namespace TavinWendle;

/// <summary>Where a dialog stands in its life.</summary>
public enum DialogState
{
    None = 0,
    Began = 1,

    /// <summary>Wants to show while another dialog still moves.</summary>
    BeganWaiting = 2,
    StartShowAnimation = 3,

    /// <summary>Passed through at once on the way to <see cref="Displayed"/>.</summary>
    EndShowAnimation = 4,
    Displayed = 5,
    StartHideAnimation = 6,

    /// <summary>Asked to close, but may not move yet.</summary>
    StartHideAnimationWaiting = 7,
    EndHideAnimation = 8,
}

/// <summary>A dialog's state was set, whether or not it changed by that.</summary>
public sealed class DialogChangedStateEvent : GameEvent
{
    public required DialogBase Self;
}
