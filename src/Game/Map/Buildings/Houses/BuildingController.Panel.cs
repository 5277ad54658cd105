using Config;

namespace TavinWendle;

// What floats over the house: its price, and what it still has to give.
public sealed partial class BuildingController
{
    /// <summary>With all that bursts and jumps out there when it is mended.</summary>
    public bool IsInView
    {
        get
        {
            const float Around = 360;
            return MapController.Instance!.TopPanelController.FreeView.Encloses(Rect.Around(BuildingPanel!.Host.Position.AsVector2(), new Vector2(Around)));
        }
    }

    /// <summary>Keeps what a finished house gives until the player has it.</summary>
    /// <param name="clear">The player has it.</param>
    public static void SaveToConfigRewardCoins(BuildingDesc desc, int level, bool clear)
    {
        BuildingState state = desc.LevelsElements[level];
        if (state.CoinValueLevelUp > 0)
        {
            Progress.SetValue(UMFields.MAP_BUILDING_ELEMENT_REWARD_COINS(desc.Guid, CurrencyType.Coin), clear ? 0 : state.CoinValueLevelUp);
        }
        if (state is { BonusAmount: > 0, BonusType: not (CurrencyType.Coin or CurrencyType.Unknown) })
        {
            Progress.SetValue(UMFields.MAP_BUILDING_ELEMENT_REWARD_COINS(desc.Guid, state.BonusType), clear ? 0 : state.BonusAmount);
        }
    }

    /// <summary>There is no panel before the first story of the first land has begun.</summary>
    private void CreateBuildingElementPanel()
    {
        bool isTooEarly = ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland && !Progress.GetValue(UMFields.MAP_IS_INTRO_COMPLETED);
        if (isTooEarly || PanelContainer is null || BuildingPanel is not null || MapController.Instance is not { } map)
        {
            return;
        }
        BuildingPanel = BuildingPanel.Create(withAnimation: true);
        BuildingPanel.ButtonBuild.Clicked.Add(() =>
        {
            GameSoundManager.PlayPoupsEffect();
            if (!IsInView)
            {
                WayOn.ScrollTo(PanelContainer);
            }
            OnClickLevelUp(autoUpdate: false);
        });
        BuildingPanel.Host.SetParent(map.BuildingsPanelContainer, keepPlace: false);
        BuildingPanel.Host.Position = PanelContainer.Position;
        BuildingPanel.House = () => Rect.Around(Boxes);
        BuildingPanel.DialogDef.Place = CardPlace;
        UpdateBuildingElementPanel(isForceAnimation: true);
    }

    private void UpdateBuildingElementPanel(bool isForceAnimation)
    {
        if (BuildingPanel is not { } panel)
        {
            return;
        }
        BuildingState state = Desc.GetBuildingLevel();
        panel.CurrentBuildingLevel = Desc.State;
        panel.MaxBuildingLevel = Desc.LastStateNumber();
        panel.CurrentValueResource = StillToCome.Arrived(state.CurrencyType);
        panel.MaxValueResource = state.CurrencyAmount;
        panel.StateBuildingType = state.StateType;
        panel.UnlockLevel = Desc.UnlockLevel;
        panel.IsForceHide = state.IsAutoUpgradeState;
        panel.ResourceType = state.CurrencyType;
        panel.IsUnlock = m_isUnlock;
        panel.PrefabContainer = PrefabsContainer;
        panel.UpdatePanel(isForceAnimation);
    }

    /// <summary>Stones count here when they have landed in the counter over the map.</summary>
    private void OnStonesFly(UpdateAccordanceWithMapDefForUiEvent e)
    {
        if (e.ItemType == CurrencyType.SpecialStone)
        {
            UpdateBuildingElementPanel(isForceAnimation: false);
        }
    }

    /// <summary>What the player has left here comes out again.</summary>
    private void СheckDisplayCoinsReward()
    {
        CurrencyType bonus = Desc.GetBuildingLevel().BonusType;
        int amount = Progress.GetValue(UMFields.MAP_BUILDING_ELEMENT_REWARD_COINS(Desc.Guid, bonus), 0);
        if (amount >= 1)
        {
            EventDispatcher.Instance.Raise(new BuildingCollectResourceEvent { Desc = Desc, Type = bonus, Count = amount });
        }
    }
}
