namespace TavinWendle;

/// <summary>Every level file must load, or its level could not be started.</summary>
public sealed class LevelsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        foreach (CheckedData file in content.Levels)
        {
            try
            {
                LevelConfig.Load(file.Name, file.Stored);
            }
            catch (Exception error)
            {
                content.Fault(file.Source, $"the level cannot be loaded: {error.Message}");
            }
        }
    }
}
