/*
 * Turns a state of a house into scene objects: pictures under "Images", copies of templates under
 * "Prefabs". Show makes the pictures anew each time but keeps an object whose path the next state
 * shares. In a baked run the pictures that nothing forces higher go to the camera layer of the
 * map's picture and the objects stay inactive, so OnBaked has to follow: it destroys the former
 * and wakes the latter. After that "Images" may be empty, which Poke takes as the sign to lay
 * copies over the map for as long as the house shakes.
 */
using Config;

namespace TavinWendle;

/// <summary>
/// Shows the pictures and objects of a house's state. New pictures grow where they stand; what two states share stays.
/// </summary>
internal sealed class BuildingLook(SceneObject house, bool isMirrored)
{
    /// <summary>What the camera of the map's tiles sees.</summary>
    private const int BakedLayer = 15;

    /// <summary>
    /// The lowest order FindOrder returns. A picture that gets just this has nothing to rise above,
    /// so it can become part of the map's picture.
    /// </summary>
    private const int OrderOverTiles = -8;
    private const float SecondsOfPoke = 0.5f;

    /// <summary>
    /// Living objects by the path of their template, so a house holds at most one object for each
    /// path.
    /// </summary>
    private readonly Dictionary<string, SceneObject> m_prefabs = [];
    private readonly List<Rect> m_boxes = [];
    /// <summary>
    /// Paths of the pictures shown last, kept to tell whether a new state looks different.
    /// </summary>
    private string[] m_pictures = [];
    private readonly SceneObject m_images = house.Find("Images")!;
    private readonly SceneObject m_markers = house.Find("Markers")!;

    public SceneObject Prefabs { get; } = house.Find("Prefabs")!;

    /// <summary>The places of its pictures, also once they are part of the map's.</summary>
    public IReadOnlyList<Rect> Boxes => m_boxes;

    /// <summary>Called when something new has appeared.</summary>
    public Action? Shown { get; set; }

    private AnimationStarter? Starter => m_images.GetComponent<AnimationStarter>();

    /// <param name="isBaked">It goes into the picture of the map, at once and without any movement.</param>
    public void Show(BuildingState state, int level, bool isBaked)
    {
        // Copied into an array first, because Remove takes children out of the very list that is
        // being walked.
        Array.ForEach([.. m_images.Children], old => Remove(old, isBaked));
        m_boxes.Clear();
        HashSet<string> wanted = [.. state.Elements.Where(static one => one.Type == BuildingElement.ElementType.Prefab).Select(static one => one.Path)];
        // If A and B stand and the new state wants B and C, A goes here, B stays untouched, and
        // AddObject brings C.
        foreach (string path in m_prefabs.Keys.Where(path => !wanted.Contains(path)).ToArray())
        {
            Remove(m_prefabs[path], isBaked);
            m_prefabs.Remove(path);
        }
        string[] pictures = [.. state.Elements.Where(static one => one.Type == BuildingElement.ElementType.Image).Select(static one => one.Path)];
        // The same paths in the same order count as no change, so a step that leaves the pictures
        // alone plays no animation.
        if (!isBaked && !pictures.SequenceEqual(m_pictures))
        {
            Starter?.ShowWithAnimation(null);
        }
        m_pictures = pictures;
        foreach (BuildingElement element in state.Elements)
        {
            if (element.Type == BuildingElement.ElementType.Image)
            {
                AddPicture(element, isBaked);
            }
            else if (!AddObject(element, isBaked))
            {
                // A template that can't be loaded ends the loop, so the elements after it aren't
                // shown either.
                Log.Warning($"Prefab for level {level} is not found. Resave prefab {house.Name}");
                break;
            }
        }
    }

    /// <summary>Most pictures are part of the map now, and all that lives begins to move.</summary>
    public void OnBaked()
    {
        // Pictures that had to stand above something were left on their own camera layer and stay
        // as they are.
        foreach (SceneObject picture in m_images.Children.Where(static one => one.CameraLayer == BakedLayer).ToArray())
        {
            picture.Destroy();
        }
        foreach (SceneObject thing in Prefabs.Children)
        {
            // AddObject left these inactive during the baked run.
            thing.Active = true;
            thing.GetComponent<ParticleSystem>()?.Stop();
        }
    }

    /// <summary>Shakes its pictures, if one of them lies at this place. Those that are part of the map's picture are laid over it meanwhile.</summary>
    public bool Poke(BuildingState state, Vector2 at)
    {
        // While the house still shakes, a tap counts as a hit wherever it lands. This also keeps a
        // second set of copies from being laid over the first.
        if (Tweens.IsRunning(m_images))
        {
            return true;
        }
        bool isBaked = !m_images.Children.Any();
        if (isBaked)
        {
            // The hit test needs renderers with bounds, so the copies are made before it is known
            // whether the tap hits. This overload adds nothing to m_boxes, which still holds the
            // places from Show.
            foreach (BuildingElement element in state.Elements.Where(static one => one.Type == BuildingElement.ElementType.Image))
            {
                AddPicture(element, Layers.Default, OrderOverTiles);
            }
        }
        SceneObject[] shown = [.. m_images.Children];
        bool isHit = shown.Any(one => one.GetComponent<SpriteRenderer>()!.Bounds.Contains(at));
        if (isHit)
        {
            // The id is what IsRunning looks for above. The copies must last until the shaking
            // ends, so Clean runs then and not at once.
            m_images.Punch(new Vector3(0.03f, 0.07f, 0), SecondsOfPoke, swings: 3).Id(m_images).OnEnd(Clean);
        }
        else
        {
            Clean();
        }
        return isHit;

        void Clean()
        {
            // Pictures that were there before the tap belong to the house and are kept.
            if (isBaked)
            {
                Array.ForEach(shown, static one => one.Destroy());
            }
        }
    }

    public void GiveOwnSpeeds()
    {
        // Inactive ones are included because objects can be hidden until the map is baked or their
        // animation is done.
        foreach (AnimationStarter starter in Prefabs.FindAll<AnimationStarter>(inactive: true))
        {
            starter.TryRandomeSpeed();
        }
    }

    private void AddPicture(BuildingElement element, bool isBaked)
    {
        // Counted before the picture is added, so the first gets 0, and later elements are drawn
        // over earlier ones.
        int index = m_images.Children.Count;
        SceneObject picture = AddPicture(element, Layers.Default, index);
        SpriteRenderer look = picture.GetComponent<SpriteRenderer>()!;
        m_boxes.Add(look.Bounds);
        // The picture must already stand in its place, since the order depends on what its bounds
        // overlap.
        int order = FindOrder(look.Bounds);
        if (!isBaked || order > OrderOverTiles)
        {
            // With order -5, the third picture of a state gets -5 + 2 = -3.
            look.Order = order + index;
            return;
        }
        picture.CameraLayer = BakedLayer;
        if (element.SortingLayerName.Length > 0)
        {
            look.Layer = element.SortingLayerName;
        }
    }

    /// <summary>Over all that stands behind the house, but not over what stands before it. People have a layer of their own, and a hill is always behind.</summary>
    private int FindOrder(Rect picture)
    {
        const float Touch = 4;
        // True collects what is behind, false what is before. The picture is shrunk by Touch, so
        // things that merely graze its edge have no say.
        ILookup<bool, int> things = Scene.Tops.SelectMany(static top => top.FindAll<SpriteRenderer>(inactive: true))
            .Where(thing => thing is { Layer: Layers.Default, Host.CameraLayer: not BakedLayer } && thing.Bounds.Overlaps(picture.Grow(-Touch)) && IsStanding(thing.Host))
            .ToLookup(thing => thing.Order < OrderOverTiles || thing.Bounds.Y > house.Position.Y, static thing => thing.Order);
        // One above the highest thing behind: an order of -5 there gives -4, and nothing there
        // gives -8.
        int lowest = things[true].Select(static behind => Math.Max(behind, OrderOverTiles) + 1).Append(OrderOverTiles).Max();
        // One below the lowest thing before. If that has -6 while -4 was wanted above, the result
        // is -7: staying behind what is in front wins, though never below -8.
        int highest = things[false].Select(static before => before - 1).Append(lowest).Min();
        return Math.Max(OrderOverTiles, Math.Min(lowest, highest));
    }

    /// <summary>
    /// Parts of houses are left out, so a house isn't ordered against its own pictures or a
    /// neighbour's.
    /// </summary>
    private static bool IsStanding(SceneObject thing) =>
        thing.FindParent<BuildingController>() is null && thing.FindParent<Figure>() is null && thing.FindParent<SadnessAnimationController>() is null;

    private SceneObject AddPicture(BuildingElement element, string layer, int order)
    {
        string path = element.Path;
        if (IconManager.Instance.GetSpriteById(path) is null)
        {
            Log.Error($"BuildingController: sprite is null for path: {path}");
            // The changed id is used for the sprite and for the loader's path alike.
            path += "_w2";
        }
        SceneObject picture = new("Image", m_images) { CameraLayer = m_images.CameraLayer };
        picture.Add(new SpriteRenderer
        {
            Sprite = IconManager.Instance.GetSpriteById(path),
            Color = element.Color,
            Order = order,
            Layer = layer,
            FlipX = isMirrored,
        });
        picture.Add(new SpriteLoader { TexturePath = path });
        Place(picture, element);
        return picture;
    }

    private bool AddObject(BuildingElement element, bool isBaked)
    {
        // An object that two states share keeps its place, size and layer from the first; the new
        // element's values aren't applied.
        if (m_prefabs.ContainsKey(element.Path))
        {
            return true;
        }
        if (ResourcesManager.Instance.Load<SceneObject>(element.Path) is not { } template)
        {
            return false;
        }
        SceneObject thing = template.Copy(Prefabs);
        m_prefabs.Add(element.Path, thing);
        Place(thing, element);
        // An empty name leaves the renderers on the layers of the template.
        if (element.SortingLayerName.Length > 0)
        {
            Array.ForEach([.. thing.FindAll<SpriteRenderer>(inactive: true)], renderer => renderer.Layer = element.SortingLayerName);
        }
        AnimationStarter? starter = thing.GetComponent<AnimationStarter>();
        starter?.TryRandomeSpeed();
        if (!isBaked)
        {
            Starter?.ShowWithAnimation(null);
        }
        if (isBaked)
        {
            thing.GetComponent<ParticleSystem>()?.Stop();
            thing.Active = false;
        }
        else if (starter is not null)
        {
            // Hidden until the starter calls back. Shown comes after the activation, so the panel
            // that redraws then finds the object in place.
            thing.Active = false;
            starter.ShowWithAnimation(() =>
            {
                thing.Active = true;
                Shown?.Invoke();
            });
        }
        return true;
    }

    private static void Place(SceneObject thing, BuildingElement element) =>
        (thing.LocalPosition, thing.Rotation, thing.Scale) = (element.LocalPosition, element.LocalRotation, element.Scale);

    private void Remove(SceneObject old, bool isBaked)
    {
        AnimationStarter? starter = old.GetComponent<AnimationStarter>();
        // Nothing may linger in a baked run, and what has no way to hide is destroyed at once.
        if (isBaked || starter?.CanHide() != true)
        {
            old.Destroy();
            return;
        }
        // Moved out of its container first, so that while it fades it no longer counts as a
        // picture or object of the house.
        old.SetParent(m_markers, keepPlace: false);
        starter.HideWithAnimation(() => old.Destroy());
    }
}
