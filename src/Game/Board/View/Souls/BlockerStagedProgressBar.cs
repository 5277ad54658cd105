namespace TavinWendle;

/// <summary>Shows how much an obstacle still stands: one picture for each stage, the last for the strongest.</summary>
public class BlockerStagedProgressBar : Component, IDefaultProgressBar
{
    private const float SecondsToFade = 0.3f;

    [Doc("The pictures, the weakest first.")]
    public List<SpriteRenderer> Stages { get; set; } = [];

    /// <summary>The stage that is shown; -1 is none.</summary>
    public int CachedCurrentLevel { get; set; } = -1;

    /// <summary>So many merges are seen before the last one.</summary>
    public virtual int MergesBeforeLast => CachedCurrentLevel;

    /// <summary>The stage below which it does not go.</summary>
    protected virtual int Lowest => -1;

    public virtual void Init(float currentProgress, float maxProgress) => ShowOnly(StageOf(currentProgress, maxProgress));

    public virtual void UpdateProgress(float currentProgress, float maxProgress) => UpdateProgressByLevel(StageOf(currentProgress, maxProgress));

    /// <summary>Goes down to a stage; never up.</summary>
    public virtual void UpdateProgressByLevel(int level)
    {
        int target = Math.Clamp(level, Lowest, Stages.Count - 1);
        if (target >= CachedCurrentLevel)
        {
            return;
        }
        Tweens.Complete(this);
        for (int i = 0; i < Stages.Count; i++)
        {
            SpriteRenderer stage = Stages[i];
            if (i == target)
            {
                stage.Host.Active = true;
                stage.Alpha = 0;
                stage.FadeTo(1, SecondsToFade).Id(this);
            }
            else if (stage.Host.Active)
            {
                stage.FadeTo(0, SecondsToFade).Id(this).OnEnd(() => stage.Host.Active = false);
            }
        }
        OnChangeProgress(CachedCurrentLevel, target);
        CachedCurrentLevel = target;
    }

    /// <summary>Goes down by one stage at once, without a spark.</summary>
    public void JumpDown() => ShowOnly(Math.Max(Lowest, CachedCurrentLevel - 1));

    public virtual void OnChangeProgress(int current, int target) { }

    private protected void ShowOnly(int index)
    {
        Tweens.Kill(this);
        for (int i = 0; i < Stages.Count; i++)
        {
            Stages[i].Host.Active = i == index;
            Stages[i].Alpha = 1;
        }
        CachedCurrentLevel = index;
    }

    private int StageOf(float current, float max) => (int)(-1 + (Stages.Count * Math.Clamp(Math.Max(current, 0) / max, 0, 1)));
}

public sealed class WallBlockerStagedProgressBar : BlockerStagedProgressBar
{
    public override void OnChangeProgress(int current, int target) =>
        ParticleFactory.Instance.Play(ParticleNames.E2DestructionEffect, Host.Position with { Z = 0 });
}

public sealed class IceBlockerStagedProgressBar : BlockerStagedProgressBar
{
    public override void OnChangeProgress(int current, int target) =>
        ParticleFactory.Instance.Play(ParticleNames.E3DestructionEffect, Host.Position with { Z = 0 });
}

/// <summary>A sprout has a picture for each number of merges that it still waits for.</summary>
public sealed class SproutStagedProgressBar : BlockerStagedProgressBar
{
    public override int MergesBeforeLast => CachedCurrentLevel - 1;

    /// <summary>A sprout stays a bud until it bursts open.</summary>
    protected override int Lowest => 1;

    public override void Init(float currentProgress, float maxProgress) => ShowOnly((int)currentProgress);
}
