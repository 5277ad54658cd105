namespace TavinWendle;

/// <summary>The view of an obstacle that takes hits.</summary>
public interface IBlockerSoulPiece
{
    BlockerStagedProgressBar DurabilityProgressBar { get; }

    /// <summary>Called when the hits of a move have been seen.</summary>
    void UpdateView();
}
