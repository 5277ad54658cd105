namespace TavinWendle;

/// <summary>How much of the window the field takes, for whatever should stand beside or below it.</summary>
internal static class FieldInWindow
{
    private const float LeastScale = 0.6f;
    private const float Frame = 20;

    /// <summary>From the middle of the canvas to the last column. Nothing in an upright window, or without a field.</summary>
    public static float? HalfWidthOn(UiRect canvas) =>
        BoardCamera.IsWide && GameManager.Instance.GameBoard.OrNone() is { IsPreviewMode: false, Settings: var board }
            ? HalfWidthOn(canvas, board, Camera.Main)
            : null;

    /// <summary>The same for any field that this camera shows.</summary>
    public static float HalfWidthOn(UiRect canvas, GameBoardSettings board, Camera camera) =>
        board.SizeOfOneCell.X * board.FieldWidth / 2 * canvas.FullSize.Y / camera.ViewSize.Y;

    /// <summary>The size at which something so wide stands between the field and the edge of the window. Its own one where nothing stands beside the field.</summary>
    public static float ScaleBeside(UiRect canvas, float width, float air) =>
        RoomBeside(canvas, air) is { } room ? Math.Clamp(room / width, LeastScale, 1) : 1;

    /// <summary>The width between the field and the edge of the window. Nothing where nothing stands beside the field.</summary>
    public static float? RoomBeside(UiRect canvas, float air) => HalfWidthOn(canvas) is { } field ? (canvas.FullSize.X / 2) - field - air : null;

    /// <summary>From the lower edge of the canvas to that of the field's frame, or of the stages in a level's window. Nothing in a wide window, or without a field.</summary>
    public static float? LowerEdgeOn(UiRect canvas)
    {
        if (BoardCamera.IsWide)
        {
            return null;
        }
        if (Scene.Find<DialogLoadLevel>() is { } start)
        {
            return canvas.Host.ToOwn(start.StagesTabsHost.Rect!.WorldCorners().BottomLeft).Y - canvas.Box.Y;
        }
        return GameManager.Instance.GameBoard.OrNone() is { IsPreviewMode: false, Settings: var board } field
            ? Camera.Main.ToScreen(field.Host.Position - new Vector3(0, (board.SizeOfOneCell.Y / 2) + Frame, 0)).Y / Screen.Size.Y * canvas.FullSize.Y
            : null;
    }

    /// <summary>What the field's frame leaves free of an area that lies on its left, or below it. Counted from the middle of the canvas.</summary>
    public static Rect FreeOf(UiRect canvas, Rect area)
    {
        if (HalfWidthOn(canvas) is { } half)
        {
            float left = -half - (Frame * canvas.FullSize.Y / Camera.Main.ViewSize.Y);
            return area with { Width = MathF.Min(area.Width, left - area.X) };
        }
        return LowerEdgeOn(canvas) is { } low ? area with { Height = MathF.Min(area.Height, low - (canvas.FullSize.Y / 2) - area.Y) } : area;
    }
}
