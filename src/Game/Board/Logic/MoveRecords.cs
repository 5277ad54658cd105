namespace TavinWendle;

/// <summary>
/// What the steps of the board have recorded: for the rules to look up, and until the game has got what a record gives.
/// Gifts come in the order in which they land, however fast the player is, and also where nobody looks on.
/// </summary>
internal sealed class MoveRecords(GameBoard board)
{
    private readonly List<Entry> m_entries = [];
    private bool m_isGiving;

    public void Add(GameBoardAnimation record, StepDef step, int stepNumber) => m_entries.Add(new Entry(record, step, stepNumber));

    public IEnumerable<T> InStep<T>(StepDef step) where T : GameBoardAnimation =>
        m_entries.Where(entry => entry.Step == step).Select(static entry => entry.Record).OfType<T>();

    /// <summary>The next one that the player sees coming.</summary>
    public PieceType FlyingPiece => (NextGift()?.Record as IGift)?.FlyingPiece ?? PieceType.None;

    /// <summary>A new move begins. What is still on its way stays.</summary>
    public void Forget() => m_entries.RemoveAll(static entry => entry.Record is not IGift || entry.IsGiven);

    /// <summary>The player has seen it land. Asked again, nothing happens.</summary>
    public void Land(GameBoardAnimation record)
    {
        if (m_entries.Find(entry => entry.Record == record) is { } landed)
        {
            landed.HasLanded = true;
            Give();
        }
    }

    /// <summary>Without a view everything lands as soon as the move is over, prizes included.</summary>
    public void LandAll()
    {
        foreach (Entry entry in m_entries.FindAll(static entry => !entry.HasLanded))
        {
            entry.HasLanded = true;
            foreach (BonusDef prize in entry.Record.Prizes)
            {
                prize.Pay();
            }
        }
        Give();
    }

    private void Give()
    {
        // A gift may begin a step of its own, whose gifts come after all that wait here.
        if (m_isGiving)
        {
            return;
        }
        m_isGiving = true;
        try
        {
            while (NextGift() is { HasLanded: true } next)
            {
                next.IsGiven = true;
                ((IGift)next.Record).Give(board);
            }
        }
        finally
        {
            m_isGiving = false;
        }
    }

    private Entry? NextGift() => m_entries
        .Where(static entry => entry.Record is IGift && !entry.IsGiven)
        .MinBy(static entry => (entry.StepNumber, ((IGift)entry.Record).SecondsUntilLanding));

    private sealed class Entry(GameBoardAnimation record, StepDef step, int stepNumber)
    {
        public GameBoardAnimation Record { get; } = record;
        public StepDef Step { get; } = step;
        public int StepNumber { get; } = stepNumber;
        public bool HasLanded { get; set; }
        public bool IsGiven { get; set; }
    }
}
