namespace TavinWendle.Tests;

public class TextFieldTests
{
    [Fact]
    public void Writing_selecting_and_pasting()
    {
        using Studio studio = new();
        TextField field = Field(studio);
        List<string> heard = [];
        field.Changed.Add(heard.Add);
        field.HasFocus = true;

        Type(studio, "12x3");
        Assert.Equal("12x3", field.Value);
        Press(studio, KeyCode.LeftControl, 'a');
        Hit(KeyCode.LeftControl, 'x');
        studio.Game.Frame();
        Assert.Equal("", field.Value);
        field.DigitsOnly = true;
        field.MaxLength = 5;
        Press(studio, KeyCode.LeftControl, 'v');
        Press(studio, KeyCode.LeftControl, 'v');
        Assert.Equal("12312", field.Value);
        // On a slow machine all of it comes within one frame.
        Hit(KeyCode.Left);
        Hit(KeyCode.LeftShift, KeyCode.Left);
        Type(studio, "9\b8");
        Assert.Equal("12382", field.Value);
        Assert.Equal("12382", heard[^1]);
    }

    [Fact]
    public void Signs_that_are_still_put_together_are_seen_but_not_written()
    {
        using Studio studio = new();
        TextField field = Field(studio);
        field.Value = "ab";
        field.HasFocus = true;
        Press(studio, KeyCode.End);
        Press(studio, KeyCode.Left);
        InputState input = RunningGame.Single<InputState>();
        input.Composed = "ㅎ";
        Press(studio, KeyCode.Left);
        Assert.Equal(("aㅎb", "ab"), (field.Label.Value, field.Value));
        input.Composed = "";
        Type(studio, "한");
        Assert.Equal(("a한b", "a한b"), (field.Label.Value, field.Value));
    }

    [Fact]
    public void A_picture_can_stand_for_the_mark_behind_all_signs()
    {
        using Studio studio = new();
        TextField field = Field(studio);
        field.Selected = Studio.Box<Image>(field.Host, 300, 40);
        field.Value = "25";
        field.HasFocus = true;
        field.SelectAll();
        Assert.Equal((true, 0), Marks());
        Press(studio, KeyCode.LeftShift, KeyCode.Left);
        Assert.Equal((false, 2), Marks());
        field.SelectAll();
        field.HasFocus = false;
        Assert.Equal((false, 0), Marks());

        (bool, int) Marks() => (field.Selected.Enabled, field.Label.Host.FindAll<Image>().Count(static mark => mark.Enabled));
    }

    [Fact]
    public void A_click_on_what_is_selected_already_is_seen()
    {
        using Studio studio = new();
        TextField field = Field(studio);
        field.SelectsAll = true;
        field.Selected = Studio.Box<Image>(field.Host, 300, 40);
        field.Value = "25";
        field.HasFocus = true;
        field.SelectAll();

        field.PressAt(field.Host.Position);
        studio.Game.Seconds(0.05);
        Assert.True(field.Label.Host.Scale.X > 1.05f);
        Assert.Equal((true, "caret"), (field.Selected.Enabled, field.Label.Host.FindAll<Image>().Single(static mark => mark.Enabled).Host.Name));
        studio.Game.Seconds(1);
        Assert.Equal(Vector3.One, field.Label.Host.Scale);
        Type(studio, "3");
        Assert.Equal("3", field.Value);
    }

    [Fact]
    public void It_takes_all_keys_but_back()
    {
        using Studio studio = new();
        TextField field = Field(studio);
        field.HasFocus = true;
        InputState input = RunningGame.Single<InputState>();
        input.SetKey('g', isDown: true);
        studio.Game.Frame();
        Assert.False(Input.IsDown('g'));
        input.SetKey(KeyCode.Back, isDown: true);
        studio.Game.Frame();
        Assert.True(Input.IsPressed(KeyCode.Back));
        Assert.False(field.HasFocus);
        Assert.True(Input.IsDown('g'));
    }

    private static TextField Field(Studio studio)
    {
        TextField field = Studio.Box<TextField>(Studio.Canvas().Host, 300, 40);
        field.Label = Studio.Box<Text>(field.Host, 280, 40);
        studio.Game.Frame();
        return field;
    }

    private static void Type(Studio studio, string text)
    {
        RunningGame.Single<InputState>().Type(text);
        studio.Game.Frame();
    }

    private static void Hit(params int[] keys)
    {
        InputState input = RunningGame.Single<InputState>();
        Array.ForEach(keys, key => input.SetKey(key, isDown: true));
        Array.ForEach(keys, key => input.SetKey(key, isDown: false));
    }

    private static void Press(Studio studio, params int[] keys)
    {
        InputState input = RunningGame.Single<InputState>();
        Array.ForEach(keys, key => input.SetKey(key, isDown: true));
        studio.Game.Frame();
        Array.ForEach(keys, key => input.SetKey(key, isDown: false));
        studio.Game.Frame();
    }
}
