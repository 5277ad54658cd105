namespace TavinWendle;

/// <summary>A scene of the village theatre. Its clip moves the actors and tells each of them what to do.</summary>
public sealed class TheatrePlay : Component
{
    /// <summary>"boy:Run" lets the actor on the place called boy run.</summary>
    public void Cue(string cue)
    {
        if (cue.Split(':') is [var place, var move] && Host.Find(place)?.Find<Animator>() is { } actor)
        {
            actor.SetTrigger(move);
        }
    }
}
