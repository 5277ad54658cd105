namespace TavinWendle;

/// <summary>
/// Whoever taps through a speech, a window or a merge taps once too often, or a few times. The taps right after it at the same place are no moves, and
/// no answers to the light of the piece that floats by now. Neither is any other tap before the player can have seen that light.
/// </summary>
internal sealed class TapThroughWindow
{
    private readonly Sight m_boardIsFree = new();
    private readonly Sight m_light = new();
    private readonly Sight m_merge = new();
    private readonly Sight m_lastTap = new();
    private Vector2? m_lastPlace;
    private Vector2 m_placeOfTap;
    private bool m_isPauseDue;
    private bool m_wasRising;
    private bool m_isMergeKnown;

    // He taps the next piece before he taps its cell, though it is in his hand already.
    private bool m_takesUpPieces;

    // He has not tapped for a while before. Whoever taps on all the time may only be impatient.
    private bool m_isSingle;

    /// <summary>The present touch was still meant for the window, or for what was to be seen before the piece floated.</summary>
    public bool IsTooMany { get; private set; }

    /// <summary>It was meant for the window.</summary>
    public bool IsRepeated { get; private set; }

    /// <summary>The level begins, and the player has not looked at the board yet. What he taps may be meant for the window that led here.</summary>
    public bool IsBoardNew { get; private set; } = true;

    /// <summary>The cells shine to which a merged piece may go. It will float in a moment.</summary>
    public bool IsLit { get; private set; }

    /// <summary>Whoever knows that merged pieces float sees by the merge what will shine, and taps there at once.</summary>
    public bool IsStepForeseen => IsFloatingKnown && !IsRepeated;

    /// <summary>
    /// He taps the cell where his piece has merged, to put it down. A double click only lays it. Whoever has put down only a few is less sure of himself:
    /// he looks first.
    /// </summary>
    public bool IsPutDownForeseen => m_isMergeKnown && !IsRepeated && !Input.IsClickedAgain
        && (IsFloatingKnown ? m_merge.WasSeen(Sight.OfLight) : HintHabits.IsPractised(HintHabits.Floating) && m_isSingle && m_merge.WasSeen(Sight.OfThing));

    /// <summary>When he taps the stump, he means the button that will be there, and not the next piece, which lies there until then.</summary>
    public bool IsButtonKnown => IsFloatingKnown && !m_takesUpPieces;

    /// <summary>He taps where the button will be that puts it down.</summary>
    public bool IsButtonForeseen => IsMergeWatched || (IsButtonKnown && !IsRepeated);

    /// <summary>He has laid his piece, looked, and knows what comes.</summary>
    public bool IsMergeWatched => IsStepForeseen && m_isSingle && m_merge.WasSeen(Sight.OfLight);

    /// <summary>Pieces merge, and what they make will float.</summary>
    public static bool IsSomethingRising => GameManager.Instance.GameBoard is { IsLevitationOnLastStep: true, Respawn.FloatsOver: null };

    private static bool IsFloatingKnown => HintHabits.IsKnown(HintHabits.Floating);

    /// <summary>Whoever knows it has waited for it.</summary>
    private static double SecondsToSeeLight => IsFloatingKnown ? 0 : Sight.OfLight;

    /// <summary>A booster can be used now that is new to the player. Whoever has tapped on all the while hasn't seen it, and means it only after a pause.</summary>
    public void AskForPause() => m_isPauseDue = true;

    public void ShowLight() => IsLit = true;

    public void Watch(Turn turn)
    {
        bool isRising = IsSomethingRising;
        IsLit &= isRising;
        if (isRising && !m_wasRising)
        {
            m_merge.Begin();
        }
        m_wasRising = isRising;
        // Whoever has pressed before it floats may let go afterwards.
        m_isMergeKnown = isRising || (m_isMergeKnown && GameManager.Instance.GameBoard.Respawn?.FloatsOver is not null);
        if (isRising && !IsLit)
        {
            m_light.Begin();
            // A finger that is down already has not seen it either.
            IsTooMany |= Input.Touches.Count > 0;
        }
        if (isRising || turn is Turn.Window or Turn.Speech or Turn.Nobody or Turn.Show)
        {
            m_boardIsFree.Begin();
        }
        // Whoever has listened to somebody there has seen it.
        IsBoardNew &= turn != Turn.Speech && !m_boardIsFree.Lasts(Sight.OfSentence);
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..])
        {
            // What he taps while a window leaves may be meant for what lies behind it.
            bool isForWindow = turn is Turn.Window or Turn.Speech && DialogsController.Instance.GetLastDialog() is not { IsOnWayOut: true };
            bool isAnotherForWindow = !isForWindow && IsAnotherForWindow();
            m_isSingle = m_lastTap.WasSeen(Sight.OfThing);
            m_isPauseDue &= !m_isSingle && Input.IsPointerAt(m_placeOfTap);
            m_takesUpPieces |= turn == Turn.Player && GameManager.Instance.GameBoard.Respawn is { FloatsOver: null } stump
                && stump.GetComponent<TouchArea>()?.Contains(Camera.Main.ToWorld(Input.Pointer).AsVector2()) == true;
            m_placeOfTap = Input.Pointer;
            IsRepeated = isAnotherForWindow || m_isPauseDue;
            IsTooMany = (m_isMergeKnown && !m_light.WasSeen(SecondsToSeeLight)) || IsRepeated;
            // After a pause he may tap too soon once. If he taps there again, he means it.
            m_lastPlace = isForWindow || (isAnotherForWindow && !m_isSingle) ? Input.Pointer : null;
        }
        if (Input.HasPressed)
        {
            m_lastTap.Begin();
        }
        if (IsTooMany && turn is not (Turn.Window or Turn.Speech) && Input.Touches is [{ Phase: not TouchPhase.Ended }, ..])
        {
            Input.RefuseClick();
        }
    }

    /// <summary>Unless he has looked on since his last tap. That may have laid a piece which merges there by now.</summary>
    private bool IsAnotherForWindow() => m_lastPlace is { } last && !m_boardIsFree.WasSeen(Sight.OfThing) && !m_lastTap.WasSeen(Sight.OfHaste) && Input.IsPointerAt(last);
}
