using System.Numerics;

namespace TavinWendle.Tests;

/// <summary>What a hand does, and what the game sees of it. The window is 576 pixels wide: a hand may slip by 14 and still click.</summary>
public sealed class PressTests : IDisposable
{
    private static readonly Vector2 s_start = new(200, 300);

    private readonly Studio m_studio = new();
    private readonly List<string> m_seen = [];

    private static InputState Hand => RunningGame.Single<InputState>();

    public void Dispose() => m_studio.Dispose();

    [Theory]
    [InlineData(0, "Began 0, Stationary 0, Ended 0")]
    [InlineData(14, "Began 0, Stationary 0, Ended 0")]
    [InlineData(-15, "Began 0, Moved -15, Ended -15")]
    [InlineData(150, "Began 0, Moved 150, Ended 150")]
    public void A_hand_that_slips_clicks_where_it_pressed(float way, string seen)
    {
        Press(0);
        Move(way);
        Release();

        Assert.Equal(seen, string.Join(", ", m_seen));
    }

    /// <summary>A slow machine sees all of it at once.</summary>
    [Theory]
    [InlineData(10, "Began 0, Ended 0")]
    [InlineData(150, "Began 0, Moved 150, Ended 150")]
    public void Within_one_frame_a_click_is_a_click_and_a_drag_is_a_drag(float way, string seen)
    {
        Hand.MovePointer(s_start);
        Hand.SetButton(true);
        Hand.MovePointer(s_start + new Vector2(way, 0));
        Hand.SetButton(false);
        Hand.MovePointer(Vector2.Zero);
        Frames(4);

        Assert.Equal(seen, string.Join(", ", m_seen));
    }

    [Theory]
    [InlineData(0.05, 0, 1)]
    [InlineData(0.45, 0, 1)]
    [InlineData(0.45, 12, 1)]
    [InlineData(0.45, 40, 2)]
    [InlineData(0.5, 0, 2)]
    [InlineData(0.45, 0, 1, 12)]
    [InlineData(0.6, 0, 2, 12)]
    public void A_double_click_is_one_click(double seconds, float beside, int clicks, int framesInSecond = 60)
    {
        Click(0);
        for (double left = seconds; left > 0; left -= 1.0 / framesInSecond)
        {
            m_studio.Game.Frame(1.0 / framesInSecond);
        }
        Click(beside);

        Assert.Equal(clicks, m_seen.Count(static one => one.StartsWith("Ended", StringComparison.Ordinal)));
    }

    /// <summary>He takes his time, and means each click.</summary>
    [Theory]
    [InlineData(0.1, 0)]
    [InlineData(0.3, 1)]
    public void Whoever_holds_the_button_for_a_while_has_clicked_twice_sooner(double held, int clicks)
    {
        Press(0);
        m_studio.Game.Seconds(held);
        Hand.SetButton(false);
        m_studio.Game.Seconds(0.4);
        m_seen.Clear();
        Click(0);

        Assert.Equal(clicks, m_seen.Count(static one => one.StartsWith("Ended", StringComparison.Ordinal)));
    }

    /// <summary>Nobody knows when within that frame the hand let go.</summary>
    [Fact]
    public void A_double_click_stays_one_if_the_machine_halts_in_the_middle_of_it()
    {
        Press(0);
        Hand.SetButton(false);
        m_studio.Game.Frame(0.5);
        m_studio.Game.Seconds(0.2);
        m_seen.Clear();
        Click(0);

        Assert.Empty(m_seen);
    }

    [Fact]
    public void Who_clicks_on_after_a_double_click_means_it()
    {
        for (int i = 0; i < 4; i++)
        {
            Click(0);
            m_studio.Game.Seconds(0.2);
        }

        Assert.Equal(2, m_seen.Count(static one => one == "Began 0"));
    }

    [Fact]
    public void A_click_that_nothing_could_take_may_be_repeated_at_once()
    {
        Click(0);
        Input.RefuseClick();
        Click(0);
        m_seen.Clear();
        Click(0);

        Assert.Empty(m_seen);
    }

    /// <summary>Also whoever clicks once elsewhere may double-click on what opens a window, and has not read that.</summary>
    [Theory]
    [InlineData(false, 0.1, 0)]
    [InlineData(false, 0.45, 0)]
    [InlineData(true, 0.45, 0)]
    [InlineData(false, 0.6, 1)]
    public void A_double_click_presses_no_button_that_comes_between(bool isUsedToIt, double after, int expected)
    {
        Vector2 middle = Camera.Main.ToScreen(Vector3.Zero) - s_start;
        int clicks = 0;
        for (int i = 0; i < 5; i++)
        {
            Click(100 * i);
            if (isUsedToIt)
            {
                Click(100 * i);
            }
            m_studio.Game.Seconds(0.7);
        }
        Click(middle.X, middle.Y);
        ShowButton(() => clicks++);
        m_studio.Game.Seconds(after);
        Click(middle.X, middle.Y);

        Assert.Equal(expected, clicks);
    }

    /// <summary>His first click was for what lay there before.</summary>
    /// <param name="after">So many seconds after the first click the button comes, or before it.</param>
    [Theory]
    [InlineData(-0.5, 1)]
    [InlineData(-0.1, 0)]
    [InlineData(0.1, 0)]
    public void The_second_half_of_a_double_click_presses_no_button_that_has_just_come(double after, int expected)
    {
        Vector2 middle = Camera.Main.ToScreen(Vector3.Zero) - s_start;
        int clicks = 0;
        if (after < 0)
        {
            ShowButton(() => clicks++);
            m_studio.Game.Seconds(-after);
        }
        Click(middle.X, middle.Y);
        Input.RefuseClick();
        clicks = 0;
        if (after > 0)
        {
            m_studio.Game.Seconds(after);
            ShowButton(() => clicks++);
        }
        m_studio.Game.Seconds(0.1);
        Click(middle.X, middle.Y);
        Assert.Equal(expected, clicks);

        Click(middle.X, middle.Y);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_drag_right_after_a_click_is_a_drag()
    {
        Click(0);
        m_seen.Clear();
        Press(0);
        Assert.Empty(m_seen);
        Move(60);
        Move(90);
        Release();

        Assert.Equal("Began 0, Moved 90, Ended 90", string.Join(", ", m_seen));
    }

    [Fact]
    public void Where_something_counts_up_each_click_counts()
    {
        Button button = Studio.Box<Button>(Studio.Canvas().Host, 100, 100);
        button.Host.Add<Image>();
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        Vector2 middle = Camera.Main.ToScreen(Vector3.Zero) - s_start;

        Click(middle.X, middle.Y);
        Click(middle.X, middle.Y);
        Assert.Equal(1, clicks);

        button.Host.Add<EachClick>();
        m_studio.Game.Seconds(1);
        Click(middle.X, middle.Y);
        Click(middle.X, middle.Y);
        Assert.Equal(3, clicks);
    }

    /// <summary>As the map does below a level while it still glides.</summary>
    [Fact]
    public void What_was_pressed_is_clicked_also_if_it_has_moved_on_below_the_hand()
    {
        Button button = Studio.Box<Button>(Studio.Canvas().Host, 100, 100);
        button.Host.Add<Image>();
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        Vector2 middle = Camera.Main.ToScreen(Vector3.Zero) - s_start;

        Press(middle.X, middle.Y);
        button.Host.LocalPosition += new Vector3(0, 200, 0);
        Release();
        Assert.Equal(1, clicks);

        m_studio.Game.Seconds(1);
        button.Host.LocalPosition = Vector3.Zero;
        Press(middle.X, middle.Y);
        Studio.Box<Image>(Studio.Canvas().Host, 300, 300).TakesPointer = true;
        Release();
        Assert.Equal(1, clicks);
    }

    /// <summary>Nothing stays pressed, although the next press comes before another frame.</summary>
    [Fact]
    public void A_hand_that_the_window_has_lost_lets_go_before_it_presses_again()
    {
        Press(0);
        Hand.LetGo();
        m_seen.Clear();
        Press(100);
        Assert.Empty(m_seen);
        Frames(1);

        Assert.Equal("Began 100", string.Join(", ", m_seen));
    }

    private static void ShowButton(Action clicked)
    {
        Button button = Studio.Box<Button>(Studio.Canvas().Host, 100, 100);
        button.Host.Add<Image>();
        button.Clicked.Add(clicked);
    }

    private void Click(float x, float y = 0)
    {
        Press(x, y);
        Release();
    }

    private void Press(float x, float y = 0)
    {
        Hand.MovePointer(s_start + new Vector2(x, y));
        Hand.SetButton(true);
        Frames(1);
    }

    private void Move(float x)
    {
        Hand.MovePointer(s_start + new Vector2(x, 0));
        Frames(1);
    }

    private void Release()
    {
        Hand.SetButton(false);
        Frames(1);
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            m_studio.Game.Frame();
            m_seen.AddRange(Input.Touches.Select(static touch => $"{touch.Phase} {touch.Position.X - s_start.X:0}"));
        }
    }
}
