namespace TavinWendle.Tests;

public sealed class SceneryTests : IDisposable
{
    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void What_stands_lower_hides_what_stands_above_it_but_grass_hides_nothing()
    {
        SceneObject land = new("land");
        land.Add(new Scenery { Places = "Map/oak 10,-40 20,300,0.5\n\n  Map/rock 30,100,-0.8\nMap/grass_1 0,-90\n", Order = -7 });
        m_game.Frame();

        SpriteRenderer[] things = [.. land.FindAll<SpriteRenderer>()];
        Assert.Equal(["Map/grass_1", "Map/oak", "Map/rock", "Map/oak"], things.Select(thing => thing.Host.Name));
        Assert.Equal([-90f, 300, 100, -40], things.Select(thing => thing.Host.LocalPosition.Y));
        Assert.Equal([(1f, false), (0.5f, false), (0.8f, true), (1f, false)], things.Select(thing => (thing.Zoom, thing.FlipX)));
        Assert.All(things, thing => Assert.Equal(-7, thing.Order));
    }

    [Fact]
    public void A_figure_wears_the_face_of_its_mood_and_keeps_its_parts_together()
    {
        SceneObject baker = new("baker");
        SceneObject head = new("head");
        head.SetParent(baker, keepPlace: false);
        SpriteRenderer picture = head.Add<SpriteRenderer>();
        SpriteLoader face = head.Add<SpriteLoader>();
        Figure figure = new() { Layer = "Quests", Order = 3, Head = face, Happy = "baker_happy", Sad = "baker_sad" };
        baker.Add(figure);
        m_game.Frame();
        Assert.Equal(("Quests", 3), (picture.Layer, picture.Order));

        figure.Frown();
        Assert.Equal("baker_sad", face.TexturePath);
        figure.Smile();
        Assert.Equal("baker_happy", face.TexturePath);
    }
}
