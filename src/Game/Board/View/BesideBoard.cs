namespace TavinWendle;

/// <summary>What stands beside the board.</summary>
internal sealed class BesideBoard(GameBoardRenderer board)
{
    private const float DepthOfBuilding = -2;

    public void CreateBuilding()
    {
        if (board.CurrentGameBoard.Level.LevelConfig.GameBoardBuildingDef is not { } def
            || Place($"GameBoard/Buildings/GameBoard{def.TargetType}", OffsetOf(def.TargetType)) is not { } made
            || made.GetComponent<GameBoardBuilding>() is not { } building)
        {
            return;
        }
        GameManager.Instance.GameBoardBuilding = building;
        if (def.IsCustomPosition)
        {
            SceneObject pivot = building.Pivot;
            pivot.LocalPosition = new Vector3(def.TargetPosition + (def.TargetOffset * board.CurrentGameBoardSettings.SizeOfOneCell), 0);
            if (board.PreviewMode)
            {
                made.Position = pivot.Position;
                pivot.LocalPosition = Vector3.Zero;
            }
        }
        if (board.PreviewMode)
        {
            building.EnablePreviewMode();
        }
        else
        {
            building.Init(def);
        }
    }

    public void CreateSpecialEvent()
    {
        if (board.CurrentGameBoard.Level.LevelConfig.SpecialEventDef is not { } def
            || Place("GameBoard/Buildings/GameBoardSpecialEvent", Vector2.Zero)?.GetComponent<SpecialEventViewController>() is not { } view)
        {
            return;
        }
        board.CurrentSpecialEventViewController = view;
        view.SetPosition(new Vector3(def.Pivot, view.Host.LocalPosition.Z));
        view.Init(def, board.PreviewMode);
    }

    private SceneObject? Place(string path, Vector2 offset)
    {
        SceneObject? made = ResourcesManager.Instance.Load<SceneObject>(path)?.Copy(board.Host);
        made?.Position = new Vector3(board.Host.Position.X + offset.X, board.Host.Position.Y + offset.Y, DepthOfBuilding);
        return made;
    }

    private Vector2 OffsetOf(string? building)
    {
        const float toMiddle = 13;
        Vector2 cells = building?.ToLowerInvariant() switch
        {
            "shippart1" => new Vector2(1, 3),
            "shippart2" => new Vector2(3, 1),
            "crest" or "bakery" => new Vector2(4, 4),
            "windmill" or "apiary" or "plagueboiler" => new Vector2(2, 3),
            "mine" => new Vector2(0, 4),
            "storehouse" => new Vector2(2, 2),
            _ => Vector2.Zero,
        };
        return (cells * board.CurrentGameBoardSettings.SizeOfOneCell) + (cells == new Vector2(4, 4) ? new Vector2(toMiddle) : Vector2.Zero);
    }
}
