namespace TavinWendle;

public enum QuestType { Collect, Well }

/// <summary>What a quest is about.</summary>
public sealed record QuestDef(string Name, QuestType QuestType, CurrencyType CurrencyType, bool SkipGeneration);

public sealed class QuestsGenerator : Component;
