using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Board;

public class GameSceneTests
{
    private const int MostDrawCalls = 44;

    private static readonly string[] s_bodies = ["match_body_0", "match_body_1", "match_body_2", "match_body_3"];

    [Fact]
    public void A_field_that_nobody_touches_costs_little()
    {
        using HeadlessGame game = new();
        DrawCounter display = new();
        Screen.Display = display;
        InstalledPacks.OpenAll("fhd");
        ResourceTables.Load();
        LevelShortcut.Open("10", 1);
        game.Seconds(8);

        // Now and then a butterfly starts or the wind rises, which may cost something.
        long least = long.MaxValue;
        for (int i = 0; i < 10 && (least > 0 || display.Calls > MostDrawCalls); i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Seconds(1);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
        Assert.InRange(display.Calls, 3, MostDrawCalls);
    }

    [Theory]
    [InlineData("A1", "match_body_0")]
    [InlineData("A2", "match_body_1")]
    [InlineData("B2", "match_body_1")]
    [InlineData("A5", "match_body_3")]
    public void A_merge_is_heard_and_higher_pieces_sound_fuller(string piece, string body)
    {
        using DrawnBoard board = new(new TestLevel { Cells = $"{piece} {piece} 00 / 00 00 00 / 00 00 00", First = piece });
        board.Drop(DrawnBoard.Next, 2, 2);
        board.Game.Until(static () => AudioManager.Instance!.ClipIsPaying("match"));
        Assert.Equal(body, string.Concat(s_bodies.Where(AudioManager.Instance!.ClipIsPaying)));
    }

    [Fact]
    public void A_troll_looks_about_while_nobody_moves()
    {
        using PlayedLevel level = new();
        PlayedLevel.Drop(PieceType.B1, 2, 4);
        level.Game.Seconds(2);
        SceneObject troll = PlayedLevel.Board.GameBoardRenderer!.Pieces.Values.Single(static piece => piece.CurrentType == PieceType.B1).Host.Find("body")!;

        level.Game.Until(() => troll.Rotation.Z != 0, atMost: 25);
    }

    private sealed class DrawCounter : IDisplay
    {
        public int Calls { get; private set; }

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void Write(Page page, Rect area, byte[] pixels) { }

        public void Drop(Page page) { }

        public byte[] Read(Page? target) => [];

        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls) => Calls = calls.Count;
    }
}
