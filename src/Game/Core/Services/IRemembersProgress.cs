namespace TavinWendle;

/// <summary>A single of the running game that keeps something of the progress or of the data files in memory.</summary>
public interface IRemembersProgress
{
    /// <summary>Both have changed: the next use reads them anew.</summary>
    void Forget();
}
