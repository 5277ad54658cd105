namespace TavinWendle.Tests;

public sealed class SeldomPicturesTests
{
    [Theory]
    [InlineData("gameField/infinite")]
    [InlineData("World_3/A1")]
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
        (Sprite[] sprites, SpriteRenderer seen) = ShowFirst(display);
        Wait();
        Assert.Equal(0, display.LargestLevelOf(sprites[0]));
        Assert.NotEqual(0, display.LargestLevelOf(sprites[1]));

        seen.Sprite = sprites[1];
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                game.Frame(0.001);
                return display.LargestLevelOf(sprites[1]) == 0;
            },
            TimeSpan.FromSeconds(30)));
        Wait();
        Assert.NotEqual(0, display.LargestLevelOf(sprites[0]));
        RunningGame.Begin();

        void Wait()
        {
            for (int frame = 0; frame < 200; frame++)
            {
                game.Frame(0.1);
            }
        }
    }

    [Fact]
    public void When_a_curtain_lifts_all_detail_belongs_to_what_stands_behind_it()
    {
        RunningGame game = RunningGame.Begin();
        Ledger display = new();
        (Sprite[] sprites, SpriteRenderer seen) = ShowFirst(display);
        game.Frame(0.1);
        Assert.Equal(0, display.LargestLevelOf(sprites[0]));

        Screen.Cover();
        seen.Sprite = sprites[1];
        game.Frame(0.1);
        Screen.Uncover();

        Assert.Equal(0, display.LargestLevelOf(sprites[1]));
        Assert.NotEqual(0, display.LargestLevelOf(sprites[0]));
        RunningGame.Begin();
    }

    /// <summary>Two pictures of different sheets. The first one can be seen.</summary>
    private static (Sprite[] Sprites, SpriteRenderer Seen) ShowFirst(Ledger display)
    {
        Screen.Display = display;
        Pack pack = Pack.Open(Path.Combine(AppContext.BaseDirectory, "packs", "graphicscommon.hd"));
        Sprite[] sprites = [pack.Sprite("Pieces/A1")!, pack.Sprite("Buildings/apiary_broken")!];
        SpriteRenderer seen = new() { Sprite = sprites[0] };
        new SceneObject("seen").Add(seen);
        return (sprites, seen);
    }

    /// <summary>Keeps only how large the pictures are that it was given.</summary>
    private sealed class Ledger : IDisplay
    {
        private readonly Dictionary<Page, int> m_largestLevels = [];

        /// <summary>0 is full detail.</summary>
        public int LargestLevelOf(Sprite sprite) => m_largestLevels.GetValueOrDefault(sprite.Page, int.MaxValue);

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void WriteRows(Page sheet, int level, int firstRow, int rows, ReadOnlySpan<byte> pixels)
        {
            if (rows == 0)
            {
                m_largestLevels[sheet] = level;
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
