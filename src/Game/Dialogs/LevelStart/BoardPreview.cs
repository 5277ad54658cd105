namespace TavinWendle;

/// <summary>A small living board inside a dialog.</summary>
internal static class BoardPreview
{
    private const int OrdersAboveCanvas = 20;

    /// <summary>
    /// Builds a real board from the level's file. It is laid out as on the screen of a level, whatever the map shows now.
    /// </summary>
    /// <param name="host">A "DialogLoadLevelPreview" with its frame.</param>
    public static void Build(SceneObject host, SceneObject preview, Action<GameBoardLevel> readLevel)
    {
        SceneObject? parent = preview.Parent;
        float size = Camera.Main.Size;
        host.Active = true;
        try
        {
            Camera.Main.Size = BoardCamera.SizeOfView;
            readLevel(preview.GetComponent<GameBoardLevel>()!);
            preview.SetParent(null, keepPlace: false);
            GameBoard board = preview.GetComponent<GameBoard>()!;
            board.Init(previewMode: true, unitTestMode: false);
            host.Find<BackSelector>()!.Init(board.Settings);
            host.Find<GameBoardBackModifier>()!.Init(null, -1);
            preview.GetComponent<GameBoardRenderer>()!.Init();
            EventDispatcher.Instance.Raise(new LevelLoadedEvent());
        }
        finally
        {
            preview.SetParent(parent, keepPlace: false);
            Camera.Main.Size = size;
        }
        host.Find<PreviewScaler>()!.Process(preview, preview.GetComponent<GameBoardSettings>());
    }

    /// <summary>Draws everything below the root together with the dialog.</summary>
    public static void DrawWith(Canvas dialog, SceneObject root, int layer)
    {
        root.CameraLayer = layer;
        foreach (Renderer renderer in root.GetComponents<Renderer>())
        {
            renderer.Layer = dialog.Layer;
            if (renderer.Order < dialog.Order)
            {
                renderer.Order += dialog.Order + OrdersAboveCanvas;
            }
        }
        foreach (SceneObject child in root.Children)
        {
            DrawWith(dialog, child, layer);
        }
    }
}
