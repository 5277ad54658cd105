namespace TavinWendle;

/// <summary>
/// His last tap on a cell came a moment before anything could take it. On its own it may have been meant for what was shown. If he taps another cell
/// right after it, he had decided on two moves, and both are made.
/// </summary>
internal sealed class UnheardTap(UserInput input)
{
    // Since when nothing lies over the field.
    private readonly Sight m_free = new();
    private TapOnCell? m_tap;

    /// <summary>The present tap is the second one.</summary>
    public bool IsFollowed => EventSystem.Pointer.HasOnlySlipped && input.FindCell(Input.Pointer) is { } cell && FindBefore(new TapOnCell(input, cell)) is not null;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        if (DialogsController.Instance.GetCountDialogs() > 0)
        {
            m_free.Begin();
        }
    }

    /// <summary>The present tap comes too early for whatever is shown.</summary>
    public void Remember()
    {
        if (input.FindCell(Input.Pointer) is { } cell && !input.TapThroughWindow.IsRepeated)
        {
            TapOnCell tap = new(input, cell);
            if (FindBefore(tap) is not null)
            {
                tap.Keep();
            }
            else
            {
                m_tap = tap;
            }
        }
    }

    /// <summary>The present tap was where the goals have just been. If he could have seen them go, he may already have begun.</summary>
    public void RememberBehindGoals()
    {
        if (GameManager.Instance.GameBoard.CurrentStep == 0 && m_free.WasSeen(Sight.OfLight))
        {
            Remember();
        }
    }

    /// <summary>The first of the two moves, if this is the second.</summary>
    public TapOnCell? FindBefore(TapOnCell tap)
    {
        TapOnCell?[] taps = [m_tap, EarlyTap.Waiting as TapOnCell];
        return Array.Find(taps, before => before?.IsPlannedWith(tap) == true);
    }
}
