using SocialModule;
using TavinWendle.Tests.SpecialEvents;

namespace TavinWendle.Tests.Dialogs;

/// <summary>Every dialog of the game, each opened the way the game opens it.</summary>
public static class AllDialogs
{
    private static readonly Dictionary<string, Action> s_openers = new()
    {
        ["message box"] = static () => StandardDialogsFactory.ShowWithTitleMessageAndTwoButtonsAndToggle(
            "Offline", "The outside world does not answer.\nLook at your connection and try again.", "Do not ask again", "Try again", "Cancel"),
        ["leaving the game"] = static () => DialogExit.CreateAndShow(),
        ["settings"] = static () => DialogSetting.CreateAndShow(),
        ["credits"] = static () => DialogCredits.CreateAndShow(),
        ["worlds"] = static () => DialogMiniMap.CreateAndShow(false, Scenes.Unknown),
        ["stars"] = static () => DialogRateApp.CreateAndShow(),
        ["level start"] = static () => DialogLoadLevel.CreateAndShow().SetLevel("2", 1),
        ["level goal"] = static () => DialogLevelTarget.CreateAndShow(0.5f),
        ["level failed"] = static () => DialogLevelFailed.CreateAndShow(false),
        ["leaving a level"] = static () => DialogLevelFailed.CreateAndShow(true),
        ["reward"] = static () => DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 8), null, true, 0),
        ["speech bubble"] = static () => TextBober.CreateAndShow("Three of a kind side by side, and up pops something better."),
        ["every stage won"] = static () => DialogAllStageComplete.CreateAndShow(),
        ["main shop"] = static () => DialogShop.CreateAndShow(ShopType.All),
        ["coins missing"] = static () => DialogShop.CreateAndShowAndCheckCoin(ShopType.Lightning, CurrencyType.VazaSaw, false),
        ["one booster"] = static () => DialogShop.CreateAndShow(ShopType.Crystal),
        ["hearts"] = static () => DialogShop.CreateAndShow(ShopType.Life),
        ["field full"] = static () => DialogShop.CreateAndShow(ShopType.OutOfCells),
        ["no moves"] = static () => DialogShop.CreateAndShow(ShopType.OutOfMoves),
        ["two helpers"] = static () => DialogShop.CreateAndShow(ShopType.GameBoardUpSell, false,
            [GameData.Instanse.GetFirstPack(CurrencyType.VazaCrystal)!, GameData.Instanse.GetFirstPack(CurrencyType.VazaSaw)!], "dialog.shop.gameboard.upsell.title", "inapp"),
        ["ghost crystal"] = static () => DialogShop.CreateAndShow(
            ShopType.Fantom, false, GameData.Instanse.GetPackProductByType(CurrencyType.VazaCrystal), "dialog.shop.fantom.title"),
        ["band"] = static () => DialogShop.CreateAndShow(ShopType.MerryBandPoint),
        ["own crystal"] = static () => DialogUsePhantom.CreateAndShow().SetButtonAction(static () => { }),
        ["video gift"] = static () => DialogAd.CreateAndShow(CurrencyType.VazaSaw, "videoad"),
        ["daily gift"] = static () => DialogDailyBonus.CreateAndShow(5, new SceneObject("gifts").Add<DailyBonusController>()),
        ["friends"] = static () => DialogMerryBand.CreateAndShow(isMailbox: false),
        ["a friend's present"] = static () => DialogYouGotaLive.CreateAndShow(
            [new MerryBandFriendView(new SocialFriend { SocialId = "ada", Name = "Ada", FirstName = "Ada" }, [], isFake: false)], CurrencyType.Life, null, null),
        ["free hearts"] = static () => DialogWantToFreeRefill.CreateAndShow(new SmartLoginController { LoginReward = new LoginReward() }),
        ["telling friends"] = static () => SocialUtils.ShowSharingDialog("World1John", null),
        ["two saved games"] = static () =>
        {
            UserManagerInitializer.Execute();
            DialogSync.DebugShow();
        },
        ["piggy bank"] = static () =>
        {
            PiggyService.Instance.SetManager(new PiggyManager());
            PiggyService.Current!.Create();
            PiggyService.Current.ForceShowDialog();
        },
        ["event begins"] = static () => DialogEventGameStart.CreateAndShow().Init(RunningEvent.Begin()),
        ["event opening"] = static () => DialogEventGameIntro.CreateAndShow().Init(RunningEvent.Begin()),
        ["event level"] = static () =>
        {
            RunningEvent.Begin(3);
            DialogLoadLevelInfinite.CreateAndShow().SetLevel("w0-3", 1);
        },
        ["leaving the event"] = static () =>
        {
            RunningEvent.Begin();
            DialogLevelFailedInfiniteGame.CreateAndShow(isExit: true);
        },
        ["event board full"] = static () =>
        {
            RunningEvent.Begin();
            DialogLevelFailedInfiniteGame.CreateAndShow(isExit: false);
        },
        ["event over"] = static () => DialogEventGameFinish.CreateAndShow().Init(RunningEvent.Begin(5)),
        ["event won"] = static () => DialogEventGameFinishFull.CreateAndShow().Init(RunningEvent.Begin(10)),
        ["versions"] = static () => new SceneObject("version").Add<GameFullVersionController>().OnClick(),
    };

    public static TheoryData<string> Names => [.. s_openers.Keys];

    public static TestDialogs Open(string name, string language = "en-US")
    {
        TestDialogs dialogs = new(Scenes.MapEngland);
        Localizator.Instance.CurrentLanguage = language;
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), true, false).SetStageCompleted("1", 1, 0);
        GameManager.Instance.CurrentLevel = LevelsController.Instance.GetLevelById("2");
        GameManager.Instance.CurrentStage = 1;
        PieceFactory.Instance.Initialize();
        s_openers[name]();
        return dialogs;
    }

    public static void OpenAnother(string name) => s_openers[name]();
}
