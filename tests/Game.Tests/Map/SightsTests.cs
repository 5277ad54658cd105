namespace TavinWendle.Tests.Map;

public sealed class SightsTests : IDisposable
{
    private readonly TestMap m_map = new();

    public void Dispose() => m_map.Dispose();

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
