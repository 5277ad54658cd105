namespace TavinWendle;

// What the player is shown at the turns of a level.
public partial class GameManager
{
    private const float SecondsOfLevelTarget = 0.7f;
    private const float SecondsBeforeSourcesLeave = 1.5f;
    private const float SecondsOfLeaving = 0.4f;

    private bool IsSeen => GameBoardRenderer.OrNone() is not null;

    /// <summary>Lets what is left on the board burst into coins.</summary>
    public WinSceneHelper ShowWinScene()
    {
        WinSceneHelper scene = new();
        scene.CalculateAndShowScene(GameBoard, GameBoardRenderer);
        return scene;
    }

    /// <summary>Shows the shield of the stage, then goes back to the map. Asked again, it does nothing.</summary>
    public void CreateLevelCompletedDialog()
    {
        if (Scene.Find<LevelCompleted>() is null)
        {
            LevelCompleted.CreateAndShow().SetCallbackOnEvent(DialogState.StartHideAnimation, ReturnToMapAfterWin);
        }
    }

    private void ShowWellDone()
    {
        if (IsSeen)
        {
            // What was collected has landed by then. The winners want the place below the board; in a wide window the sources stand higher.
            SceneObject sources = Scene.FindTagged(PanelOfNextPiece)!;
            float way = Camera.Main.ViewSize.Y / (BoardCamera.IsWide ? 1 : 2);
            Tweens.Sequence().Delay(SecondsBeforeSourcesLeave).Then(sources.MoveBy(new Vector3(0, -way, 0), SecondsOfLeaving).Ease(Ease.InBack))
                .OnEnd(() => sources.IsHidden = true);
            WellDone.CreateAndShow().SetCallbackOnEvent(DialogState.EndShowAnimation, UnlockTouch);
        }
        else
        {
            UnlockTouch();
        }
    }

    /// <summary>A level of the event game can be over as soon as it goes on.</summary>
    private void ShowLevelTarget()
    {
        if (LevelsController.Instance.CurrentWorldName != nameof(Scenes.Infinite))
        {
            DialogLevelTarget.CreateAndShow(SecondsOfLevelTarget);
        }
        else if (!GameBoard.CheckAndProcessSituationOnField() && SceneTransition.Instanse is not { IsLoadedForEventGame: true })
        {
            GameBoardRenderer.OrNone()?.CurrentSpecialEventViewController?.ShowMissionIntro();
        }
    }

    /// <summary>Offers the way to go on that fits the loss.</summary>
    private void OnLevelFailedEvent(LevelFailedEvent e)
    {
        switch (e.Reason)
        {
            case var _ when !IsSeen:
                break;
            case GameOverReason.OutOfMoves:
                DialogShop.CreateAndShow(ShopType.OutOfMoves);
                break;
            case GameOverReason.OutOfFreeCells when GameBoard.GetInventoryItem(CurrencyType.VazaSaw) is null or { IsBlocked: true }:
                DialogLevelFailed.CreateAndShow(isExit: false);
                break;
            case GameOverReason.OutOfFreeCells:
                DialogShop.CreateAndShow(ShopType.OutOfCells);
                break;
            case GameOverReason.TimeBomb:
                DialogShop.CreateAndShow(ShopType.BombDetonation);
                break;
        }
    }
}
