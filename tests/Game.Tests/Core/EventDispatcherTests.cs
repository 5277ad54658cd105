namespace TavinWendle.Tests;

public class EventDispatcherTests
{
    private class Merged : GameEvent;

    private sealed class MergedTwice : Merged;

    private readonly EventDispatcher m_bus = new();
    private readonly List<string> m_heard = [];

    [Fact]
    public void Priority_comes_first_then_the_order_of_subscription()
    {
        m_bus.AddListener<Merged>(Hear("A"));
        m_bus.AddListener<Merged>(Hear("B"), ListnerPriority.High);
        m_bus.AddListener<Merged>(Hear("C"));
        m_bus.AddListener<Merged>(Hear("D"), ListnerPriority.Low);
        m_bus.Raise(new Merged());
        m_bus.Raise(new MergedTwice());
        Assert.Equal(["B", "A", "C", "D"], m_heard);
    }

    [Fact]
    public void Who_comes_and_goes_during_a_message_changes_only_what_has_not_begun()
    {
        EventDelegate<Merged> late = Hear("late");
        EventDelegate<Merged> removed = Hear("removed");
        m_bus.AddListener<Merged>(_ => m_bus.AddListener(late, ListnerPriority.Low), ListnerPriority.High);
        m_bus.AddListener<Merged>(_ => m_bus.RemoveListener(removed));
        m_bus.AddListener(removed);
        m_bus.Raise(new Merged());
        m_bus.Raise(new Merged());
        Assert.Equal(["removed", "late", "late"], m_heard);
    }

    [Fact]
    public void A_handler_is_known_by_its_object_and_method()
    {
        m_bus.AddListener<Merged>(OnMerged);
        m_bus.AddListener<Merged>(OnMerged);
        m_bus.RemoveListener<Merged>(OnMerged, ListnerPriority.Low);
        m_bus.Raise(new Merged());
        m_bus.RemoveListener<Merged>(OnMerged);
        m_bus.Raise(new Merged());
        Assert.Equal(["method"], m_heard);
    }

    private void OnMerged(Merged merged) => m_heard.Add("method");

    private EventDelegate<Merged> Hear(string name) => _ => m_heard.Add(name);
}
