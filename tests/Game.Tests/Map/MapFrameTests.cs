namespace TavinWendle.Tests.Map;

public class MapFrameTests
{
    [Fact]
    public void A_frame_of_the_map_draws_little_and_leaves_no_garbage()
    {
        const int MostCalls = 40;
        const int Frames = 600;
        using TestMap map = new();
        CountingDisplay display = new();
        Screen.Display = display;
        map.Open();
        map.Game.Seconds(20);

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            RunningGame.Current.Frame(HeadlessGame.FrameLength);
        }
        long garbage = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;

        Assert.True(display.Calls <= MostCalls, $"{display.Calls} draw calls with {display.Quads} quads");
        // A clock writes its next second now and then.
        Assert.InRange(garbage, 0, 40);
    }

    private sealed class CountingDisplay : IDisplay
    {
        public int Calls { get; private set; }
        public int Quads { get; private set; }

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void Write(Page page, Rect area, byte[] pixels) { }

        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
        {
            if (target is null)
            {
                Calls = calls.Count;
                Quads = calls.Count == 0 ? 0 : calls[^1].FirstQuad + calls[^1].Quads;
            }
        }

        public void Drop(Page page) { }

        public byte[] Read(Page? target) => [];
    }
}
