namespace TavinWendle;

/// <summary>The way of a speaker into the screen: from its lower corner, mirrored on the left.</summary>
internal static class BoberStage
{
    // So far does the picture reach over the edge of the screen.
    private const float Overlap = 60;
    private const float SizeBelowBoard = 0.8f;
    private const float Swelling = 0.08f;
    private const float SecondsOfSwelling = 0.5f;

    public static float RestingPlace(Direction side) => side == Direction.Right ? -Overlap : Overlap;

    /// <summary>Upright, he is smaller at the board, which begins right above him.</summary>
    public static float Size => ScenesManager.Instance.CurrentScene == Scenes.Game && !BoardCamera.IsWide ? SizeBelowBoard : 1;

    public static Vector3 Facing(Direction side) => new(side == Direction.Right ? -1 : 1, 1, 1);

    /// <summary>Beside the corner from which he comes.</summary>
    public static void PutAside(UiRect speaker, Direction side)
    {
        bool isLeft = side == Direction.Right;
        speaker.AnchorMin = speaker.AnchorMax = new Vector2(isLeft ? 0 : 1, 0);
        float away = MathF.Abs(speaker.AnchoredPosition.X);
        speaker.AnchoredPosition = speaker.AnchoredPosition with { X = isLeft ? -away : away };
    }

    /// <summary>
    /// Whoever taps before he could read the words sees their bubble swell: he was heard, and they stay. If he taps the words themselves, and has seen
    /// them come, he means them, and they go as soon as they may.
    /// </summary>
    /// <returns>They are to go.</returns>
    public static bool AnswerEarlyTap(CanvasGroup bubble, Sight words, UiRect board)
    {
        if (bubble.Alpha > 0 && !Tweens.IsRunning(bubble.Host))
        {
            bubble.Host.Punch(new Vector3(Swelling), SecondsOfSwelling, swings: 2).Id(bubble.Host);
        }
        return words.WasSeen(Sight.OfLight) && board.Covers(Input.Pointer);
    }

    public static Tween Leave(UiRect speaker, Direction side, float seconds)
    {
        float width = speaker.FullSize.X;
        return speaker.MoveTo(new Vector2(side == Direction.Left ? width : -width, 0), seconds, Axes.X);
    }
}
