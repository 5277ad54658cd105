namespace TavinWendle;

/// <summary>A single of the running game that keeps something of the progress or of the data files in memory.</summary>
public interface IRemembersProgress
{
    /// <summary>Both have changed: the next use reads them anew.</summary>
    void Forget();

    /// <summary>The progress is about to be saved: what it still lacks is written into it now.</summary>
    void WriteBack()
    {
    }
}
