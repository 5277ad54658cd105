namespace TavinWendle;

/// <summary>The list of all worlds, from which the player travels to another one. A world that isn't here yet is fetched first.</summary>
public sealed partial class DialogMiniMap : DialogGeneric2
{
    private const float SecondsBeforeCentering = 0.2f;

    private readonly string m_loadingId = UniqueAnimationId.Get();
    private bool m_isClick;
    private Scenes m_scene;
    private Scenes m_targetScene;

    [Required, Doc("The list.")] public TKScrollToTargetController Scroller { get; set; } = null!;
    [Required, Doc("Words of the entry for worlds to come.")] public Text ComingSoon { get; set; } = null!;
    [Required, Doc("The entry for worlds to come.")] public UiRect ComingSoonTarget { get; set; } = null!;
    [Required, Doc("Stands before the chosen entry.")] public SceneObject DelimiterSmall1 { get; set; } = null!;
    [Required, Doc("Stands behind it.")] public SceneObject DelimiterSmall2 { get; set; } = null!;
    [Required, Doc("Ends the list.")] public SceneObject DelimiterBig { get; set; } = null!;

    /// <summary>The levels that pay energy light up after the way to their world.</summary>
    public bool HighlightEnergyAfterSceneLoad { get; set; }

    private static Scenes CurrentMap => ScenesManager.Instance.GetCurrentMapScene();

    /// <summary>With "coming soon" as target the next world opens, because the story of this one is told.</summary>
    public static DialogMiniMap CreateAndShow(bool storyCompleted, Scenes targetScene)
    {
        if (storyCompleted)
        {
            SignalpostEvents.SendChapterSuccess();
        }
        if (targetScene == Scenes.ComingSoon)
        {
            LevelsController.Instance.IsNextWorldUnlocked = true;
            int next = (MapUtils.GetMapInfo(CurrentMap)?.Index ?? 0) + 1;
            targetScene = MapUtils.GetMapInfo(next)?.Scene ?? targetScene;
        }
        DialogMiniMap dialog = CreateCanvasAndCreateDialog("Dialogs/DialogMiniMap").Find<DialogMiniMap>()!;
        dialog.m_targetScene = targetScene;
        return dialog.AddTitle(Translate("dialog.miniMap.title"))
            .AddCallbackOnEvent(DialogState.EndHideAnimation, dialog.ChangeScene);
    }

    public override void OnButtonClose()
    {
        if (!m_isClick)
        {
            base.OnButtonClose();
        }
    }

    protected override void OnStarted()
    {
        List<MiniMapItem> items = CreateItems();
        Scenes chosen = m_targetScene == Scenes.Unknown ? CurrentMap : m_targetScene;
        UiRect target = items.Find(item => item.Scene == chosen)?.Host.Rect ?? ComingSoonTarget;
        PlaceDelimiters(target.Host);
        ComingSoon.Value = Translate("dialog.miniMap.comingSoon");
        float half = Scroller.Host.Rect!.FullSize.Y / 2;
        Later(SecondsBeforeCentering, () => Scroller.ForceCenterOnItem(target, new Vector2(0, -half)));
        ComingSoonTarget.Host.Find<MiniMapComingSoon>(inactive: true)!.ToggleHighlight(m_targetScene == Scenes.ComingSoon);
        ComingSoonTarget.Host.Active = false;
    }

    private List<MiniMapItem> CreateItems()
    {
        MiniMapItem first = Host.Find<MiniMapItem>(inactive: true)!;
        List<MiniMapItem> items = [first];
        while (items.Count < MapUtils.GetMapsCount())
        {
            items.Add(first.Host.Copy(first.Host.Parent).GetComponent<MiniMapItem>()!);
        }
        int energyWorld = FindEnergyWorld();
        for (int i = 0; i < items.Count; i++)
        {
            MapInfo world = MapUtils.GetMapInfo(i + 1)!;
            MiniMapItem item = items[i];
            bool isChosen = world.Scene == (m_targetScene == Scenes.Unknown ? CurrentMap : m_targetScene);
            item.Host.Name = $"{BundleName.KeyByScene(world.Scene)}";
            item.Host.Index = i;
            item.Decoration(world.Scene, isChosen, energyWorld == i + 1);
            item.Host.Find<BundleLoadingProgressbar>(inactive: true)!.ReplaseKey(BundleName.KeyByScene(world.Scene));
            if (isChosen && m_targetScene != Scenes.Unknown)
            {
                Pulse(item.Button);
            }
        }
        EvenLetters([.. items.Select(static item => item.MapName)]);
        return items;
    }

    private static int FindEnergyWorld()
    {
        if (!SpecialEventsUtils.IsSpecialEventEntered(SpecialEventsUtils.GetDataForActiveEvent()))
        {
            return 0;
        }
        SpecialEventsLevelsSelector.IsEnergyInCurrentWorld(out int world);
        return world;
    }

    private void PlaceDelimiters(SceneObject target)
    {
        DelimiterSmall1.Index = target.Index;
        DelimiterSmall1.Active = DelimiterSmall1.Index > 0;
        DelimiterSmall2.Index = target.Index + 1;
        bool isLast = m_targetScene == Scenes.ComingSoon;
        DelimiterBig.Active = isLast;
        if (isLast)
        {
            DelimiterBig.Index = DelimiterBig.Parent!.ChildCount - 1;
            DelimiterSmall2.Active = false;
            ComingSoonTarget.Host.ScaleTo(1.07f, 0.7f).Loops(int.MaxValue, backAndForth: true);
        }
    }

    private void Pulse(SceneObject button) => Tweens.Sequence()
        .Then(button.ScaleTo(1.05f, 0.5f).Ease(Ease.OutQuad))
        .Then(button.ScaleTo(1, 0.4f))
        .Loops(int.MaxValue);

    private void ChangeScene()
    {
        if (m_scene == Scenes.Unknown || m_scene == CurrentMap)
        {
            return;
        }
        Dictionary<GlobalParams, object>? parameters =
            HighlightEnergyAfterSceneLoad ? new() { [GlobalParams.Tags] = new List<string> { SpecialLevelsHighlighter.EnergyTag } } : null;
        ScenesManager.Instance.SetCurrentMapScene(m_scene);
        ScenesManager.Instance.LoadScene(m_scene, parameters);
    }
}
