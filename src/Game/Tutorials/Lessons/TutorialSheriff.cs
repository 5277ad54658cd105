using System.Globalization;

namespace TavinWendle;

/// <summary>The sheriff tells when he will strike, and afterwards what would have saved the player.</summary>
public sealed class TutorialSheriff : TutorialGeneric
{
    private const int OrderOfFace = 101;
    private const int OrderOfArrow = 201;
    private const float SecondsBeforeArrow = 1.5f;
    private const float SecondsAfterBubble = 0.2f;
    private const float SecondsToHideArrow = 0.7f;
    private const float SecondsAfterOffer = 4;

    private TutorialArrow? m_tutorialArrow;

    public TutorialSheriff(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("sheriff", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        AnalyticsStepStarted(10);
        int moves = GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.MovesLimit)?.CurrentValue ?? 0;
        SceneObject face = Scene.FindTagged("SheriffFace")!;
        Canvas lifted = Lift(face, OrderOfFace);
        ShowBober([Format("tutorial.sheriff.step.1", moves)], () => gameboard.Later(SecondsAfterBubble, () =>
        {
            face.Remove(lifted);
            m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
            m_gameboard.UnlockAllCells();
        }), TextBoberEnum.Sherif, Direction.Left);
        gameboard.Later(SecondsBeforeArrow, () =>
        {
            m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, face, new Vector2(0, -30), Scene.Find("CanvasUI")!);
            Lift(m_tutorialArrow.Host, OrderOfArrow);
        });
        IsWorks = false;
    }

    public static void CreateSheriffBober(int moves, bool createArrow)
    {
    }

    /// <summary>After the first offer that the player has declined.</summary>
    public void CreateSheriffBoberForStep2(int countShowedSheriff)
    {
        if (countShowedSheriff != 1 || GameManager.Instance is not { CurrentLevel.Id: "40", CurrentStage: 1 })
        {
            return;
        }
        int more = m_gameboard.Level.LevelConfig.CellsKillerDef?.MovesToAdd ?? 0;
        m_gameboard.Later(SecondsAfterOffer, () =>
        {
            TextBober.CreateAndShow(Format("tutorial.sheriff.step.2", more)).SetTypeBoberAndUpdateTexture(TextBoberEnum.Sherif);
            AnalyticsStepStarted(20);
        });
    }

    private static string Format(string key, int number) => string.Format(CultureInfo.InvariantCulture, Words(key), number);
}
