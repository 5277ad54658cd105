using System.Numerics;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>What is wrong with the place where the hero stands on a map, and which one near his level would be free.</summary>
internal sealed class HeroPlace : IDisposable
{
    /// <summary>So much of a face may be hidden.</summary>
    private const float MostHidden = 0.2f;

    /// <summary>So much of a level may be hidden.</summary>
    private const float MostOfLevelHidden = 0.09f;

    /// <summary>Behind a level that he has won he may stand.</summary>
    private const float MostOfWonLevelHidden = 0.15f;

    /// <summary>So much of a house may be hidden.</summary>
    private const float MostOfHouseHidden = 0.17f;

    /// <summary>So much of a lamp, a gate or a tree may be hidden.</summary>
    private const float MostOfThingHidden = 0.45f;

    private const float MostOfSignHidden = 0.03f;

    /// <summary>Larger things show on both sides of him.</summary>
    private const float Widest = 110;

    /// <summary>The way to his level, at most, as a part of that to any other.</summary>
    private const float Farthest = 0.9f;

    /// <summary>With scarf and slingshot.</summary>
    private const float HalfWidth = 48;

    /// <summary>So near to the hero somebody can hide his face, or he theirs.</summary>
    private const float Reach = 150;

    /// <summary>Nearer to his feet than this, somebody else's are in his way.</summary>
    private static readonly Vector2 s_elbowRoom = new(74, 46);

    private static readonly string[] s_likePeople = ["Map/mitten_snowman"];

    private readonly SceneObject m_hero;
    private readonly LevelButton m_level;
    private readonly bool m_isWaiting;
    private readonly FaceCamera m_camera = new();
    private readonly SpriteRenderer m_face;
    private readonly SpriteRenderer[] m_heads;
    private readonly LevelButton[] m_pins;
    private readonly SpriteRenderer[] m_things;

    public HeroPlace(SceneObject hero, LevelButton level)
    {
        m_hero = hero;
        m_level = level;
        m_isWaiting = Vector3.Distance(hero.Position, level.PlayerPointIn.Position) < 2;
        SpriteRenderer[] heads = [.. Scene.FindAll<Figure>().Select(static one => one.Host.Find("head")?.GetComponent<SpriteRenderer>()).OfType<SpriteRenderer>()];
        m_face = heads.First(head => IsPartOf(head.Host, hero));
        Vector2 here = hero.Position.AsVector2();
        m_heads = [.. heads.Where(head => !IsPartOf(head.Host, hero) && Vector2.Distance(head.Bounds.Center, here) < 2 * Reach)];
        // Nobody sees a closed level yet, but for a friend who is ahead.
        m_pins = [.. MapController.Instance!.LevelButtons.Where(pin => pin.Host.Active && (pin.Button.Interactable || MapController.Instance.FriendsPositionsController?.LevelsWithFriends.ContainsKey(pin) != true) && Vector2.Distance(pin.Host.Position.AsVector2(), here) < 2 * Reach)];
        m_things = [.. Scene.Tops.SelectMany(static top => top.FindAll<SpriteRenderer>(inactive: true)).Where(thing => IsUpright(thing) && Vector2.Distance(thing.Bounds.Center, here) < 2 * Reach)];
    }

    private Rect Body => new(m_hero.Position.X - 28, m_hero.Position.Y, 56, 116);

    public IEnumerable<string> Faults() => OtherLevels().Concat(OnTheGround()).Concat(Levels()).Concat(People());

    /// <summary>Places beside the level, from there, the best ones first.</summary>
    public IEnumerable<Vector2> FindFree(Vector2 level)
    {
        const float Step = 10;
        const float OtherSide = 25;
        Vector3 home = m_hero.Position;
        Vector2 usual = new(MathF.CopySign(46, home.X - level.X), 30);
        Vector2[] ways = [.. Enumerable.Range(-14, 29).SelectMany(static x => Enumerable.Range(-16, 26).Select(y => new Vector2(x, y) * Step))
            .OrderBy(way => MathF.Min(Vector2.Distance(way, usual), Vector2.Distance(way, usual with { X = -usual.X }) + OtherSide))];
        foreach (Vector2 way in ways)
        {
            m_hero.Position = new Vector3(level + way, home.Z);
            bool isFree = !Faults().Any();
            m_hero.Position = home;
            if (isFree)
            {
                yield return way;
            }
        }
    }

    public void Dispose() => m_camera.Dispose();

    private static bool IsPartOf(SceneObject? thing, SceneObject whole) => thing is not null && (thing == whole || IsPartOf(thing.Parent, whole));

    /// <summary>Nobody can walk through it. Still things sleep on their tiles; what lies flat has its place in its middle.</summary>
    private static bool IsUpright(SpriteRenderer thing)
    {
        const float Least = 60;
        const float Largest = 480;
        const float HighestFoot = 0.3f;
        const int Flat = -20;
        Rect box = thing.Bounds;
        return (thing.Host.IsActive || thing.Host.FindParent<Scenery>() is not null) && thing.Host.FindParent<Figure>() is null
            && thing.Order > Flat && box.Height > Least && box.Width < Largest && thing.Host.Position.Y < box.Y + HighestFoot * box.Height;
    }

    private static string Name(SpriteRenderer head)
    {
        SceneObject person = head.Host.FindParent<Figure>()!.Host;
        return $"\"{person.Name}\" at {person.Position.X:0} {person.Position.Y:0}";
    }

    private IEnumerable<string> OnTheGround()
    {
        Vector3 feet = m_hero.Position;
        if (MapController.Instance!.TouchCameraControl.Land is var land && (feet.X - HalfWidth < land.X || feet.X + HalfWidth > land.Right))
        {
            yield return "is cut off by the edge of the land";
        }
        foreach (SpriteRenderer thing in m_things)
        {
            Rect box = thing.Bounds;
            if (IsBelowFeet(thing))
            {
                yield return $"stands on \"{thing.Sprite!.Name}\" at {thing.Host.Position.X:0} {thing.Host.Position.Y:0}";
            }
            else if (IsOnHair(thing))
            {
                yield return $"carries \"{thing.Sprite!.Name}\" at {thing.Host.Position.X:0} {thing.Host.Position.Y:0} on his hair";
            }
            else if (box.Width < Widest && ShareHidden(box) > MostOfThingHidden && !IsInRow(thing))
            {
                yield return $"hides \"{thing.Sprite!.Name}\" at {thing.Host.Position.X:0} {thing.Host.Position.Y:0}";
            }
        }
        if (Scene.FindAll<SpecialBuildingElementPanel>().Any(sign => ShareHidden(sign.Box) > MostOfSignHidden))
        {
            yield return "hides what the monument costs";
        }
        foreach (BuildingController house in MapManager.Instance.Buildings)
        {
            Vector2 size = new Vector2(243, 193) * house.Host.Scale.Y;
            Rect front = new(house.Host.Position.X - size.X / 2, house.Host.Position.Y, size.X, size.Y);
            Rect hidden = front.Intersect(Body.Grow(8));
            if (hidden.Width * hidden.Height > MostOfHouseHidden * front.Width * front.Height)
            {
                yield return $"hides house {house.Desc.Guid}";
            }
        }
    }

    /// <summary>Nobody misses one part of a long wall.</summary>
    private bool IsInRow(SpriteRenderer thing) => m_things.Any(other =>
        other != thing && other.Sprite == thing.Sprite && Vector2.Distance(other.Bounds.Center, thing.Bounds.Center) < 1.5f * thing.Bounds.Width);

    /// <summary>He is drawn over all of the land: whatever stands before him would carry him.</summary>
    private bool IsBelowFeet(SpriteRenderer thing)
    {
        const float Edge = 0.12f;
        Rect box = thing.Bounds;
        Vector3 feet = m_hero.Position;
        return feet.Y > thing.Host.Position.Y && feet.Y < box.Top + 6 && MathF.Abs(feet.X - box.Center.X) < (0.5f - Edge) * box.Width;
    }

    /// <summary>Trees may rise behind him, but not whoever has a face.</summary>
    private bool IsOnHair(SpriteRenderer thing) => Array.IndexOf(s_likePeople, thing.Sprite?.Name) >= 0 && Body.Contains(new Vector2(thing.Bounds.Center.X, thing.Bounds.Y));

    private float ShareHidden(Rect box)
    {
        Rect common = box.Intersect(Body);
        return common.Width * common.Height / (box.Width * box.Height);
    }

    private IEnumerable<string> Levels() => m_pins
        .Where(pin => Body.Grow(50).Contains(pin.Host.Position.AsVector2()) && m_camera.ShareBehind(m_hero, pin.Host.Position.AsVector2()) > MostHiddenOf(pin))
        .Select(static pin => $"hides level {pin.Level}");

    /// <summary>Where he waits, he shows which level comes next: by where his feet are, or by what is next to him.</summary>
    private IEnumerable<string> OtherLevels() => m_pins
        .Where(pin => m_isWaiting && pin != m_level && WayFromFeet(m_level) > Farthest * WayFromFeet(pin) && WayFromBody(m_level) > Farthest * WayFromBody(pin))
        .Select(static pin => $"stands too near to level {pin.Level}");

    private float WayFromFeet(LevelButton pin) => Vector2.Distance(m_hero.Position.AsVector2(), pin.Host.Position.AsVector2());

    private float WayFromBody(LevelButton pin)
    {
        Vector2 level = pin.Host.Position.AsVector2();
        return Vector2.Distance(level, Vector2.Clamp(level, new Vector2(Body.X, Body.Y), new Vector2(Body.Right, Body.Top)));
    }

    private static float MostHiddenOf(LevelButton pin) => pin.LevelState is MapLevelState.NotStarted or MapLevelState.Locked ? MostOfLevelHidden : MostOfWonLevelHidden;

    private IEnumerable<string> People()
    {
        SpriteRenderer[] near = [.. m_heads.Where(head => Vector2.Distance(head.Bounds.Center, Body.Center) < Reach)];
        if (m_camera.ShareSeen(m_face) < 1 - MostHidden)
        {
            yield return $"has a hidden face; near him {(near is [] ? "is nobody" : $"stand {string.Join(", ", near.Select(Name))}")}";
        }
        foreach (SpriteRenderer head in near)
        {
            Vector3 way = head.Host.FindParent<Figure>()!.Host.Position - m_hero.Position;
            if (MathF.Abs(way.X) < s_elbowRoom.X && MathF.Abs(way.Y) < s_elbowRoom.Y)
            {
                yield return $"stands shoulder to shoulder with {Name(head)}";
            }
            else if (Body.Contains(m_hero.Position.AsVector2() + way.AsVector2()))
            {
                yield return $"carries {Name(head)} on his hair";
            }
            float seen = m_camera.ShareSeen(head);
            m_hero.Active = false;
            bool isHidden = m_camera.ShareSeen(head) > seen + MostHidden;
            m_hero.Active = true;
            if (isHidden)
            {
                yield return $"hides the face of {Name(head)}";
            }
        }
    }
}
