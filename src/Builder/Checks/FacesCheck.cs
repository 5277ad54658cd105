using System.Numerics;
using System.Xml.Linq;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Opens every land at each level of its road, as a player finds it who comes back there, and looks whether somebody stands on the hero's
/// face or shoulder to shoulder with him, he on somebody's, he hides a level or a house, the edge of the land cuts him off, or something
/// rises from the ground below his feet. The pictures are those of the last build.
/// </summary>
internal sealed class FacesCheck(GameContent content, BuildLog log, string packs)
{
    private const double SecondsUntilAllStand = 1.5;

    /// <summary>So much of a face may be hidden.</summary>
    private const float MostHidden = 0.2f;

    /// <summary>So much of a level may be hidden.</summary>
    private const float MostOfLevelHidden = 0.15f;

    /// <summary>So much of a house may be hidden.</summary>
    private const float MostOfHouseHidden = 0.25f;

    /// <summary>Nearer to his feet than this, somebody else's are in his way.</summary>
    private static readonly Vector2 s_elbowRoom = new(74, 46);

    /// <summary>With scarf and slingshot.</summary>
    private const float HalfWidth = 48;

    /// <summary>So near to the hero somebody can hide his face, or he theirs.</summary>
    private const float Reach = 150;

    public void Run()
    {
        if (File.Exists(Path.Combine(packs, "packs.txt")))
        {
            Thread[] lands = [.. Enum.GetValues<Scenes>().Where(land => ScenesManager.IsSceneIsMap(land) && content.Files.Any(file => file.Names.Contains($"{land}")))
                .Select(land => new Thread(() => Visit(land)))];
            Array.ForEach(lands, static land => land.Start());
            Array.ForEach(lands, static land => land.Join());
        }
    }

    private static bool IsPartOf(SceneObject? thing, SceneObject whole) => thing is not null && (thing == whole || IsPartOf(thing.Parent, whole));

    private void Visit(Scenes land)
    {
        using HeadlessGame game = new() { ExpectsErrors = true };
        try
        {
            Begin(land);
            for (LevelData? level = LevelsController.Instance.GetFirstLevel(); level is not null; level = level.NextInBranch)
            {
                CheatSheetLevelsController.ForceUnlockLevel(level.Id);
                Open(land, game);
                HearStoriesOut(game);
                Compare(level.Id);
                LevelsController.Instance.SetStageCompleted(level.Id, 1, 0);
                if (level.NextInBranch is { } next && MapController.GetFirstBlockedLevelId() == next.Id)
                {
                    // The story holds him at the level that he has won.
                    Open(land, game);
                    Compare(level.Id);
                }
            }
        }
        catch (Exception error)
        {
            log.Add(content.Source.Path, $"{land} cannot be looked at: {error}");
        }
    }

    private static void Open(Scenes land, HeadlessGame game)
    {
        MapShortcut.Open(land);
        game.Seconds(SecondsUntilAllStand);
    }

    /// <summary>A jump leaves each story where its last step began. Whoever plays has seen all that is due, and heard what was said.</summary>
    private static void HearStoriesOut(HeadlessGame game)
    {
        const int MostSteps = 12;
        for (int step = 0; step < MostSteps; step++)
        {
            if (Scene.Find<DialogRebuild>() is { Def.Mode: DialogRebuildMode.Hello } bubble)
            {
                bubble.Button.Press();
            }
            else if (!FsmController.Instance.Step())
            {
                return;
            }
            game.Seconds(SecondsUntilAllStand);
        }
    }

    private void Begin(Scenes land)
    {
        Engine.Screen.Display = new SoftwareDisplay { IsAsleep = true };
        ShippedFiles.Folder = packs;
        Library.Current.Add(new LooseFiles(content.Source.Path));
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        UserManagerInitializer.Execute();
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        ScenesManager.Instance.SetCurrentMapScene(land);
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(land)!.LevelsControllerEngineType, isInitRewards: false, isInitSpecialEventRewards: false);
    }

    private void Compare(string level)
    {
        if (MapController.Instance!.PlayerAvatar is not { IsVisible: true, Host: { IsActive: true } hero })
        {
            return;
        }
        // What hangs at the edges of the window is no part of the land, and words go away again.
        MapController.Instance.TopPanelController.Host.Active = false;
        foreach (DialogRebuild bubble in Scene.FindAll<DialogRebuild>())
        {
            bubble.Host.Active = false;
        }
        Rect body = new(hero.Position.X - 28, hero.Position.Y, 56, 116);
        foreach (SpriteRenderer thing in Scene.Tops.SelectMany(static top => top.FindAll<SpriteRenderer>(inactive: true)).Where(thing => IsBelowFeet(thing, hero)))
        {
            Tell(level, $"the hero stands on \"{thing.Sprite!.Name}\" at {thing.Host.Position.X:0} {thing.Host.Position.Y:0}");
        }
        if (MapController.Instance.TouchCameraControl.Land is var land && (hero.Position.X - HalfWidth < land.X || hero.Position.X + HalfWidth > land.Right))
        {
            Tell(level, $"the edge of the land cuts the hero off at {hero.Position.X:0} {hero.Position.Y:0}");
        }
        foreach (BuildingController house in MapManager.Instance.Buildings)
        {
            Vector2 size = new Vector2(243, 193) * house.Host.Scale.Y;
            Rect front = new(house.Host.Position.X - size.X / 2, house.Host.Position.Y, size.X, size.Y);
            Rect hidden = front.Intersect(body.Grow(8));
            if (hidden.Width * hidden.Height > MostOfHouseHidden * front.Width * front.Height)
            {
                Tell(level, $"the hero hides house {house.Desc.Guid}");
            }
        }
        SpriteRenderer[] heads = [.. Scene.FindAll<Figure>().Select(static one => one.Host.Find("head")?.GetComponent<SpriteRenderer>()).OfType<SpriteRenderer>()
            .Where(head => Vector2.Distance(head.Bounds.Center, body.Center) < Reach)];
        using FaceCamera camera = new();
        foreach (LevelButton pin in MapController.Instance.LevelButtons.Where(pin => pin.Host.Active && body.Grow(50).Contains(pin.Host.Position.AsVector2())))
        {
            if (camera.ShareBehind(hero, pin.Host.Position.AsVector2()) > MostOfLevelHidden)
            {
                Tell(level, $"the hero hides level {pin.Level}");
            }
        }
        foreach (SpriteRenderer head in heads)
        {
            if (IsPartOf(head.Host, hero))
            {
                if (camera.ShareSeen(head) < 1 - MostHidden)
                {
                    string[] others = [.. heads.Where(other => other != head).Select(Name)];
                    Tell(level, $"something hides the hero's face; near him {(others is [] ? "is nobody" : $"stand {string.Join(", ", others)}")}");
                }
                continue;
            }
            Vector3 way = head.Host.FindParent<Figure>()!.Host.Position - hero.Position;
            if (MathF.Abs(way.X) < s_elbowRoom.X && MathF.Abs(way.Y) < s_elbowRoom.Y)
            {
                Tell(level, $"the hero stands shoulder to shoulder with {Name(head)}");
            }
            float seen = camera.ShareSeen(head);
            hero.Active = false;
            if (camera.ShareSeen(head) > seen + MostHidden)
            {
                Tell(level, $"the hero hides the face of {Name(head)}");
            }
            hero.Active = true;
        }
    }

    /// <summary>He is drawn over all of the land: a lamp or a tree before him whose top is at his feet would carry him. Still things sleep on their tiles.</summary>
    private static bool IsBelowFeet(SpriteRenderer thing, SceneObject hero)
    {
        const float Least = 60;
        const float Widest = 110;
        Vector3 feet = hero.Position;
        Rect box = thing.Bounds;
        return (thing.Host.IsActive || thing.Host.FindParent<Scenery>() is not null) && thing.Host.FindParent<Figure>() is null
            && box.Height > Least && box.Width < Widest && thing.Host.Position.Y < feet.Y && box.Top > feet.Y - 6 && box.Top < feet.Y + 44
            && MathF.Abs(box.Center.X - feet.X) < 24;
    }

    private static string Name(SpriteRenderer head)
    {
        SceneObject person = head.Host.FindParent<Figure>()!.Host;
        return $"\"{person.Name}\" at {person.Position.X:0} {person.Position.Y:0}";
    }

    private void Tell(string level, string fault)
    {
        XElement? pin = content.Files.Where(static file => file.Root is not null).SelectMany(static file => file.Root!.Descendants("use"))
            .FirstOrDefault(use => (string?)use.Attribute("level") == level && ((string?)use.Attribute("t"))!.StartsWith("LevelPin", StringComparison.Ordinal));
        log.Add(new ContentFault(pin is null ? new ContentPlace(content.Source.Path, 1) : ContentFile.PlaceOf(pin), $"at level {level} {fault}"));
    }

    /// <summary>Looks at one face after the other.</summary>
    private sealed class FaceCamera : IDisposable
    {
        private const int Pixels = 48;

        private readonly Page m_picture = Engine.Screen.Display.NewPage(Pixels, Pixels, target: true);
        private readonly Camera m_camera = new SceneObject("face").Add<Camera>();

        public FaceCamera() => m_camera.Enabled = false;

        /// <summary>From 0 to 1. The head is painted in a colour that nothing else has, and again in front of everything.</summary>
        public float ShareSeen(SpriteRenderer head)
        {
            Rect box = head.Bounds;
            // Below the hat, above the collar.
            m_camera.Host.Position = new Vector3(box.Center.X, box.Y + box.Height * 0.36f, -10);
            m_camera.Size = box.Height * 0.2f;
            (string layer, int order, Color flash, float white) = (head.Layer, head.Order, head.Flash, head.White);
            (head.Flash, head.White) = (new Color(1, 0, 1), 1);
            int seen = CountPainted();
            (head.Layer, head.Order) = ("Hud", short.MaxValue);
            int all = CountPainted();
            (head.Layer, head.Order, head.Flash, head.White) = (layer, order, flash, white);
            return all == 0 ? 1 : (float)seen / all;
        }

        /// <summary>How much of a level he covers.</summary>
        public float ShareBehind(SceneObject hero, Vector2 level)
        {
            // His shadow hides nothing.
            const int Much = 100;
            m_camera.Host.Position = new Vector3(level, -10);
            m_camera.Size = 33;
            (int R, int G, int B)[] with = Look();
            hero.Active = false;
            (int R, int G, int B)[] without = Look();
            hero.Active = true;
            return (float)with.Zip(without, static (one, other) => Math.Abs(one.R - other.R) + Math.Abs(one.G - other.G) + Math.Abs(one.B - other.B))
                .Count(static difference => difference > Much) / with.Length;
        }

        public void Dispose() => m_camera.Host.Destroy();

        private (int R, int G, int B)[] Look()
        {
            m_camera.DrawTo(m_picture);
            return [.. Engine.Screen.Display.Read(m_picture).Chunk(4).Select(static pixel => ((int)pixel[0], (int)pixel[1], (int)pixel[2]))];
        }

        private int CountPainted()
        {
            const byte Much = 220;
            const byte Little = 40;
            return Look().Count(static pixel => pixel.R > Much && pixel.G < Little && pixel.B > Much);
        }
    }
}
