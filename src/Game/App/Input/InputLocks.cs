namespace TavinWendle;

/// <summary>Locks of the player's input that a component takes in one place and gives back in another. They end with it.</summary>
public sealed class InputLocks(Component who)
{
    private readonly Stack<IDisposable> m_taken = [];

    public bool IsAnyTaken => m_taken.Count > 0;

    public void Take() => m_taken.Push(who.HoldInput());

    /// <summary>Gives one back, if there is one.</summary>
    public void GiveBack()
    {
        if (m_taken.TryPop(out IDisposable? taken))
        {
            taken.Dispose();
        }
    }

    public void GiveBackAll()
    {
        while (IsAnyTaken)
        {
            GiveBack();
        }
    }
}
