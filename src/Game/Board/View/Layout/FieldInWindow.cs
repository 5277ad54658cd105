namespace TavinWendle;

/// <summary>How much of a wide window the field takes, for whatever should stand beside it.</summary>
internal static class FieldInWindow
{
    private const float LeastScale = 0.6f;

    /// <summary>From the middle of the canvas to the last column. Nothing in an upright window, or without a field.</summary>
    public static float? HalfWidthOn(UiRect canvas) =>
        BoardCamera.IsWide && GameManager.Instance.GameBoard.OrNone() is { IsPreviewMode: false, Settings: var board }
            ? board.SizeOfOneCell.X * board.FieldWidth / 2 * canvas.FullSize.Y / Camera.Main.ViewSize.Y
            : null;

    /// <summary>The size at which something so wide stands between the field and the edge of the window. Its own one where nothing stands beside the field.</summary>
    public static float ScaleBeside(UiRect canvas, float width, float air) =>
        HalfWidthOn(canvas) is { } field ? Math.Clamp(((canvas.FullSize.X / 2) - field - air) / width, LeastScale, 1) : 1;
}
