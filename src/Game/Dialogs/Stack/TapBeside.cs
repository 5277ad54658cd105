namespace TavinWendle;

/// <summary>What unfolds without a window also closes when the player touches anything else.</summary>
internal static class TapBeside
{
    /// <summary>A touch begins now, and not on this or a part of it.</summary>
    public static bool IsBeginning(SceneObject open) =>
        Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && Pointing.At(touch.Position)?.Host.IsBelow(open) != true;
}
