using System.Globalization;
using Config;

namespace TavinWendle;

// The bubble in which the player takes what a level has paid.
public sealed partial class MapController
{
    private const float AboveHero = 86;
    private const float AbovePin = 26;
    private const float FarFromPin = 200;

    private InputLocks? m_locks;

    /// <summary>A reward waits to be taken. Until then nobody on the map speaks.</summary>
    public bool IsClaimOpen { get; private set; }

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    private static ReturnToMapDef? GetPendingClaim()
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

    /// <summary>Another map may show while the reward of a level elsewhere waits.</summary>
    private bool HasPlaceForClaim(ReturnToMapDef def) => IsHeroAt(def) || GetLevelButton(def.LevelId) is not null;

    private bool IsHeroAt(ReturnToMapDef def) => PlayerAvatar.IsVisible && PlayerAvatar.CurrentPosition == def.LevelId;

    private SceneObject? ShowClaimDialog(ReturnToMapDef def)
    {
        if (!HasPlaceForClaim(def))
        {
            return null;
        }
        DialogsQueue?.ToggleSafeTime(false, this);
        IsClaimOpen = true;
        // Two bubbles at once would cover each other.
        foreach (DialogRebuild other in Scene.FindAll<DialogRebuild>())
        {
            other.Withdraw();
        }
        SceneObject bubble = DialogRebuildPrefab.Copy();
        DialogRebuild dialog = bubble.Find<DialogRebuild>()!;
        dialog.Init(new DialogRebuildDef
        {
            Mode = DialogRebuildMode.Claim,
            Words = () => string.Format(CultureInfo.InvariantCulture, Translate("dialog.claim.title"), LevelUtils.GetUserFriendlyLevelName(def.LevelId!, def.Stage)),
            BtnText = "$dialog.claim.button",
            Prieces = def.Rewards ?? [],
            DisableOnCancel = true,
        });
        SceneObject? pin = GetLevelButton(def.LevelId)?.Host;
        // A story may have carried the hero on already. The camera shows the pin.
        bool isOverHero = IsHeroAt(def) && (pin is null || Vector3.Distance(PlayerAvatar.Host.Position, pin.Position) < FarFromPin);
        SceneObject under = isOverHero ? PlayerAvatar.Host : pin!;
        bubble.SetParent(under.Parent, keepPlace: true);
        bubble.LocalPosition = under.LocalPosition + new Vector3(0, isOverHero ? AboveHero : AbovePin, 0);
        dialog.OnOkPlinthAction = _ => OnClaimed(def);
        return bubble;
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
            DialogsQueue?.ToggleSafeTime(true, this);
        });
    }

    /// <summary>If the game ends now, the next one goes on behind the claim.</summary>
    private static void RememberDelivery(ReturnToMapDef def)
    {
        Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, $"{def.LevelId}@{def.Stage}");
        UserManager.ForceSave();
    }

    /// <summary>The player left the map without claiming: waiting dialogs must not wait for ever.</summary>
    private void ForgetClaim()
    {
        if (IsClaimOpen)
        {
            DialogsQueue?.ToggleSafeTime(true, this);
        }
    }
}
