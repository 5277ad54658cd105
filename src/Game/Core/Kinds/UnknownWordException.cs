namespace TavinWendle;

/// <summary>A word in a file that means nothing to the game. Whoever checks the file can show where it stands.</summary>
public sealed class UnknownWordException(string word, string message) : FormatException(message)
{
    public string Word { get; } = word;
}
