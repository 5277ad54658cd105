namespace TavinWendle.Tests.Map;

/// <summary>What lies over the things that matter where the player waits.</summary>
internal static class EdgeView
{
    private static readonly (int Width, int Height)[] s_windows = [(576, 1024), (768, 1024), (1280, 800)];

    /// <summary>In windows of each shape: the level that comes next, also under a price, and the hero's face.</summary>
    public static IEnumerable<string> FindHidden(HeadlessGame game, LevelButton? next)
    {
        Vector2 before = Screen.Size;
        foreach ((int width, int height) in s_windows)
        {
            Screen.Resize(width, height);
            game.Frame();
            PlayerAvatar hero = TestMap.Map.PlayerAvatar;
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = next?.Host ?? hero.Host });
            game.Frame();
            game.Frame();
            if (next is not null && Scene.FindAll<BubbleTargetsFull>().FirstOrDefault(wish => wish.Covers(next.Pin.Host.Position.AsVector2())) is { } sign)
            {
                yield return $"a price of {sign.Owner?.Host.Name} lies on pin {next.Level}";
            }
            foreach (string cover in FindCovers(next, hero))
            {
                yield return $"{width}x{height}: {cover}";
            }
        }
        Screen.Resize((int)before.X, (int)before.Y);
        game.Frame();
    }

    private static IEnumerable<string> FindCovers(LevelButton? next, PlayerAvatar hero)
    {
        foreach ((string name, Vector3 place) in Things(next, hero))
        {
            if (CameraUtils.CameraViewRect.Contains(place.AsVector2()) && Pointing.At(Camera.Main.ToScreen(place))?.Host is { } cover && cover.IsBelow(TestMap.Map.Menu)
                // News go by themselves, and so does the bag that shows what is new in it.
                && cover.FindParent<TaskArrow>() is null && cover != TestMap.Map.TopPanelController.CloseTogle.Host)
            {
                yield return $"{cover.Path[(cover.Path.IndexOf("MapHud", StringComparison.Ordinal) + 1)..]} lies on {name}";
            }
        }
    }

    private static IEnumerable<(string Name, Vector3 Place)> Things(LevelButton? next, PlayerAvatar hero)
    {
        if (next is not null)
        {
            yield return ($"pin {next.Level}", next.Pin.Host.Position);
        }
        if (hero.IsVisible)
        {
            yield return ("the hero's face", hero.Host.Position + new Vector3(0, 75, 0));
        }
    }
}
