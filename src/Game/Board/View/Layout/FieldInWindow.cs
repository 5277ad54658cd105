namespace TavinWendle;

/// <summary>How much of a wide window the field takes, for whatever should stand beside it.</summary>
internal static class FieldInWindow
{
    /// <summary>From the middle of the canvas to the last column. Nothing in an upright window, or without a field.</summary>
    public static float? HalfWidthOn(UiRect canvas) =>
        BoardCamera.IsWide && GameManager.Instance.GameBoard.OrNone() is { IsPreviewMode: false, Settings: var board }
            ? board.SizeOfOneCell.X * board.FieldWidth / 2 * canvas.FullSize.Y / Camera.Main.ViewSize.Y
            : null;
}
