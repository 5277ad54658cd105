/*
 * Shrinks a board to 0.4 of its size and moves it back by half of what is left, with the size
 * taken from the given settings or those found in the scene.
 */
namespace TavinWendle;

/// <summary>Puts a small board into the middle of its frame. Once for each board.</summary>
public sealed class PreviewScaler : Component
{
    private const float Scale = 0.4f;

    [Doc("Moves the board.")]
    public Vector2 Offset { get; set; }

    [Required, Doc("Holds the board, in the middle of the frame.")]
    public SceneObject Proxy { get; set; } = null!;

    public void Process(SceneObject preview, GameBoardSettings? settings)
    {
        settings ??= Scene.Find<GameBoardSettings>()!;
        Vector2 cell = settings.SizeOfOneCell;
        Vector2 board = cell * new Vector2(settings.FieldWidth, settings.FieldHeight);
        Proxy.Scale = new Vector3(Scale);
        // A board 1000 wide is 400 wide when scaled, so it goes 200 to the left.
        Proxy.LocalPosition += new Vector3(Offset - board * Scale / 2, 0);
        preview.LocalPosition += new Vector3(cell / 2, 0);
    }
}
