namespace TavinWendle.Tests.Dialogs;

/// <summary>Whoever adds a language finds its flag where it can be pressed.</summary>
public class FlagShelfTests
{
    [Theory]
    [InlineData("DialogSetting", 11, 1)]
    [InlineData("DialogSetting", 17, 0.7f)]
    [InlineData("DialogSetting", 40, 0.4f)]
    [InlineData("MainSettings", 11, 1)]
    [InlineData("MainSettings", 17, 1)]
    [InlineData("MainSettings", 40, 0.6f)]
    public void However_many_languages_there_are_every_flag_has_its_place(string choice, int languages, float leastScale)
    {
        using TestDialogs dialogs = new();
        SceneObject canvas = new("canvas");
        canvas.Add<Canvas>();
        SceneObject shelf = Library.Current.Template(choice)!.Find<FlagShelf>(inactive: true)!.Host.Copy(canvas);
        for (int i = shelf.Children.Count; i < languages; i++)
        {
            shelf.Children[0].Copy(shelf);
        }
        Rect room = shelf.Rect!.Box;
        dialogs.Game.Frame();

        Rect[] flags = [.. shelf.Children.Select(static flag => Around(flag.LocalPosition.AsVector2(), flag.Rect!.FullSize * flag.Scale.X * 0.99f))];
        Assert.Equal(languages, flags.Length);
        Assert.All(flags, flag => Assert.True(room.Contains(new Vector2(flag.X, flag.Y)) && room.Contains(new Vector2(flag.Right, flag.Top))));
        Assert.All(flags, flag => Assert.Single(flags, flag.Overlaps));
        Assert.All(shelf.Children, flag => Assert.InRange(flag.Scale.X, leastScale, 1));
    }

    private static Rect Around(Vector2 middle, Vector2 size) => new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
}
