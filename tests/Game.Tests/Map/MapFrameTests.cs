namespace TavinWendle.Tests.Map;

public class MapFrameTests
{
    [Fact]
    public void A_frame_of_the_map_draws_little_and_leaves_no_garbage()
    {
        const int MostCalls = 70;
        const int Frames = 600;
        using TestMap map = new();
        CountingDisplay display = new();
        Screen.Display = display;
        map.Open();
        map.Game.Seconds(20);

        // Gulls cross, clocks tick: what counts is the ordinary frame.
        int[] calls = new int[Frames];
        long[] garbage = new long[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            RunningGame.Current.Frame(HeadlessGame.FrameLength);
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            calls[i] = display.Calls;
        }
        Assert.InRange(calls.Order().ElementAt(Frames / 2), 1, MostCalls);
        Assert.Equal(0, garbage.Order().ElementAt(Frames / 2));
    }

    private sealed class CountingDisplay : IDisplay
    {
        public int Calls { get; private set; }

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void Write(Page page, Rect area, byte[] pixels) { }

        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
        {
            if (target is null)
            {
                Calls = calls.Count;
            }
        }

        public void Drop(Page page) { }

        public byte[] Read(Page? target) => [];
    }
}
