namespace TavinWendle;

/// <summary>Shows over the pin of a level what it gives, or takes that away.</summary>
public sealed class ToggleLevelAwardBubbleEvent : GameEvent
{
    public string Level = "";
    public int Stage;

    /// <summary>Only the currency is shown; the amount doesn't matter.</summary>
    public Price? Award;

    /// <summary>Shown where there is no award.</summary>
    public string CustomIcon = "";

    public bool IsEnabled;

    /// <summary>Takes away only a bubble that shows the currency of the award.</summary>
    public bool RespectCurrencyType;

    /// <summary>The pin is no longer lit either.</summary>
    public bool ClearHighlight;
}
