using Config;
using Social;

namespace TavinWendle;

/// <summary>
/// Two saved games, one player: he keeps that of this device or takes the one that waits in his account. Closing it
/// leaves both as they are.
/// </summary>
public sealed partial class DialogSync : DialogGeneric2
{
    private const float PollSeconds = 0.5f;
    private const float SecondsBeforeChange = 0.5f;
    private const float SecondsOfLoading = 0.3f;

    private DialogSyncDef m_def = new();

    [Required, Doc("What has been found.")] public Text Message { get; set; } = null!;
    [Required, Doc("How old the copy is.")] public Text TitleSecond { get; set; } = null!;
    [Required, Doc("Its land and level.")] public Text LabelLevel { get; set; } = null!;
    [Required, Doc("Over its goods.")] public Text LabelResourses { get; set; } = null!;
    [Required, Doc("Over its boosters.")] public Text LabelBoosters { get; set; } = null!;
    [Required, Doc("Its coins.")] public Text CountCoins { get; set; } = null!;
    [Required, Doc("Its building stones.")] public Text CountStone { get; set; } = null!;
    [Required, Doc("Its crystals.")] public Text CountGem { get; set; } = null!;
    [Required, Doc("Its saws.")] public Text CountLightning { get; set; } = null!;
    [Required, Doc("Its calls for John.")] public Text CountJonh { get; set; } = null!;
    [Required, Doc("Its doubles.")] public Text CountClonePiece { get; set; } = null!;
    [Required, Doc("Its level-ups.")] public Text CountLevelUp { get; set; } = null!;
    [Required, Doc("On the button that keeps this device's game.")] public Text LabelBtnLocal { get; set; } = null!;
    [Required, Doc("On the button that takes the copy.")] public Text LabelBtnReplace { get; set; } = null!;

    /// <summary>Opens as soon as its pictures are there; false if the copy is of no use.</summary>
    public static bool CreateAndShow(DialogSyncDef def, bool doNotShowErrorMessagebox)
    {
        if (!CheckServerConfig(def, doNotShowErrorMessagebox))
        {
            return false;
        }
        Opening opening = RunningGame.Single<Opening>();
        Tweens.Kill(opening.AnimationId);
        Tweens.Sequence(opening.AnimationId).Delay(PollSeconds).Then(() =>
        {
            // What opens in a scene that is being left would go with it. The last choice may still be on its way out.
            if (VariantLoader.Instance is { IsCommonLoaded: false } || SceneTransition.Instanse is { Panel.Active: true }
                || Scene.Find<DialogSync>() is { CurrentDialogState: > DialogState.Displayed })
            {
                return;
            }
            Tweens.Kill(opening.AnimationId);
            if (Scene.Find<DialogSync>() is null)
            {
                Open(def);
            }
        }).Loops(Tween.Endless);
        return true;
    }

    private static void Open(DialogSyncDef def) => CreateCanvasAndCreateDialog("Dialogs/DialogSync").Find<DialogSync>()!.Init(def);

    /// <summary>Whether this game can read the copy. The player is told if not.</summary>
    public static bool CheckServerConfig(DialogSyncDef def, bool doNotShowErrorMessagebox)
    {
        string? error = SavedGame.Read(def.PendingProgress?.ConfigText, out _);
        if (error is not null && !doNotShowErrorMessagebox)
        {
            StandardDialogsFactory.ShowError(Translate(error));
        }
        return error is null;
    }

    public void Init(DialogSyncDef def)
    {
        m_def = def;
        SavedGame.Read(def.PendingProgress!.ConfigText, out SavedGame? game);
        Show(game!);
        Scenes map = ScenesManager.GetSceneEnumFromString(game!.Progress.GetValue(UMFields.MAP_CURRENT_SCENE, ""));
        def.SceneToLoadOnCloudSync = map == Scenes.Unknown ? Scenes.Main : map;
        SetCallbackOnCloseButton(ProcessOnCancel);
    }

    /// <summary>Offers the present game as if it were a copy.</summary>
    public static void DebugShow() => Open(new DialogSyncDef
    {
        PendingProgress = new PendingProgress { ConfigText = UserManager.Instance.Serialize("config"), TimeSpan = new TimeSpan(2, 14, 32, 15) },
    });

    /// <summary>Both buttons, by the name of what was pressed.</summary>
    public void OnClick(string name)
    {
        GameSoundManager.PlayButtonClickEffect();
        bool isLocal = name == "ButtonLocal";
        string question = isLocal ? "sync.dlg.use.local.confirm" : "sync.dlg.use.cloud.confirm";
        Action? chosen = null;
        StandardDialogsFactory.ShowWithTitleMessageAndTwoButtons(
            Translate($"{question}.title"), Translate($"{question}.message"), Translate("common.btn.confirm"), Translate("common.btn.cancel"),
            () => chosen = isLocal ? KeepLocal : SyncToCloud)
            .AddCallbackOnEvent(DialogState.EndHideAnimation, () => chosen?.Invoke());
    }

    private void ProcessOnCancel() => ProcessLoginReward(() => ProcessSceneChangeOnClose(DialogSyncResult.Cancel));

    private void KeepLocal()
    {
        SyncController.Instance.OnSyncToLocal(m_def.PendingProgress!);
        CloseDialog();
        ProcessLoginReward(() => ProcessSceneChangeOnClose(DialogSyncResult.Local));
    }

    /// <summary>Until the scene changes nothing can be touched, and what still plays there writes into the old game, not into the copy.</summary>
    private void SyncToCloud()
    {
        CloseDialog();
        InputController.HoldFor(SecondsBeforeChange + (m_def.ShowLoadingOnSceneChange ? SecondsOfLoading : 0), nameof(DialogSync), TakeCopy);
    }

    /// <summary>The map or level on the screen belongs to the game that was left, so the way leads over the main screen.</summary>
    private void TakeCopy()
    {
        Scene.Find<DialogLoadLevel>()?.CloseDialog();
        if (!UserManagerInitializer.ReplaceCurrentProgressFile(m_def.PendingProgress!.ConfigText!, regenerateInstallId: true, reloadScene: false))
        {
            StandardDialogsFactory.ShowError(Translate("sync.dlg.error.on.apply.message"));
            return;
        }
        SocialUtils.ClearServerResponseCaches();
        ChallengeService.Current?.SyncAchievementsProgress(null);
        ApplicationController.Instance?.SafeDialogsQueue?.OnUserProgressReloaded();
        SyncController.Instance.OnSyncToCloud(m_def.PendingProgress);
        EventDispatcher.Instance.Raise(new ContainerContentChangedEvent { Key = UMFields.MUSIC.Path });
        ProcessLoginReward(() => ProcessSceneChangeOnClose(DialogSyncResult.Cloud));
    }

    private void ProcessLoginReward(Action next)
    {
        if (m_def.SmartLoginController is { } login)
        {
            login.ProvideLoginReward(_ => next());
        }
        else
        {
            next();
        }
    }

    /// <summary>Whatever scene is wanted, the main screen leads there by the progress.</summary>
    private void ProcessSceneChangeOnClose(DialogSyncResult result)
    {
        if (m_def.SceneToLoadOn(result) == Scenes.Unknown)
        {
            m_def.OnCloseWithoutSceneChange?.Invoke(result);
        }
        else
        {
            ScenesManager.Instance.LoadScene(Scenes.Main);
        }
    }

    private sealed class Opening
    {
        public string AnimationId { get; } = UniqueAnimationId.Get();
    }
}
