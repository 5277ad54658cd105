/*
 * Helps a player whose event energy is used up. Decoration lets SelectMode pick the first source
 * that is still open and writes the texts for it; OnOkClick acts on the mode that was kept. The
 * gift and the daily bowl go through Give, which books the energy, closes the shop and raises
 * ReviveEvent, while the map is loaded with a tag for energy. CloseDialogAndRestart begins the
 * level anew instead.
 */
using Config;

namespace TavinWendle;

/// <summary>Where the next energy comes from.</summary>
public enum DialogShopOutOfEnergyInfiniteGameMode
{
    Unknown = 0,
    EnergyFree = 1,
    EnergyDaily = 2,
    EnergyMap = 3,
    EnergyNoMore = 4,
}

/// <summary>The energy of the event is used up. A gift, the daily bowl or the map help, in this order.</summary>
public sealed class DialogShopOutOfEnergyInfiniteGame : DialogShopEventRow
{
    private DialogShopOutOfEnergyInfiniteGameMode m_mode;

    public override void Decoration()
    {
        // Without an event there is no energy to offer, so the shop closes for the map and no mode
        // is chosen.
        if (ActiveSpecialEvent is null)
        {
            Log.Error("DialogShopOutOfEnergyInfiniteGame: Runned without active event!");
            CloseAnd(Type, LoadMap);
            return;
        }
        m_mode = SelectMode();
        // The word becomes part of the translation keys: "daily" gives
        // outOfMoves.eventgame.daily.energy.message. Null stands for no help left; then "no" takes
        // its place in the message and the button that goes on is hidden.
        string? kind = m_mode switch
        {
            DialogShopOutOfEnergyInfiniteGameMode.EnergyFree => "free",
            DialogShopOutOfEnergyInfiniteGameMode.EnergyDaily => "daily",
            DialogShopOutOfEnergyInfiniteGameMode.EnergyMap => "map",
            _ => null,
        };
        SecondTitle.Value = Translate("outOfMoves.eventgame.energy.title");
        Message1.Value = Translate($"outOfMoves.eventgame.{kind ?? "no"}.energy.message");
        Message3.Value = "";
        BtnCancelLabel.Value = Translate("levelFailed.dialog.save").Replace("{and}", "&", StringComparison.Ordinal);
        BtnOk.Host.Active = kind is not null;
        if (kind is not null)
        {
            BtnOkLabel.Value = Translate($"outOfMoves.eventgame.{kind}.energy.btn.ok");
        }
        base.Decoration();
    }

    public override void OnOkClick()
    {
        if (IsButtonLock)
        {
            return;
        }
        switch (m_mode)
        {
            case DialogShopOutOfEnergyInfiniteGameMode.EnergyFree:
                // Marked as used before the energy is given, so SelectMode passes over the gift
                // next time.
                UserManager.Instance.SetValue(UMFields.SPECIAL_EVENT_FREE_ENERGY_USED, true);
                Give(GameData.Instanse.FreeEventEnergy);
                break;
            // The bowl is checked again at the click, as the shop may have been open for long. If
            // the check fails, the next case takes over.
            case DialogShopOutOfEnergyInfiniteGameMode.EnergyDaily when SpecialEventsUtils.ValidateDailyReward():
                Give(GameData.Instanse.InfiniteGameEnergyDailyBonus);
                break;
            case DialogShopOutOfEnergyInfiniteGameMode.EnergyDaily:
                // Midnight has passed, or another device took it: the shop looks again for what helps.
                GameSoundManager.PlayButtonClickEffect();
                // SelectMode runs again and may now find the map or nothing. The shop stays open
                // and the shared click below is skipped, which is why the sound is played here.
                Decoration();
                return;
            case DialogShopOutOfEnergyInfiniteGameMode.EnergyMap:
                CloseAnd(Type, static () => ScenesManager.Instance.LoadScene(
                    ScenesManager.Instance.GetCurrentMapScene(), new() { [GlobalParams.Tags] = new List<string> { SpecialLevelsHighlighter.EnergyTag } }));
                break;
        }
        OnClick();
    }

    /// <summary>Begins the level again, with an empty board.</summary>
    public void CloseDialogAndRestart() => CloseAnd(Type, static () =>
    {
        // The restart flag and the cleared progress must be in place before the scene is loaded
        // again, since loading begins the level from them.
        GameManager course = GameManager.Instance;
        course.IsRestartLevel = true;
        LevelUtils.ClearLevelProgress(course.GameBoard.Level.LevelConfig.FilePath, course.CurrentStage);
        ScenesManager.Instance.ReloadCurrentScene();
    });

    private static DialogShopOutOfEnergyInfiniteGameMode SelectMode()
    {
        // The order is the rule: the gift comes before the bowl, and the bowl before the map.
        if (!UserManager.Instance.GetValue(UMFields.SPECIAL_EVENT_FREE_ENERGY_USED))
        {
            return DialogShopOutOfEnergyInfiniteGameMode.EnergyFree;
        }
        if (SpecialEventsUtils.IsNotClaimedDailyEnergyAvailable())
        {
            return DialogShopOutOfEnergyInfiniteGameMode.EnergyDaily;
        }
        SpecialEventsLevelsSelector.IsEnergyInCurrentWorld(out int world);
        // The map is offered if there is map info for the world that was found; otherwise no help
        // is left.
        return MapUtils.GetMapInfo(world) is not null
            ? DialogShopOutOfEnergyInfiniteGameMode.EnergyMap : DialogShopOutOfEnergyInfiniteGameMode.EnergyNoMore;
    }

    private void Give(int amount)
    {
        Price energy = new(CurrencyType.InfiniteGameEnergy, amount);
        // Booked before the shop closes, so the energy is there when ReviveEvent lets the game go
        // on, even if the showing is cut short.
        ShopGoods.AddAndUpload(energy);
        CloseAnd(Type, () =>
        {
            ShopGoods.Present(energy);
            EventDispatcher.Instance.Raise(new ReviveEvent());
        });
    }
}
