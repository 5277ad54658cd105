using Config;

namespace TavinWendle;

/// <summary>All sound effects of the game. They play while the player has sounds switched on.</summary>
public static partial class GameSoundManager
{
    private const int MostCopies = 9;
    private const string HintForMatch = "hint_match";
    private const string TomatoesLoop = "tomatoes_loop";
    private const string BlockedMan = "blocked_man";

    /// <summary>A drop was refused because the cell's chest stands open: the next refusal makes no sound.</summary>
    public static bool IsChestOpen
    {
        get => RunningGame.Single<State>().IsChestOpen;
        set => RunningGame.Single<State>().IsChestOpen = value;
    }

    private static AudioManager? Player => IsSoundOn ? AudioManager.Instance : null;

    private static bool IsSoundOn => UserManager.Instance.GetValue(UMFields.SOUND);

    public static void PlaySound(string clipName, float volume = 1, bool isLoop = false, float delay = 0, float playFromTime = 0)
    {
        if (isLoop)
        {
            Player?.PlayClipLooped(clipName, AudioPlayMode.ForcePlay, 0);
        }
        else
        {
            Player?.PlayClipLimit(clipName, volume, delay, MostCopies, playFromTime);
        }
    }

    /// <summary>For sounds that must not pile up: two copies at most.</summary>
    public static void PlaySoundLimit(string clipName) => Player?.PlayClipLimit(clipName, 1);

    public static void PlayUIDialoguesEffect(Type dialog, bool isShow)
    {
        switch (dialog.Name)
        {
            case "DialogEventGameIntro" or "DialogLoading" or "WinSceneDialog" or "DialogBuyInventory":
                break;
            case "TutorialBober" or "TextBober" or "TutorialMessage":
                PlayIf(isShow, "dialogue_char");
                break;
            case "LevelCompleted":
                PlayIf(isShow, "win_epic");
                break;
            case "WellDone" or "WellDoneEventGame":
                PlayIf(isShow, "win_welldone");
                break;
            default:
                PlayClip("dialogue_ui");
                break;
        }
    }

    public static void PlayRewardEffect(CurrencyType currency)
    {
        switch (currency)
        {
            case CurrencyType.Coin or CurrencyType.PiggyGold:
                PlayCoinEffect();
                break;
            case CurrencyType.SpecialWater:
                PlaySplash();
                break;
            case CurrencyType.VazaCrystal or CurrencyType.VazaSaw or CurrencyType.VazaJohn
                or CurrencyType.BoosterClonePiece or CurrencyType.BoosterLevelUp or CurrencyType.Moves:
                PlayClip("buy_bonus");
                break;
            default:
                PlayClip("reward_other");
                break;
        }
    }

    public static void PlayMatchEffect(bool isSuper, bool isCombo)
    {
        PlayIf(isSuper || isCombo, "amazing");
        if (isSuper)
        {
            PlayBreakBlockEffect();
        }
    }

    /// <summary>The chime of a merge, and then the piece that it makes: the higher that is, the more instruments join in.</summary>
    /// <param name="newPiece">What the merge makes.</param>
    /// <param name="secondsUntilItStands">From the chime on.</param>
    public static void PlayMatchEffect(PieceType newPiece, float secondsUntilItStands)
    {
        PlayMatchEffect();
        IReadOnlyList<PieceType> chain = PieceTypeUtils.PieceIsB(newPiece) ? PieceTypeUtils.BPieces : PieceTypeUtils.APieces;
        if (chain.Contains(newPiece))
        {
            int steps = chain.TakeWhile(piece => piece != newPiece).Count();
            PlaySound(steps switch { <= 1 => "match_body_0", 2 => "match_body_1", 3 => "match_body_2", _ => "match_body_3" }, delay: secondsUntilItStands);
        }
    }

    public static void PlayExplosionEffect(bool isVolumeRandom) =>
        PlaySound("win_firework", isVolumeRandom ? 1f / RandomUtils.IntRangeRandom(1, 4) : 1);

    public static void PlayIncorrectEffect()
    {
        PlayIf(!IsChestOpen, "incorrect");
        IsChestOpen = false;
    }

    /// <summary>Something else may have said no to the same tap.</summary>
    public static void PlayIncorrectEffectOnce()
    {
        if (AudioManager.Instance?.ClipIsPaying("incorrect") == false)
        {
            PlayIncorrectEffect();
        }
    }

    public static void PlayBlockedManEffect() => PlayIf(AudioManager.Instance?.ClipIsPaying(BlockedMan) == false, BlockedMan);

    public static void PlayHintForMatchEffect()
    {
        StopHintForMatchEffect();
        PlaySound(HintForMatch, isLoop: true);
    }

    // Loops can be stopped whatever the player's setting is by now.
    public static void StopHintForMatchEffect() => AudioManager.Instance?.StopClip(HintForMatch);

    public static void PlayTomatoesLoopEffect() => PlaySound(TomatoesLoop, isLoop: true);

    public static void StopTomatoesLoopEffect() => AudioManager.Instance?.StopClip(TomatoesLoop);

    public static void PlayWinEpic(float delay) => PlaySound("win_epic", delay: delay);

    public static void PlayLevelLost() => PlaySound("level_lost");

    private static void PlayClip(string clipName) => PlaySound(clipName);

    private static void PlayIf(bool condition, string clipName)
    {
        if (condition)
        {
            PlaySound(clipName);
        }
    }

    private sealed class State
    {
        public bool IsChestOpen { get; set; }
    }
}
