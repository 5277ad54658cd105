using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>
/// The ground of a map and all that only stands there: trees, stones, fences. It is drawn from top to bottom and becomes
/// part of the map's tiles.
/// </summary>
public sealed class Scenery : Component
{
    /// <summary>What the camera of the map's tiles sees.</summary>
    internal const int BakedLayer = 15;

    private static readonly string[] s_leafy = ["oak", "pine", "birch", "palm", "bush", "hedge", "fern", "grass", "reeds", "flowers", "leaf", "plant"];

    private SceneObject? m_things;

    [Words(KeepLines = true), Doc("A line for each picture, with its places: \"Map/oak 120,340 -80,310,0.8\". The third number is the size, mirrored below 0.")]
    public string Places { get; set; } = "";

    [Doc("Drawn in this order, below everything that lives.")]
    public int Order { get; set; } = -10;

    /// <summary>Each picture with its places and sizes, as written.</summary>
    internal static IEnumerable<(string Picture, Vector3 Place)> Read(string places)
    {
        foreach (string line in places.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            foreach (string place in words.Skip(1))
            {
                float[] numbers = [.. place.Split(',').Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];
                yield return (words[0], new Vector3(numbers[0], numbers[1], numbers.Length > 2 ? numbers[2] : 1));
            }
        }
    }

    /// <summary>What flies up where the foremost thing at this place is tapped; nothing without one.</summary>
    public string? EffectAt(Vector2 at, float largest)
    {
        SpriteRenderer? found = m_things!.FindAll<SpriteRenderer>(inactive: true)
            .LastOrDefault(one => one.Bounds is var box && MathF.Max(box.Width, box.Height) < largest && box.Contains(at));
        return found is null ? null : s_leafy.Any(found.Host.Name.Contains) ? "PokedLeaves" : "PokedDust";
    }

    /// <summary>A tuft is trodden flat by whatever stands behind it: it never covers a tree.</summary>
    private static bool IsTuft(string picture) => picture.Contains("/grass_") || picture.Contains("/flowers_");

    protected override void OnCreated()
    {
        m_things = new SceneObject(nameof(Scenery), Host);
        this.Hear<BatchStartEvent>(OnBatchStart);
        this.Hear<BatchEndEvent>(OnBatchEnd);
        foreach ((string picture, Vector3 place) in Read(Places).OrderByDescending(static thing => IsTuft(thing.Picture)).ThenByDescending(static thing => thing.Place.Y))
        {
            SceneObject thing = new(picture, m_things) { CameraLayer = BakedLayer, LocalPosition = place with { Z = 0 } };
            thing.Add(new SpriteRenderer
            {
                Sprite = IconManager.Instance.GetSpriteById(picture),
                Zoom = MathF.Abs(place.Z),
                FlipX = place.Z < 0,
                Order = Order,
            });
        }
    }

    private void OnBatchStart(BatchStartEvent e) => m_things!.Active = true;

    /// <summary>All of it is on the tiles now.</summary>
    private void OnBatchEnd(BatchEndEvent e) => m_things!.Active = false;
}

/// <summary>A map must not name pictures that nobody has drawn.</summary>
public sealed class SceneryCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        foreach (XElement scenery in content.Things.SelectMany(static thing => thing.Value.DescendantsAndSelf(nameof(Scenery))))
        {
            try
            {
                foreach (string picture in Scenery.Read(scenery.Value).Select(static thing => thing.Picture).Distinct())
                {
                    if (content.Library.FindSprite(picture) is null)
                    {
                        content.Fault(scenery, $"there is no picture \"{picture}\"");
                    }
                }
            }
            catch (FormatException error)
            {
                content.Fault(scenery, error.Message);
            }
        }
    }
}
