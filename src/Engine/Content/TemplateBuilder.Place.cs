using System.Numerics;
using System.Xml.Linq;

namespace TavinWendle.Engine;

// The attributes that belong to the object itself.
internal sealed partial class TemplateBuilder
{
    private static readonly string[] s_ownNames =
        ["id", "name", "pos", "scale", "turn", "tag", "active", "cameraLayer", "size", "anchor", "pivot", "touch", "layer", "order"];

    /// <summary>Boxes that have the size of their picture.</summary>
    private readonly HashSet<UiRect> m_fitted = [];

    /// <summary>False if the attribute does not belong to the object.</summary>
    private static bool SetOwn(SceneObject target, string name, string text)
    {
        switch (name)
        {
            case "id" or "t":
                return true;
            case "name":
                target.Name = text;
                return true;
            case "pos":
                SetPlace(target, ContentValues.Numbers(text, 2, 3));
                return true;
            case "scale":
                float[] scale = ContentValues.Numbers(text, 1, 3);
                target.Scale = new Vector3(scale[0], scale.Length > 1 ? scale[1] : scale[0], scale.Length > 2 ? scale[2] : 1);
                return true;
            case "turn":
                float[] turn = ContentValues.Numbers(text, 1, 3);
                target.Rotation = turn.Length == 3 ? new Vector3(turn[0], turn[1], turn[2]) : new Vector3(0, 0, turn[0]);
                return true;
            case "tag":
                target.Tag = text;
                return true;
            case "active":
                target.Active = (bool)ContentValues.Parse(typeof(bool), text)!;
                return true;
            case "cameraLayer":
                target.CameraLayer = (int)ContentValues.Parse(typeof(int), text)!;
                return true;
            case "anchor":
                SetAnchor(RectOf(target), text);
                return true;
            case "size" or "pivot" when target.Rect is null && !HasProperty(target, name):
                RectOf(target);
                return false;
            case "touch":
                SetTouch(target, text);
                return true;
            case "layer" or "order" when !HasProperty(target, name) && target.Rect is not null:
                // An interface element is sorted by a canvas, so it gets one.
                target.Add(new Canvas { SortsItself = true, Mode = CanvasMode.World });
                return false;
            default:
                return false;
        }
    }

    private static bool HasProperty(SceneObject target, string name) =>
        target.ComponentList.Exists(component => Authored.Of(component.GetType()).Find(name) is not null);

    private static UiRect RectOf(SceneObject target)
    {
        if (target.Rect is null)
        {
            target.Add<UiRect>();
        }
        return target.Rect!;
    }

    private static void SetPlace(SceneObject target, float[] place)
    {
        float depth = place.Length > 2 ? place[2] : target.LocalPosition.Z;
        if (target.Rect is { } rect)
        {
            rect.AnchoredPosition = new Vector2(place[0], place[1]);
            target.LocalPosition = target.LocalPosition with { Z = depth };
        }
        else
        {
            target.LocalPosition = new Vector3(place[0], place[1], depth);
        }
    }

    /// <summary>
    /// Sides of the parent's box, <c>fill</c> with the free room around it (one number, or four: left, top, right, bottom),
    /// or the anchors as numbers.
    /// </summary>
    private static void SetAnchor(UiRect rect, string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.All(static word => float.TryParse(word, out _)))
        {
            float[] at = ContentValues.Numbers(text, 2, 4);
            rect.AnchorMin = new Vector2(at[0], at[1]);
            rect.AnchorMax = at.Length == 4 ? new Vector2(at[2], at[3]) : rect.AnchorMin;
            return;
        }
        Vector2 lowest = new(0.5f);
        Vector2 highest = new(0.5f);
        bool fills = words.Contains("fill");
        if (fills)
        {
            (lowest, highest) = (Vector2.Zero, Vector2.One);
        }
        List<string> free = [];
        foreach (string word in words)
        {
            switch (word)
            {
                case "fill" or "center": break;
                case "left": lowest.X = highest.X = 0; break;
                case "right": lowest.X = highest.X = 1; break;
                case "bottom": lowest.Y = highest.Y = 0; break;
                case "top": lowest.Y = highest.Y = 1; break;
                default:
                    free.Add(fills && float.TryParse(word, out _) ? word
                        : throw new FormatException($"\"{word}\" is no side{Nearest.Hint(word, ["left", "right", "top", "bottom", "center", "fill"])}"));
                    break;
            }
        }
        rect.AnchorMin = lowest;
        rect.AnchorMax = highest;
        if (fills)
        {
            Vector2 stretched = highest - lowest;
            Padding room = free.Count == 0 ? default : Padding.Parse(string.Join(' ', free));
            rect.Size = rect.Size * (Vector2.One - stretched) - room.Size * stretched;
            rect.AnchoredPosition += new Vector2(room.Left - room.Right, room.Bottom - room.Top) / 2 * stretched;
        }
    }

    private static void SetTouch(SceneObject target, string text)
    {
        bool isSize = !bool.TryParse(text, out bool takes);
        if (target.GetComponent<Graphic>() is { } graphic)
        {
            graphic.TakesPointer = isSize || takes;
            graphic.TouchSize = isSize ? (Vector2)ContentValues.Parse(typeof(Vector2), text)! : default;
        }
        else
        {
            Vector2 size = isSize ? (Vector2)ContentValues.Parse(typeof(Vector2), text)!
                : target.GetComponent<SpriteRenderer>()?.Sprite?.Size ?? target.Rect?.FullSize ?? new Vector2(100);
            target.Add(new TouchArea { Size = size, Enabled = isSize || takes });
        }
    }

    /// <summary>A picture without a size of its own is as large as it was drawn; one with borders keeps them when stretched.</summary>
    private void FitToPicture(SceneObject target, XElement element)
    {
        if (target.GetComponent<Image>() is not { } image || (image.Sprite ?? FindIcon(target)) is not { } sprite || target.Rect is not { } rect)
        {
            return;
        }
        if (!sprite.Borders.IsEmpty && element.Attribute("kind") is null && image.Kind == ImageKind.Plain)
        {
            image.Kind = ImageKind.Sliced;
        }
        if (element.Attribute("size") is not null)
        {
            m_fitted.Remove(rect);
        }
        else if (rect.AnchorMin == rect.AnchorMax && (rect.Size == Vector2.Zero || m_fitted.Contains(rect)))
        {
            m_fitted.Add(rect);
            rect.Size = sprite.Size;
        }
    }

    /// <summary>The picture that a component will show once it starts.</summary>
    private Sprite? FindIcon(SceneObject target)
    {
        foreach (Component component in target.ComponentList)
        {
            foreach (AuthoredProperty property in Authored.Of(component.GetType()).Properties)
            {
                if (property.IsIconId && property.Get(component) is string { Length: > 0 } id)
                {
                    return m_library.FindSprite(id);
                }
            }
        }
        return null;
    }

    /// <summary>Texts that are keys get the component that translates them.</summary>
    private static void AddTranslator(SceneObject target)
    {
        if (target.GetComponent<IText>() is { Value: ['$', _, ..] } && target.GetComponent<ITranslatesText>() is null
            && ComponentTypes.All.FirstOrDefault(static type => typeof(ITranslatesText).IsAssignableFrom(type)) is { } translator)
        {
            Add(target, translator);
        }
    }
}
