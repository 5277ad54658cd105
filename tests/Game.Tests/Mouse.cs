namespace TavinWendle.Tests;

/// <summary>The player's mouse. It reaches only what lies open in the picture.</summary>
internal sealed class Mouse(HeadlessGame game)
{
    private const int FramesOfDrag = 6;

    private static InputState Input => RunningGame.Single<InputState>();

    public void Click(Component target) => Click(target.Host.Position, target.Host.Path);

    public void Click(Vector3 place, string what)
    {
        Press(place, what);
        Release();
    }

    public void Drag(Vector3 from, Vector3 to, string what)
    {
        Press(from, what);
        for (int i = 1; i <= FramesOfDrag; i++)
        {
            Input.MovePointer(Camera.Main.ToScreen(Vector3.Lerp(from, to, i / (float)FramesOfDrag)));
            game.Frame();
        }
        Release();
    }

    private void Press(Vector3 place, string what)
    {
        Vector2 at = Camera.Main.ToScreen(place);
        Assert.True(new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(at), $"{what} is out of view at {at}");
        Input.MovePointer(at);
        Input.SetButton(true);
        game.Frame();
    }

    private void Release()
    {
        Input.SetButton(false);
        game.Frame();
    }
}
