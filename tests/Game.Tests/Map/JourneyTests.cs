namespace TavinWendle.Tests.Map;

public class JourneyTests
{
    [Fact]
    public void The_pointer_alone_leads_from_the_first_level_to_the_fifteenth()
    {
        using TestMap map = new();
        for (int level = 1; level <= 15; level++)
        {
            map.Game.Seconds(1);
            LevelButton pin = MapController.GetLevelButton($"{level}")!;
            map.Picture($"level{level}");
            map.Click(pin.Pin);
            if (level > 1)
            {
                map.Game.Until(static () => Scene.Find<DialogLoadLevel>() is { CurrentDialogState: DialogState.Displayed });
                map.Game.Seconds(1);
                map.Click(Scene.Find("ButtonPlay")!.GetComponent<Button>()!);
            }
            map.Game.Until(static () => Scene.Find<GameBoard>() is not null && GameManager.Instance.CurrentLevel is not null && InputController.Instance.InputEnabled);
            Assert.Equal($"{level}", GameManager.Instance.CurrentLevel!.Id);

            Scene.Find<GamePlayTopPanel>()!.OnLevelCompleteClick();
            map.Game.Until(static () => MapController.Instance is not null && InputController.Instance.InputEnabled);
            map.Game.Seconds(1);
            if (TestMap.Bubble is { } bubble)
            {
                map.Click(bubble.Button);
            }
            map.Game.Until(static () => TestMap.Bubble is null && InputController.Instance.InputEnabled);
            map.Game.Until(() => TestMap.Map.PlayerAvatar.CurrentPosition == $"{level + 1}");
        }
        map.Game.Seconds(2);
        map.Picture("end");
    }
}
