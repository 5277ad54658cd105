namespace TavinWendle;

// What lies at the edges of the screen: the bars, and the corner that belongs to the publisher.
public partial class MapTopPanelController
{
    private static readonly CornerCrossSellBlocker s_cornerBlocker = new("MapTopPanel");

    /// <summary>They lie over the land and stay where they are. In a narrow window the last ones lie on a beam.</summary>
    private UiRect[] m_lids = [];
    private int m_lidsInNarrowWindow;

    [Required, Doc("The bar at the upper edge.")]
    public UiRect TopPanelRectTransform { get; set; } = null!;

    [Required, Doc("Holds the buttons at the lower edge.")]
    public UiRect BottomPanelRectTransform { get; set; } = null!;

    [Required, Doc("Carries these buttons in a narrow window. In a wide one it lies below the lower edge.")]
    public UiRect BottomBeam { get; set; } = null!;

    [Doc("What grows from the bar into the upper corners. Nobody is seen behind it.")]
    public List<SceneObject> Leaves { get; set; } = [];

    [Required, Doc("The corner that stays free for the publisher's button.")]
    public UiRect CornerCrossSellHost { get; set; } = null!;

    /// <summary>So much of the map lies under the bar at the upper edge.</summary>
    public float HeightOfTopBar => CameraUtils.CameraViewRect.Top - TopPanelRectTransform.WorldCorners().BottomLeft.Y;

    /// <summary>So much of the map lies under the beam at the lower edge.</summary>
    public float HeightOfBottomBeam => MathF.Max(0, BottomBeam.WorldCorners().TopRight.Y - CameraUtils.CameraViewRect.Y);

    /// <summary>Where the land can be seen between the bars at the edges.</summary>
    public Rect FreeView
    {
        get
        {
            Rect view = CameraUtils.CameraViewRect;
            float bottom = HeightOfBottomBeam;
            return new Rect(view.X, view.Y + bottom, view.Width, view.Height - bottom - HeightOfTopBar);
        }
    }

    private static CornerCrossSellController? Corner => CornerCrossSellController.Instance;

    /// <summary>In pixels, from the upper left corner of the picture.</summary>
    public static Rect RectTransformToScreenRect(UiRect box)
    {
        Corners corners = box.WorldCorners();
        Vector2 lowerLeft = Camera.Main.ToScreen(corners.BottomLeft);
        Vector2 upperRight = Camera.Main.ToScreen(corners.TopRight);
        return new Rect(lowerLeft.X, Screen.Size.Y - upperRight.Y, upperRight.X - lowerLeft.X, upperRight.Y - lowerLeft.Y);
    }

    /// <summary>Whether all of this place is in view, and nothing lies over it.</summary>
    public bool LeavesFree(Rect place) => FreeView.Encloses(place) && !Lids.Any(lid => place.Overlaps(lid.WorldBox));

    /// <summary>What lies over the land and stays where it is.</summary>
    public IEnumerable<UiRect> Lids => m_lids.Take(BoardCamera.IsWide ? m_lids.Length : m_lidsInNarrowWindow).Where(static lid => lid.Host.IsActive);

    private void FindLids()
    {
        m_lids =
        [
            Host.Find<PlayNextButton>(inactive: true)!.Host.Rect!, LblStone!.Host.Parent!.Rect!, BoosterPanel, OpenTogle.Host.Rect!, CloseTogle.Host.Rect!,
            .. RightPanel.Children.Concat(Leaves).Append(BtnPiggy).OfType<SceneObject>().Select(static offer => offer.Rect!),
            Host.Find<TaskBarView>(inactive: true)!.Whole.Rect!,
        ];
        m_lidsInNarrowWindow = m_lids.Length;
        m_lids = [.. m_lids, .. BottomPanelRectTransform.Host.Children.Select(static button => button.Rect!)];
        Array.ForEach(m_lids, MakeRoomForWords);
    }

    /// <summary>A button steps back while words lie over it.</summary>
    private static void MakeRoomForWords(UiRect lid)
    {
        SceneObject whole = lid.Host.FindParent<TaskBarView>()?.Host ?? lid.Host;
        if (whole.GetComponent<WholeInView>() is null)
        {
            whole.Add(new WholeInView { Box = () => lid.WorldBox, IsAtEdge = true });
        }
    }

    /// <summary>Whether this place is in view, but something lies over it.</summary>
    public bool Hides(Vector2 place) => FreeView.Contains(place) && !LeavesFree(Rect.Around(place, Vector2.One));

    /// <summary>On devices that cover a part of their screen.</summary>
    private void KeepOutOfCoveredEdges()
    {
        if (Host.Parent is { } map && map.LocalPosition != Vector3.Zero)
        {
            Log.Error("RootMap GO position is not zero. Please fix it!");
            map.LocalPosition = Vector3.Zero;
        }
        IphoneXSupport.GetPaddings(out float top, out _, out float bottom, out _);
        float scale = Screen.Size.Y / Host.Rect!.FullSize.Y;
        TopPanelRectTransform.AnchoredPosition -= new Vector2(0, top / scale);
        BottomPanelRectTransform.AnchoredPosition += new Vector2(0, bottom / scale);
    }

    /// <summary>The publisher's button hides and shows with the panel.</summary>
    private void ToggleCorner(bool wasHidden)
    {
        if (Corner is not { } corner)
        {
            return;
        }
        if (m_uiBlockers.Count == 0)
        {
            corner.ToggleButton(true, s_cornerBlocker);
            if (wasHidden)
            {
                Run(SetUpCorner());
            }
        }
        else if (!corner.IsBlockedBy(s_cornerBlocker))
        {
            corner.ToggleButton(false, s_cornerBlocker);
        }
    }

    /// <summary>Tells where the free corner is, once everything has its place.</summary>
    private IEnumerable<Wait> SetUpCorner()
    {
        Corner?.ToggleButton(false, s_cornerBlocker);
        yield return Wait.EndOfFrame;
        if (Corner is { } corner)
        {
            corner.ButtonRect = RectTransformToScreenRect(CornerCrossSellHost);
            corner.ToggleButton(true, s_cornerBlocker);
        }
    }
}
