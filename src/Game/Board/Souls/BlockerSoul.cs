namespace TavinWendle;

/// <summary>An obstacle that takes hits until it opens.</summary>
public abstract class BlockerSoul : PieceSoul
{
    public int MaxLevel { get; set; }

    /// <summary>The hits taken so far. Not part of the definition, so every clone carries its own.</summary>
    public int CurrentLevel { get; set; }

    /// <summary>The most hits that an obstacle of this class needs: the length of its durability bar.</summary>
    public virtual int GlobalMaxLevel => 4;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        MaxLevel = def!.GetValue<int>("keysCount");
    }

    /// <summary>False when it was already open.</summary>
    public virtual bool IncLevel(int count)
    {
        if (IsOpened())
        {
            return false;
        }

        CurrentLevel = Math.Min(MaxLevel, CurrentLevel + count);
        return true;
    }

    public virtual bool IsOpened() => CurrentLevel >= MaxLevel;

    /// <summary>Raises the level by the hits of the step. True when they opened it.</summary>
    protected bool TakeHits(List<int> countByMatchSteps)
    {
        bool wasFull = CurrentLevel == MaxLevel;
        IncLevel(countByMatchSteps.Sum());
        return CurrentLevel == MaxLevel && !wasFull;
    }

    protected T CloneWithLevel<T>(T copy) where T : BlockerSoul
    {
        CloneAs(copy).IncLevel(CurrentLevel);
        return copy;
    }
}
