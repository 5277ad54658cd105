namespace TavinWendle;

// Their operations are called by frames of map animations.

public sealed class ShieldSoundPlaer : Component
{
    public void PlayArrow() => GameSoundManager.PlayArrowWinEffect();

    public void PlayCrack() => GameSoundManager.PlayCrackWinEffect();
}

public sealed class FlagSoundPlaer : Component
{
    public void PlaySound() => GameSoundManager.PlayTargetCompleteEffect();
}

public sealed class TomatoesSoundPlayer : Component
{
    public void PlayTomato() => GameSoundManager.PlayTomatoesThrowEffect();
}

public sealed class TorchesSoundPlaer : Component
{
    public void PlaySound() => GameSoundManager.PlayTorchEffect();
}

public sealed class MineSoundPlayer : Component
{
    public void PlayCrack() => GameSoundManager.PlayMineCrackEffect();

    public void PlayShowStone() => GameSoundManager.PlayInstallationFiguresEffect();
}
