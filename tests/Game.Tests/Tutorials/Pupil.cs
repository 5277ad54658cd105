using TavinWendle.Tests.GameplayUi;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.Tutorials;

/// <summary>Somebody who opens a level for the first time, and does what he is told.</summary>
internal sealed class Pupil : IDisposable
{
    private readonly PlayedLevel m_level;
    private readonly LessonByMouse m_lesson;
    private readonly string m_name;
    private int m_pictures;

    public Pupil(string level)
    {
        m_name = level;
        m_level = new PlayedLevel(level, 1);
        m_lesson = new LessonByMouse(m_level.Game);
    }

    /// <summary>It closes all cells that are too far away.</summary>
    public static bool IsPieceFloating => PlayedLevel.Board.IsLevitationOnLastStep;

    public HeadlessGame Game => m_level.Game;

    /// <summary>Follows the lesson, and plays by himself where nobody tells him what to do.</summary>
    public void Act()
    {
        Game.Seconds(1.5);
        Game.Until(static () => InputController.Instance.InputEnabled);
        Picture();
        m_lesson.Act();
        Game.Seconds(0.2);
    }

    public void Picture() => m_level.Picture($"lesson-{m_name}-{++m_pictures:00}");

    public void Dispose() => m_level.Dispose();
}
