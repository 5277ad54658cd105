namespace TavinWendle.Tests.Map;

public class RestingViewTests
{
    /// <summary>In the middle of a narrow window, the twelfth level of Sandpocket would leave half of the hammer below the starter pack.</summary>
    [Fact]
    public void No_button_at_the_edge_covers_a_hammer_when_the_player_arrives()
    {
        using TestMap map = new(map: Scenes.MapWorld4);
        for (int level = 1; level < 12; level++)
        {
            LevelsController.Instance.SetStageCompleted($"w4-{level}", 1, 0);
        }
        Screen.Resize(400, 900);

        map.Open();
        map.Game.Seconds(1);

        SceneObject hammer = Scene.Find<SpecialBuildingElementPanel>()!.Button.Host;
        Vector3 side = new(hammer.Rect!.FullSize.X * 0.4f, 0, 0);
        Assert.All([hammer.Position - side, hammer.Position + side], place => Assert.Equal(hammer, Pointing.At(Camera.Main.ToScreen(place))?.Host));
        Assert.True(CameraUtils.IsRectInsideCameraViewport(Rect.Around(MapController.GetLevelButton("w4-12")!.Host.Position.AsVector2(), new Vector2(90))));
    }
}
