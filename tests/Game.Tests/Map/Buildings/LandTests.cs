namespace TavinWendle.Tests.Map.Buildings;

/// <summary>The houses and monuments of the other lands, set up on the map that there is.</summary>
public class LandTests
{
    [Theory]
    [InlineData("KipperseaHouses", "Gallery")]
    [InlineData("OtterwoldHouses", "WaterMill")]
    [InlineData("SandpocketHouses", "World4Observatory")]
    [InlineData("ClinkstoneHouses", "World5AncientRuins")]
    [InlineData("MittenfellHouses", "World6Fortress")]
    [InlineData("NorthbellHouses", "World7Port")]
    public void Each_land_has_eight_houses_and_a_monument_that_grows(string houses, string monument)
    {
        using TestMap map = new();
        SpecialBuildingType type = Enum.Parse<SpecialBuildingType>(monument);
        SceneObject land = Library.Current.Template(houses)!.Copy();
        SpecialBuildingController controller = land.Find<SpecialBuildingController>()!;
        (controller.UnlockLevel, controller.UnlockPanelLevel) = ("1", "1");
        Assert.Equal(8, land.FindAll<BuildingController>().Count);
        foreach (int level in (int[])[1, 3, 6])
        {
            Config.UserManager.Instance.SetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(type), level);
            foreach (BuildingController house in land.FindAll<BuildingController>())
            {
                house.LoadLevel(level / 2, force: true);
            }
            controller.ReloadCurrentState();
            map.Game.Seconds(2);
            TestMap.Map.ScrollToPositionInWorld(controller.Host.Position, false, 0, null, ZoomState.Def);
            map.Game.Seconds(0.5);
            map.Picture($"land-{monument}-{level}");
            Assert.All(controller.Host.FindAll<SpriteRenderer>(), static sprite => Assert.NotNull(sprite.Sprite));
        }
    }
}
