namespace TavinWendle;

/// <summary>Lights the levels that give what a special event or a monument needs.</summary>
public sealed class SpecialLevelsHighlighter : LevelsHighlighter
{
    public void Highlight(CurrencyType currencyType)
    {
    }

    public bool IsLevelHighlightedNow(string levelId, CurrencyType currency, out int stage)
    {
        stage = 0;
        return false;
    }

    public void ClearAllHighlight(bool clearCache)
    {
    }
}

/// <summary>Leads the event game on the map from stage to stage.</summary>
public sealed class SpecialEventStateController : Component;
