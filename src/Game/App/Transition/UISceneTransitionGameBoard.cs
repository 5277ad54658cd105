namespace TavinWendle;

/// <summary>
/// Takes the small board out of the dialog that starts a level, and builds it up piece by piece where the level will show
/// it, while the level loads behind.
/// </summary>
public sealed class UISceneTransitionGameBoard : Component
{
    /// <summary>All of the board stands by then, or is on its way.</summary>
    public const float SecondsToBuild = 2.5f;

    private const string PREFAB_PATH = "GameBoard/GameBoardElementsLayout";
    private const float FadeSeconds = 0.3f;
    private const float PopSeconds = 0.3f;
    private const float AirAroundTip = 24;

    private SceneObject? m_gameBoardElementsLayoutPrefab;
    private GameBoardSettings? m_settings;

    [Required, Doc("Holds the board.")] public SceneObject PreviewAnchor { get; set; } = null!;
    [Required, Doc("Fades land and board.")] public TKSpriteRendererGroup RendererGroup { get; set; } = null!;
    [Required, Doc("Holds the word for loading and the tip.")] public NarrowPlace Tip { get; set; } = null!;
    [Required, Doc("Shows a tip.")] public IText HelpMessage { get; set; } = null!;
    [Required, Doc("The word for loading.")] public IText Label { get; set; } = null!;
    [Required, Doc("Fades texts and goals.")] public CanvasGroup ViewCanvas { get; set; } = null!;
    [Required, Doc("The goals of the level.")] public DialogLoadLevelTarget LevelTarget { get; set; } = null!;

    /// <summary>The camera that shows the loading screen.</summary>
    public Camera CurrentCamera { get; set; } = null!;

    public void Show(DialogLoadLevel? dialog)
    {
        Activate();
        if (dialog is { Preview: { } preview })
        {
            Show(preview, dialog.Goals, dialog.Level, dialog.Stage);
        }
    }

    /// <summary>The event has one goal at a time, and one land for all its levels.</summary>
    public void Show(DialogLoadLevelInfinite? dialog)
    {
        Activate();
        if (dialog is not null)
        {
            Show(dialog.Preview, [dialog.CurrentMissionView.CachedMission!], null, -1);
        }
    }

    public void Hide(bool isAnimate)
    {
        if (!isAnimate)
        {
            Leave();
            return;
        }
        FilterClouds();
        FadeTo(0).OnEnd(() =>
        {
            ClearPreviewField();
            RendererGroup.Reset();
            RendererGroup.ClearCache();
            Leave();
        });
    }

    protected override void OnFrame()
    {
        if (m_settings is { } settings)
        {
            PlaceTip(settings);
            RunningGame.Single<PreviewTaps>().Watch();
        }
    }

    /// <summary>Other loading screens have no field to go near to.</summary>
    private void Leave()
    {
        Host.Active = false;
        CurrentCamera.OrNone()?.GetComponent<BoardCamera>()?.Show(null);
    }

    private void Activate()
    {
        Host.Active = true;
        Label.Value = Translate("sceneTransition.loading");
    }

    private void Show(SceneObject preview, List<Mission> goals, string? level, int stage)
    {
        SetHelp();
        LevelTarget.Host.Active = true;
        LevelTarget.Init(goals);
        // As near as the level will show it.
        GameBoardSettings settings = m_settings = preview.GetComponent<GameBoardSettings>()!;
        CurrentCamera.GetComponent<BoardCamera>()?.Show(settings);
        SceneObject board = CopyBoard(preview);
        RepositionBoard(board, settings);
        BackInit(level, stage, settings);
        ChangeLayer(PreviewAnchor, PreviewAnchor.CameraLayer);
        RendererGroup.Reset();
        SetAlpha(0);
        FadeTo(1);
        AnimateField(board);
    }

    /// <summary>In a wide window it stands between the edge and the field.</summary>
    private void PlaceTip(GameBoardSettings settings)
    {
        Tip.Fit();
        if (BoardCamera.IsWide)
        {
            UiRect tip = Tip.Host.Rect!;
            UiRect canvas = Tip.Host.FindParent<Canvas>()!.Host.Rect!;
            float room = (canvas.FullSize.X / 2) - FieldInWindow.HalfWidthOn(canvas, settings, CurrentCamera) - AirAroundTip;
            tip.Size = tip.Size with { X = room - AirAroundTip };
            tip.AnchoredPosition = tip.AnchoredPosition with { X = room / 2 };
        }
    }

    /// <summary>Pieces in any order, each with its shadow, after the cells and what stands around them.</summary>
    private void AnimateField(SceneObject board)
    {
        List<SceneObject> cells = [];
        List<SceneObject> surroundings = [];
        List<SceneObject> carousels = [];
        List<SceneObject> pieces = [];
        List<SceneObject> shadows = [];
        Dictionary<SceneObject, Vector3> scales = [];
        foreach (SceneObject child in board.Children)
        {
            List<SceneObject> kind = child.GetComponent<Piece>() is not null ? pieces
                : child.GetComponent<CellBack>() is not null ? cells
                : child.GetComponent<CellGreen>() is not null ? shadows
                : child.GetComponent<CarouselGameBoardEntityView>() is not null ? carousels : surroundings;
            kind.Add(child);
            scales[child] = child.Scale;
            child.Scale = Vector3.Zero;
        }
        ILookup<SceneObject?, SceneObject> shadowsOf = shadows.ToLookup(shadow =>
            pieces.MinBy(piece => Vector3.DistanceSquared(piece.LocalPosition with { Z = 0 }, shadow.LocalPosition with { Z = 0 })));
        Tweens.Kill(PreviewAnchor);
        Tweens.Sequence(PreviewAnchor)
            .At(0.3f, () => PopUp(cells))
            .At(1.3f, () => PopUp(surroundings))
            .At(1.6f, () => carousels.ForEach(one => one.ScaleTo(scales[one], PopSeconds).Ease(Ease.InSine)))
            .At(2.1f, () => PopUp(pieces));

        void PopUp(List<SceneObject> things)
        {
            foreach (SceneObject one in things.Shuffle())
            {
                float delay = RandomUtils.FloatRange(0.1f, 0.5f);
                foreach (SceneObject part in shadowsOf[one].Prepend(one))
                {
                    Tweens.Sequence(PreviewAnchor).Delay(delay).Then(part.ScaleTo(scales[part], PopSeconds).Ease(Ease.OutBack));
                }
            }
        }
    }

    /// <summary>Only the look of the board: its rules stay behind.</summary>
    private SceneObject CopyBoard(SceneObject preview)
    {
        ClearPreviewField();
        SceneObject board = preview.CopyDraft();
        foreach (Component part in board.GetComponents<Component>())
        {
            board.Remove(part);
        }
        board.ComeAlive(PreviewAnchor);
        board.LocalPosition = default;
        board.Scale = Vector3.One;
        return board;
    }

    private void RepositionBoard(SceneObject board, GameBoardSettings settings)
    {
        m_gameBoardElementsLayoutPrefab ??= ResourcesManager.Instance.Load<SceneObject>(PREFAB_PATH);
        if (m_gameBoardElementsLayoutPrefab is null)
        {
            Log.Error("UISceneTransitionGameBoard: m_gameBoardElementsLayoutPrefab is null!");
            return;
        }
        // It stays as long as the board, for the window may change its shape.
        SceneObject thing = m_gameBoardElementsLayoutPrefab.Copy(PreviewAnchor);
        SceneObject cells = Host.Find("Cells")!;
        BackSelector selector = cells.Add<BackSelector>();
        selector.Init(settings);
        thing.GetComponent<GameBoardElementsLayout>()!.InitForPreview(CurrentCamera, board, settings, cells);
        cells.Remove(selector);
    }

    private void BackInit(string? level, int stage, GameBoardSettings settings)
    {
        GameBoardBackModifier back = Host.Find("Back")!.GetComponent<GameBoardBackModifier>()!;
        back.Camera = CurrentCamera;
        back.Init(level, stage, settings);
        ChangeLayer(back.Near!.Host, PreviewAnchor.CameraLayer);
    }

    /// <summary>Things in the layer of the dialogs would not grow and shrink with the window as the board does.</summary>
    private static void ChangeLayer(SceneObject thing, int layer)
    {
        thing.CameraLayer = layer;
        foreach (Renderer renderer in thing.GetComponents<Renderer>())
        {
            renderer.Layer = "Hud";
        }
        foreach (SceneObject child in thing.Children)
        {
            ChangeLayer(child, layer);
        }
    }

    /// <summary>As on the usual loading screen.</summary>
    private void SetHelp()
    {
        if (SceneTransition.Instanse is { } screen)
        {
            screen.SetHelp(-1);
            HelpMessage.Value = screen.HelpMessage.Value;
        }
    }

    // Fog would only grow thin; it goes with the screen.
    private void FilterClouds()
    {
        foreach (Renderer cloud in RendererGroup.CachedRenderers.Keys.Where(static one => one.Host.Name.Contains("Cloud", StringComparison.Ordinal)).ToArray())
        {
            RendererGroup.CachedRenderers.Remove(cloud);
        }
    }

    private void ClearPreviewField()
    {
        foreach (SceneObject board in PreviewAnchor.Children)
        {
            board.Destroy();
        }
    }

    private Tween FadeTo(float alpha)
    {
        Tweens.Kill(this);
        return Tweens.Value(RendererGroup.Alpha, alpha, FadeSeconds, SetAlpha).Id(this);
    }

    private void SetAlpha(float alpha) => RendererGroup.Alpha = ViewCanvas.Alpha = alpha;
}
