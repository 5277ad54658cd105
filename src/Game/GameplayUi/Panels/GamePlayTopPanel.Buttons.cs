/*
 * Answers the taps on the panel: opening the shop, explaining a counter, leaving the level, and
 * two shortcuts for developers. The shortcut that wins the level fetches the rewards, books them
 * in a callback, and then LeaveAfterWin stores the claim, marks the stage as completed and loads
 * the map with the result.
 */
using Config;
using Tarnwick.Core;

namespace TavinWendle;

// The buttons of the panel.
public partial class GamePlayTopPanel
{
    private const string CompleteLevelButton = "CompleteLevelButton";
    private const string TutorialLevel = "0";
    private const int DeveloperScore = 1024;

    /// <summary>Opens the shop, unless a lesson runs or the level is just being won.</summary>
    public void OnAddCoinsClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        GameManager course = GameManager.Instance;
        // A lesson that locks the shop takes precedence and explains itself in a dialog. After
        // that, a tap in a step that already wins the level only makes the click sound.
        if (course.TutorialController?.IsLockShop() == true)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(
                Translate("tutorial.shopLock.title"), Translate("tutorial.shopLock.message"));
        }
        else if (!course.GameBoard.LogicProcessor.IsWinOnCurrentStep)
        {
            DialogShop.CreateAndShow(ShopType.All);
        }
    }

    public void OnCoinsClick() => Scene.Find<HintsScript>()?.ShowHint("map.counter.coins.message", "Bonuses/iconCoin");

    public void OnScoreClick() => Scene.Find<HintsScript>()?.ShowHint("goalHints.Score", "Gameboard/Bonuses/iconScore_gs");

    public void OnClickHomeButton() => DialogLevelFailed.CreateAndShow(isExit: true);

    /// <summary>Wins the level at once, for developers.</summary>
    public void OnLevelCompleteClick()
    {
        // Hidden before the rewards are booked, so that the button cannot be tapped again
        // meanwhile. The rest needs a current level and stops without one.
        Scene.Find(CompleteLevelButton)?.Active = false;
        GameManager course = GameManager.Instance;
        if (course.CurrentLevel is not { } level)
        {
            return;
        }
        if (Missions.GetCurrentCollectMission() is not null)
        {
            course.GameBoardBuilding.OrNone()?.UpdateStateForFsm();
        }
        // The tutorial level gives no life. Other levels add one, but not beyond the limit.
        if (level.Id != TutorialLevel)
        {
            LifeController.Instance.AddLife(allowExceedLimit: false);
        }
        SocialUtils.SendUserPosition(level.Id, course.CurrentStage);
        // This one list is booked, stored as the claim and passed to the map. It may be null,
        // which each of those steps allows for.
        List<Price>? rewards = LevelsController.Instance.GetActualRewardsForLevel(level.Id, course.CurrentStage);
        // The level was captured above, but the stage is read again when the callback runs.
        Tweens.After(0, () =>
        {
            foreach (Price reward in rewards ?? [])
            {
                CurrencyHelper.AddResource(reward.Currency, reward.Amount, "debug", true);
            }
            LeaveAfterWin(level.Id, course.CurrentStage, rewards);
        });
    }

    /// <summary>Points at the player's coins for a while, for developers.</summary>
    public void OnDebugBtnClick()
    {
        const float SecondsShown = 3;
        const float SecondsOfFade = 0.7f;
        if (Scene.Find("ResourcesItemCoin") is { } coins)
        {
            TutorialArrow.CreateAndShow(Direction.Up, coins, Vector2.Zero, Host.Parent ?? Host).Hide(SecondsOfFade, SecondsShown);
        }
    }

    private static void LeaveAfterWin(string level, int stage, List<Price>? rewards)
    {
        // Level and stage are joined with an at sign, so level 12 at stage 2 becomes "12@2". A
        // null or empty list writes neither field.
        if (rewards is { Count: > 0 })
        {
            UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_LEVEL, $"{level}@{stage}");
            UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize(rewards));
        }
        LevelsController.Instance.SetStageCompleted(level, stage, DeveloperScore);
        Dictionary<GlobalParams, object> scene = new()
        {
            [GlobalParams.ReturnToMapDef] = new ReturnToMapDef { LevelId = level, Stage = stage, IsCompleted = true, Rewards = rewards },
        };
        // The comparison with true makes a null list count as no energy. The tag travels to the
        // map in the same dictionary as the result, so it must be added before the scene is
        // loaded.
        if (rewards?.Exists(static reward => reward.Currency == CurrencyType.InfiniteGameEnergy) == true)
        {
            scene[GlobalParams.Tags] = new List<string> { SpecialLevelsHighlighter.EnergyTag };
        }
        ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene(), scene);
    }
}
