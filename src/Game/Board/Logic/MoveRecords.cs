namespace TavinWendle;

/// <summary>
/// What the steps of the board have recorded: for the rules to look up, and until a record that changes the game has landed.
/// These are applied in the order in which they land, however fast the player is, and also where nobody looks on.
/// </summary>
internal sealed class MoveRecords(GameBoard board)
{
    private readonly List<Entry> m_entries = [];
    private bool m_isApplying;

    public void Add(GameBoardAnimation record, StepDef step, int stepNumber) => m_entries.Add(new Entry(record, step, stepNumber));

    public IEnumerable<T> InStep<T>(StepDef step) where T : GameBoardAnimation =>
        m_entries.Where(entry => entry.Step == step).Select(static entry => entry.Record).OfType<T>();

    /// <summary>The next one that the player sees coming.</summary>
    public PieceType FlyingPiece => (NextToLand()?.Record as ILandingRecord)?.FlyingPiece ?? PieceType.None;

    /// <summary>A new move begins. What is still on its way stays.</summary>
    public void Forget() => m_entries.RemoveAll(static entry => entry.Record is not ILandingRecord || entry.IsApplied);

    /// <summary>The player has seen it land. Asked again, nothing happens.</summary>
    public void Land(GameBoardAnimation record)
    {
        if (m_entries.Find(entry => entry.Record == record) is { } landed)
        {
            landed.HasLanded = true;
            ApplyLanded();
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
        ApplyLanded();
    }

    private void ApplyLanded()
    {
        // A record may begin a step of its own, whose records come after all that wait here.
        if (m_isApplying)
        {
            return;
        }
        m_isApplying = true;
        try
        {
            while (NextToLand() is { HasLanded: true } next)
            {
                next.IsApplied = true;
                ((ILandingRecord)next.Record).Apply(board);
            }
        }
        finally
        {
            m_isApplying = false;
        }
    }

    private Entry? NextToLand() => m_entries
        .Where(static entry => entry.Record is ILandingRecord && !entry.IsApplied)
        .MinBy(static entry => (entry.StepNumber, ((ILandingRecord)entry.Record).SecondsUntilLanding));

    private sealed class Entry(GameBoardAnimation record, StepDef step, int stepNumber)
    {
        public GameBoardAnimation Record { get; } = record;
        public StepDef Step { get; } = step;
        public int StepNumber { get; } = stepNumber;
        public bool HasLanded { get; set; }
        public bool IsApplied { get; set; }
    }
}
