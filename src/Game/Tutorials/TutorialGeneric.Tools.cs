namespace TavinWendle;

// What lies around the board: booster slots, storage, helipad and shop.
public abstract partial class TutorialGeneric
{
    private const float SecondsOfChange = 0.1f;

    private IDisposable? m_emptyStump;

    protected void ShowInventoryItemByType(CurrencyType type, Action? onComplete) => ChangeInventoryItem(type, onComplete, static item =>
    {
        item.Host.Active = true;
        if (GameManager.Instance.GameBoard is { IsLevitationOnLastStep: false })
        {
            item.SetToggle(true, true);
        }
    });

    protected void HideInventoryItemByType(CurrencyType type, Action? onComplete) =>
        ChangeInventoryItem(type, onComplete, static item => item.Host.Active = false);

    /// <summary>A locked slot offers no piece and sells none.</summary>
    protected void LockInventoryItemByType(CurrencyType type, Action? onComplete) =>
        ChangeInventoryItem(type, onComplete, static item => SetLock(item, true));

    protected void UnlockInventoryItemByType(CurrencyType type, Action? onComplete) =>
        ChangeInventoryItem(type, onComplete, static item => SetLock(item, false));

    protected void ChangeStateForInventoryItems(bool isEnabled, List<CurrencyType>? excludeTypes = null) =>
        ForAllBoosters(excludeTypes, isEnabled ? ShowInventoryItemByType : HideInventoryItemByType);

    protected void ChangeLockStateForInventoryItems(bool isEnabled, List<CurrencyType>? excludeTypes = null) =>
        ForAllBoosters(excludeTypes, isEnabled ? UnlockInventoryItemByType : LockInventoryItemByType);

    protected void ToggleInventoryItemsByTypeInventory(CurrencyType type, bool enable, Action? onComplete)
    {
        foreach (InventoryItem item in m_gameboard.GetInventoryItems(type).Where(static item => item.AvailableCount > 0))
        {
            item.Host.Active = enable;
            item.SetToggle(enable, true);
        }
        CallBackAfterChange(onComplete);
    }

    protected void ToggleAllInventories(bool isEnabled, Action? onCompleted = null)
    {
        ToggleInventoryItemsByTypeInventory(CurrencyType.VazaSaw, isEnabled, onCompleted);
        ToggleInventoryItemsByTypeInventory(CurrencyType.VazaCrystal, isEnabled, null);
        ToggleInventoryItemsByTypeInventory(CurrencyType.VazaJohn, isEnabled, null);
    }

    protected void ToggleInventory(CurrencyType type, bool toggle)
    {
        InventoryItem? item = m_gameboard.GetInventoryItem(type);
        Log.Check(item is not null, $"TutorialGeneric::TogleInventory() - item = null, type = {type}");
        item?.ToggleIndicator(toggle);
        item?.IsTouchEnabled = toggle;
    }

    /// <summary>While it is away it misses how the piece sources come and go.</summary>
    protected void SetStorageState(bool state)
    {
        if (m_storage.OrNone() is not { } storage)
        {
            return;
        }
        storage.Host.Active = state;
        if (state && !m_gameboard.IsLevitationOnLastStep)
        {
            storage.Toggle(true, true);
        }
    }

    protected void DestroyHelipad() => m_helipad.OrNone()?.Host.Destroy();

    protected void DestroyStorageAndHelipad()
    {
        SetStorageState(false);
        DestroyHelipad();
    }

    /// <summary>
    /// With a piece before him the player would go on, though nothing takes his taps. Until the answer is disposed none lies there, whoever calls for it.
    /// </summary>
    protected IDisposable KeepStumpEmpty()
    {
        bool isDue = m_respawn.IsOn;
        ToggleStump(false);
        IDisposable calls = Hear<ToggleRegionsForPieceEvent>(call =>
        {
            if (call.Sources.Contains(PieceDragSource.Respawn))
            {
                isDue = call.Enabled;
                call.Sources = [.. call.Sources.Where(static source => source != PieceDragSource.Respawn)];
            }
        }, ListnerPriority.High);
        return m_gameboard.UntilGone(() =>
        {
            calls.Dispose();
            if (isDue)
            {
                ToggleStump(true);
            }
        });
    }

    /// <summary>The player looks on for a while, before somebody speaks of what he sees.</summary>
    protected void AfterLook(float seconds, Action then)
    {
        IDisposable stump = m_emptyStump = KeepStumpEmpty();
        Later(seconds, () =>
        {
            stump.Dispose();
            then();
        });
    }

    protected static void ToggleStump(bool isOn) =>
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Animated = true, Enabled = isOn, Sources = [PieceDragSource.Respawn] });

    protected static void HideShopButton() => EventDispatcher.Instance.Raise(new ToggleShopButtonEvent { Enabled = false });

    protected static void ShowShopButton() => EventDispatcher.Instance.Raise(new ToggleShopButtonEvent { Enabled = true });

    /// <summary>The next-piece slot offers this piece first, and then goes on with its queue.</summary>
    protected static void CreateNewPieceInInventory(PieceType type) =>
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent { PieceType = type, PreserveQueue = true });

    /// <summary>The basket and the boosters are away until the lesson ends.</summary>
    protected void HideTools()
    {
        SetStorageState(false);
        ChangeStateForInventoryItems(false);
    }

    /// <summary>The basket is away, and the boosters lie behind padlocks.</summary>
    protected void LockTools()
    {
        SetStorageState(false);
        ChangeLockStateForInventoryItems(false);
    }

    protected void GiveToolsBack()
    {
        SetStorageState(true);
        ChangeLockStateForInventoryItems(true);
        ChangeStateForInventoryItems(true);
    }

    private static void SetLock(InventoryItem item, bool isLocked)
    {
        item.IsBlockedByTutorial = isLocked;
        item.UpdateBlockingState();
        item.UpdateInventoryPiece();
    }

    private static void ForAllBoosters(List<CurrencyType>? excluded, Action<CurrencyType, Action?> change)
    {
        foreach (BoosterSettings booster in BoostersUtils.GetBoostersSettingsForGameboardInventory())
        {
            if (excluded?.Contains(booster.CurrencyType) != true)
            {
                change(booster.CurrencyType, null);
            }
        }
    }

    private void ChangeInventoryItem(CurrencyType type, Action? onComplete, Action<InventoryItem> change)
    {
        if (m_gameboard.GetInventoryItem(type) is not { } item)
        {
            onComplete?.Invoke();
            return;
        }
        change(item);
        CallBackAfterChange(onComplete);
    }

    private void CallBackAfterChange(Action? onComplete)
    {
        if (onComplete is not null)
        {
            m_gameboard.Later(SecondsOfChange, onComplete);
        }
    }
}
