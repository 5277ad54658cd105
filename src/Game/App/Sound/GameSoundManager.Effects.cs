namespace TavinWendle;

// One operation for each sound effect that the game knows by name.
public static partial class GameSoundManager
{
    public static void PlayLightningEffect() => PlayClip("lightning");

    public static void PlayMatchEffect() => PlayClip("match");

    public static void PlayPoupsEffect() => PlayClip("popup");

    public static void PlayBreakBlockEffect() => PlaySoundLimit("combo_quake");

    public static void PlayBreakSwampEffect() => PlaySoundLimit("break_swamp");

    public static void PlaySwampAddEffect() => PlaySoundLimit("swamp_add");

    public static void PlayCloudsMoveEffect() => PlaySoundLimit("clouds_move");

    public static void PlayBreakIceblockEffect() => PlaySoundLimit("break_iceblock");

    public static void PlayBlizzardAddStartEffect() => PlaySoundLimit("Blizzard_1");

    public static void PlayBlizzardAddFinishEffect() => PlaySoundLimit("Blizzard_2");

    public static void PlayButtonClickEffect() => PlayClip("button");

    public static void PlayTargetCompleteEffect() => PlayClip("target");

    public static void PlayWinWelldoneEffect() => PlayClip("win_welldone");

    public static void PlayExplosionObjectsEffect() => PlayClip("win_explode");

    public static void PlayTargetSpawnEffect() => PlayClip("dialogue_char");

    public static void PlayInstallationFiguresEffect() => PlayClip("figure_set");

    public static void PlayFlowersEffect() => PlayClip("flowers");

    public static void PlayTorchEffect() => PlayClip("torch");

    public static void PlayMatchCrystalEffect() => PlayClip("match_crystal");

    public static void PlayAddKeyEffect() => PlayClip("key_add");

    public static void PlayOpenChestEffect() => PlayClip("chest_open");

    public static void PlayCloudsFadeOutEffect() => PlayClip("clouds_off");

    public static void PlayMovementOnMapEffect() => PlayClip("move");

    public static void PlayHintForSheriff() => PlayClip("hint_match");

    public static void PlayBuildHouseEffect() => PlayClip("build");

    public static void PlayBuildObjectEffect() => PlayClip("repair_process");

    public static void PlayCongratulateEffect() => PlayClip("repair_congrats");

    public static void PlayBuildObjectSpinEffect() => PlayClip("spin");

    /// <summary>Whoever hurries the scene comes to the flash before their end.</summary>
    public static void StopBuildObjectEffects()
    {
        AudioManager.Instance?.StopClip("repair_process");
        AudioManager.Instance?.StopClip("spin");
    }

    public static void PlayСannonShotEffect() => PlayClip("fire");

    public static void PlayArmyHitEffect() => PlayClip("army_hit");

    public static void PlayCoinEffect() => PlayClip("win_coinfall");

    public static void PlayBearAttackEffect() => PlayClip("bear_attack");

    public static void PlayBearFightkEffect() => PlayClip("bear_fight");

    public static void PlayBearRoarEffect() => PlayClip("bear_roar");

    public static void PlayBombExplosionEffect() => PlayClip("explosion");

    public static void PlayShipSailEffect() => PlayClip("ship_sail");

    public static void PlaysheriffHideEffect() => PlayClip("sheriff_hide");

    public static void PlayWickBurnEffect() => PlayClip("wick_burn");

    public static void PlayArrowWinEffect() => PlayClip("win_arrows");

    public static void PlayCrackWinEffect() => PlayClip("win_crack");

    public static void PlayWagonEffect() => PlayClip("wagon");

    public static void PlayDestroyStatueEffect() => PlayClip("destroy_2");

    public static void PlayMinersFightkEffect() => PlayClip("miners_fight");

    public static void PlayMineFallEffect() => PlayClip("mine_fall");

    public static void PlayMineCrackEffect() => PlayClip("mine_crack");

    public static void PlayArrowsFlyEffect() => PlayClip("arrows_fly");

    public static void PlayTomatoesThrowEffect() => PlayClip("tomatoes_throw");

    public static void PlaySoldierStepEffect() => PlayClip("mine_soldier_1");

    public static void PlayIntroWorld2() => PlayClip("ship_collapse");

    public static void PlaySplash() => PlayClip("splash");

    public static void PlayFalldownFlag() => PlayClip("dialogue_char");

    public static void PlayBlackknightRunEffect() => PlayClip("blackknight_run");

    public static void PlayBlackknightYellEffect() => PlayClip("blackknight_yell");

    public static void PlayCharAppearEffect() => PlayClip("char_appear");

    public static void PlayFrogEffect() => PlayClip("frog");

    public static void PlayRaftEffect() => PlayClip("raft");

    public static void PlayWolvesWhineEffect() => PlayClip("wolves_whine");

    public static void PlayWolvesFallEffect() => PlayClip("wolves_fall");

    public static void PlayTreeCutEffect() => PlayClip("tree_cut");

    public static void PlayTrapHornEffect() => PlayClip("trap_horn");

    public static void PlayTrapNetEffect() => PlayClip("trap_net");

    public static void PlayGatCloseEffect() => PlayClip("gate_close");

    public static void PlayGateOpenEffect() => PlayClip("gate_open");

    public static void PlayGateDestroy() => PlayClip("gate_destroy");

    public static void PlayGateLifting() => PlayClip("gate_lifting");

    public static void PlayBarrelsDrop() => PlayClip("barrels_drop");

    public static void PlaySheriffAvalanche() => PlayClip("sheriff_avalanche");

    public static void PlayCloneEffect() => PlayClip("clone");

    public static void PlayLevelUpEffect() => PlayClip("level_up");

    public static void PlayMountain() => PlayClip("Mountain");

    public static void PlayFrozenLake() => PlayClip("Lake");

    public static void PlayClimbdown() => PlayClip("Climbdown");

    public static void PlayGeysers() => PlayClip("Geysers");

    public static void PlayGranary1_part1() => PlayClip("Granary1_part1");

    public static void PlayGranary1_part2() => PlayClip("Granary1_part2");

    public static void PlayCarouselMechanics() => PlayClip("CarouselMechanics");

    public static void PlayInstallationGboxEffect() => PlayClip("figure_set");

    /// <summary>After the piece of the move has knocked.</summary>
    public static void PlayFewMovesEffect() => PlaySound("moves_few", delay: 0.3f);

    public static void PlayBandNoteEffect() => PlayClip("band_note");

    public static void PlayBandMelodyEffect() => PlayClip("band_melody");

    public static void PlayOpenGboxEffect() => PlayClip("chest_open");
}
