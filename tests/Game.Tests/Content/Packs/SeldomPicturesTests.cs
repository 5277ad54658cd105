namespace TavinWendle.Tests;

public sealed class SeldomPicturesTests
{
    [Theory]
    [InlineData("gameField/world_1")]
    [InlineData("gameField/world_3")]
    public void Every_picture_of_a_pack_is_there_when_it_is_drawn(string id)
    {
        using HeadlessGame game = new();
        Screen.Display = new SoftwareDisplay();
        Screen.Resize(64, 128);
        Camera.Main.Size = 64;
        Pack pack = Pack.Open(Path.Combine(AppContext.BaseDirectory, "packs", "graphicscommon.hd"));

        new SceneObject("land").Add(new SpriteRenderer { Sprite = pack.Sprite(id) });
        game.Frame();

        byte[] seen = Screen.Display.Read(null);
        Assert.Contains(Enumerable.Range(0, seen.Length), at => at % 4 != 3 && seen[at] > 40);
    }
}
