namespace TavinWendle.Tests.Map;

public sealed class SightsTests : IDisposable
{
    private readonly TestMap m_map = new();

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_pointer_over_the_face_of_whoever_speaks_is_noticed()
    {
        SceneObject speaker = Library.Current.Template("FigureSailor")!.Copy();
        speaker.Scale = new Vector3(0.45f);
        speaker.Position = TestMap.Map.TouchCameraControl.Host.Position with { Z = 0 };
        MapDialogDefText words = new() { Text = "map.more.again", ShowPoint = speaker };
        speaker.Add(words);
        words.Show();
        m_map.Game.Seconds(1);
        Assert.Empty(FindHiddenFaces());

        DialogRebuild.Open!.Pointer!.Position -= new Vector3(0, 40, 0);

        Assert.Equal(speaker, Assert.Single(FindHiddenFaces()));

        static IEnumerable<SceneObject> FindHiddenFaces() => Sights.FindHidden().Where(static one => one.Hidden.Kind == SightKind.Faces).Select(static one => one.Hidden.Thing.FindParent<Figure>()!.Host);
    }

    /// <summary>So the first words of the whole story come.</summary>
    [Theory]
    [InlineData(576, 1024)]
    [InlineData(1366, 768)]
    [InlineData(900, 900)]
    public void Words_from_close_by_are_in_view_as_a_whole(int width, int height)
    {
        Screen.Resize(width, height);
        m_map.Open();
        m_map.Game.Seconds(2);
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        // With somebody behind them and below him, they look for room.
        foreach (float way in (float[])[-60, 200])
        {
            new SceneObject("somebody") { Position = hero.Host.Position + new Vector3(0, way, 0) }.Add<FaceInPicture>().Size = new Vector2(600, 100);
        }
        MapDialogDefText words = new() { Text = "map.more.again", ShowPoint = hero.DialogPoint, Near = true };
        hero.Host.Add(words);
        words.Show();
        m_map.Game.Seconds(2);

        Assert.Empty(Sights.FindCutOff());
        DialogRebuild.Open!.Back!.Position += new Vector3(0, 300, 0);
        Assert.Single(Sights.FindCutOff());
    }

    [Fact]
    public void The_hero_who_has_stepped_aside_goes_back_to_where_his_place_is_by_then()
    {
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        SceneObject place = hero.Host.Parent!;
        IDisposable room = hero.MakeRoom(Rect.Around(hero.Host.Position.AsVector2() + new Vector2(20, 40), new Vector2(60)));
        m_map.Game.Seconds(2);
        Assert.NotEqual(place.Position, hero.Host.Position);

        place.Position += new Vector3(-300, 900, 0);
        room.Dispose();
        m_map.Game.Seconds(3);

        Assert.Equal(place.Position, hero.Host.Position);
    }
}
