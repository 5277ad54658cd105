using TavinWendle.Tests.GameplayUi;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.Tutorials;

/// <summary>Somebody who opens a level for the first time.</summary>
internal sealed class Pupil : IDisposable
{
    private const string LevelWithShop = "6";

    private readonly PlayedLevel m_level;
    private readonly LessonByMouse m_lesson;
    private readonly Mouse m_mouse;
    private readonly string m_name;
    private int m_pictures;

    public Pupil(string level, Manner manner = Manner.DoesWhatIsShown, bool isSeen = false)
    {
        m_name = level;
        m_level = new PlayedLevel(level, 1, isSeen);
        if (level == LevelWithShop)
        {
            // It sells what the level before has shown.
            LevelsController.Instance.SetStageCompleted("5", 1, 0);
            m_level.Open(level, 1);
        }
        m_lesson = new LessonByMouse(m_level.Game, manner);
        m_mouse = new Mouse(m_level.Game);
    }

    /// <summary>It closes all cells that are too far away.</summary>
    public static bool IsPieceFloating => IsLevelOn && PlayedLevel.Board.IsLevitationOnLastStep;

    /// <summary>The level is neither won nor lost nor left.</summary>
    public static bool IsLevelOn => ScenesManager.Instance.CurrentScene == Scenes.Game
        && GameManager.Instance.MissionController.Status == MissionStatus.InProgress && !DialogsController.Instance.GetDialogs<DialogLevelFailed>().Any();

    public HeadlessGame Game => m_level.Game;

    /// <summary>All that somebody has said since the level was opened.</summary>
    public HashSet<string> Heard { get; } = [];

    /// <summary>Follows the lesson, and plays by himself where nobody tells him what to do.</summary>
    public void Act()
    {
        Listen();
        m_lesson.Act();
        Game.Seconds(0.2);
    }

    /// <summary>Lets everybody speak who wants to.</summary>
    public void Listen()
    {
        Game.Seconds(1.5);
        Game.Until(static () => InputController.Instance.InputEnabled);
        Heard.UnionWith(DialogsController.Instance.GetDialogs<TutorialMessage>().Select(static speech => speech.Message.Value));
        Heard.UnionWith(DialogsController.Instance.GetDialogs<TextBober>().Select(static speech => speech.TextBubble.Value));
        Picture();
    }

    /// <summary>Drags any piece anywhere, or taps anything on and below the board.</summary>
    public void ActWildly(Random random)
    {
        GameBoard board = PlayedLevel.Board;
        Vector3 from = random.Next(3) == 0 && board.Storage is { } storage ? storage.Host.Position : board.Respawn!.Host.Position;
        CellPoint cell = new(random.Next(board.Settings.FieldWidth), random.Next(board.Settings.FieldHeight));
        Vector3 to = new(board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0);
        if (random.Next(2) == 0)
        {
            m_mouse.Drag(from, to);
        }
        else
        {
            m_mouse.Click(random.Next(4) == 0 ? from : to, "the board");
        }
        Game.Seconds(random.NextDouble());
    }

    public void Tap(CellPoint cell) =>
        m_mouse.Click(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0), $"{cell}");

    /// <summary>The next piece goes there.</summary>
    public void Drag(CellPoint cell) =>
        m_mouse.Drag(PlayedLevel.Board.Respawn!.Host.Position, new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0));

    public void Tap(RegionForPiece source) => m_mouse.Click(source.Host.Position, source.Host.Name);

    public void OpenAgain()
    {
        Heard.Clear();
        m_level.Open(m_name, 1);
    }

    /// <summary>What he sees, if anything is drawn for him.</summary>
    public byte[] Look() => m_level.Look();

    public void Picture() => m_level.Picture($"lesson-{m_name}-{++m_pictures:00}");

    public void Dispose() => m_level.Dispose();
}
