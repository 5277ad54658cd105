using System.Globalization;
using Config;

namespace TavinWendle;

// The bubble in which the player takes what a level has paid. It is booked already; then it flies.
public sealed partial class MapController
{
    private InputLocks? m_locks;
    private bool m_isHandingOver;

    /// <summary>A reward waits to be taken. Until then nobody else on the map speaks.</summary>
    public bool IsClaimOpen { get; private set; }

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    /// <summary>What a level has paid and nobody has taken yet, on whichever map. Older games have kept only the level.</summary>
    public static ReturnToMapDef? GetPendingClaim()
    {
        List<Price>? rewards = null;
        LevelDef? level = ReadPending(UMFields.PENDING_CLAIM_LEVEL);
        if (level is not null)
        {
            rewards = ListPriceJsonHelper.Deserialize(Progress.GetValue(UMFields.PENDING_CLAIM_REWARD, ""));
        }
        else if ((level = ReadPending(UMFields.PENDING_REWARD)) is { } old)
        {
            rewards = LevelsController.Instance.GetRewardForLevel(old.Id, old.Stage);
        }
        return level is { } won ? new ReturnToMapDef { LevelId = won.Id, Stage = won.Stage, IsCompleted = true, Rewards = rewards } : null;
    }

    /// <summary>Reads "level@stage". Anything else is dropped.</summary>
    private static LevelDef? ReadPending(Key<string> key)
    {
        string text = Progress.GetValue(key, "");
        if (text.Length == 0)
        {
            return null;
        }
        if (text.Split('@') is [{ Length: > 0 } level, { } stage] && int.TryParse(stage, NumberStyles.None, CultureInfo.InvariantCulture, out int number))
        {
            return new LevelDef(level, number);
        }
        Progress.Remove(key);
        return null;
    }

    private bool IsHeroAt(ReturnToMapDef def) => PlayerAvatar.IsVisible && PlayerAvatar.CurrentPosition == def.LevelId;

    /// <summary>Answers whether there is a place for it: another map may show while the reward of a level elsewhere waits.</summary>
    private bool ShowClaimDialog(ReturnToMapDef def)
    {
        const float AboveHero = 86;
        const float AbovePin = 26;
        const float FarFromPin = 200;
        SceneObject? pin = GetLevelButton(def.LevelId)?.Host;
        // A story may have carried the hero on already. The view shows the pin.
        bool isOverHero = IsHeroAt(def) && (pin is null || Vector3.Distance(PlayerAvatar.Host.Position, pin.Position) < FarFromPin);
        if ((isOverHero ? PlayerAvatar.Host : pin) is not { } under)
        {
            return false;
        }
        IsClaimOpen = true;
        m_isHandingOver = true;
        DialogsQueue?.ToggleSafeTime(false, this);
        // Whoever spoke already will speak again at the next step of the story.
        foreach (DialogRebuild other in Scene.FindAll<DialogRebuild>())
        {
            other.Withdraw();
        }
        SceneObject bubble = DialogRebuildPrefab.Copy();
        DialogRebuild dialog = bubble.Find<DialogRebuild>()!;
        // The player may take a game from elsewhere, in another land and language, while it is open.
        LevelData level = LevelsController.Instance.Levels[def.LevelId!];
        dialog.Init(new DialogRebuildDef
        {
            Mode = DialogRebuildMode.Claim,
            Words = () => string.Format(CultureInfo.InvariantCulture, Translate("dialog.claim.title"), LevelUtils.GetUserFriendlyLevelName(level, def.Stage)),
            BtnText = "$dialog.claim.button",
            Prieces = def.Rewards ?? [],
            DisableOnCancel = true,
        });
        bubble.SetParent(under.Parent, keepPlace: true);
        bubble.LocalPosition = under.LocalPosition + new Vector3(0, isOverHero ? AboveHero : AbovePin, 0);
        dialog.OnOkPlinthAction = _ => OnClaimed(def);
        dialog.Perform(new PayStage(this, dialog).Lead());
        return true;
    }

    private void OnClaimed(ReturnToMapDef def)
    {
        IsClaimOpen = false;
        Locks.Take();
        TouchCameraControl.ForceEnableTouch = true;
        RememberDelivery(def);
        ResourcesDelivery(def, skipped =>
        {
            Locks.GiveBack();
            Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, "");
            AfterResourcesDelivery(def, skipped);
            UserManager.ForceSave();
            ReleaseDialogs();
        });
    }

    /// <summary>If the game ends now, the next one goes on behind the flights.</summary>
    private static void RememberDelivery(ReturnToMapDef def)
    {
        Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, $"{def.LevelId}@{def.Stage}");
        UserManager.ForceSave();
    }

    /// <summary>Waiting dialogs must not wait for ever, also if the map goes meanwhile.</summary>
    private void ReleaseDialogs()
    {
        if (m_isHandingOver)
        {
            m_isHandingOver = false;
            DialogsQueue?.ToggleSafeTime(true, this);
        }
    }
}
