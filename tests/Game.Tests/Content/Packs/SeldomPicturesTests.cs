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

    [Fact]
    public void Pictures_that_nobody_sees_lose_their_detail_until_they_are_drawn_again()
    {
        RunningGame game = RunningGame.Begin();
        Ledger display = new();
        Screen.Display = display;
        Pack pack = Pack.Open(Path.Combine(AppContext.BaseDirectory, "packs", "graphicscommon.hd"));
        Sprite[] sprites = [pack.Sprite("Pieces/A1")!, pack.Sprite("Buildings/apiary_broken")!];
        SpriteRenderer seen = new() { Sprite = sprites[0] };
        new SceneObject("seen").Add(seen);
        Wait();
        Assert.Equal(0, display.LargestLevels[sprites[0].Page]);
        Assert.NotEqual(0, display.LargestLevels[sprites[1].Page]);

        seen.Sprite = sprites[1];
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                game.Frame(0.001);
                return display.LargestLevels[sprites[1].Page] == 0;
            },
            TimeSpan.FromSeconds(30)));
        Wait();
        Assert.NotEqual(0, display.LargestLevels[sprites[0].Page]);
        RunningGame.Begin();

        void Wait()
        {
            for (int frame = 0; frame < 200; frame++)
            {
                game.Frame(0.1);
            }
        }
    }

    /// <summary>Keeps only how large the pictures are that it was given.</summary>
    private sealed class Ledger : IDisplay
    {
        public Dictionary<Page, int> LargestLevels { get; } = [];

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void WriteRows(Page sheet, int level, int firstRow, int rows, byte[] pixels, int start)
        {
            if (rows == 0)
            {
                LargestLevels[sheet] = level;
            }
        }

        public void Write(Page page, Rect area, byte[] pixels)
        {
        }

        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
        {
        }

        public void Drop(Page page)
        {
        }

        public byte[] Read(Page? target) => [];
    }
}
