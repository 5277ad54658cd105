using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Bobs below what the player should use, with its tip just under it.</summary>
public sealed class TutorialArrow : Component
{
    private const string PREFAB_PATH = "UI/TutorialArrow";
    private const float SecondsToAppear = 0.7f;
    private const float WayOfBob = 15;
    private const float SecondsOfBob = 0.35f;
    private const float SecondsBetweenTurns = 7;
    private const float SecondsOfTurn = 0.4f;
    private const float SecondsBeforeEnd = 1;
    private const int Endless = 999999;

    [Required, Doc("The arrow itself.")]
    public Image Image { get; set; } = null!;

    public static TutorialArrow CreateAndShow(Direction direction, SceneObject target, Vector2 offset, SceneObject parent) =>
        CreateAndShow(direction, target.Position, offset, parent);

    public static TutorialArrow CreateAndShow(Direction direction, Vector3 targetPos, Vector2 offset, SceneObject parent)
    {
        SceneObject made = ResourcesManager.Instance.Load<SceneObject>(PREFAB_PATH)!.Copy();
        made.SetParent(parent, keepPlace: true);
        TutorialArrow arrow = made.GetComponent<TutorialArrow>()!;
        if (parent.FindParent<Canvas>() is null)
        {
            // Nothing else would draw it beside people.
            arrow.RiseOverPeople();
        }
        arrow.Init(direction, targetPos, new Vector3(offset, 0));
        return arrow;
    }

    /// <summary>Bobs over something on the map, and no cloud hides it.</summary>
    public static TutorialArrow ShowOver(SceneObject thing, float distance, SceneObject parent) => ShowBeside(thing, new Vector2(0, distance), parent);

    /// <summary>The same on another side.</summary>
    /// <param name="way">From the thing to the tip.</param>
    public static TutorialArrow ShowBeside(SceneObject thing, Vector2 way, SceneObject parent)
    {
        TutorialArrow arrow = CreateAndShow(Direction.Up, thing.Position + way.AsVector3(), Vector2.Zero, parent);
        arrow.Host.Rotation = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)));
        if (arrow.GetComponent<Canvas>() is null)
        {
            arrow.RiseOverPeople();
        }
        return arrow;
    }

    public void Init(Direction direction, SceneObject target, Vector3 offset) => Init(direction, target.Position, offset);

    public void Init(Direction direction, Vector3 targetPos, Vector3 offset)
    {
        Log.Check(direction == Direction.Up, $"Direction {direction} not supported yet. Implement it now (or just use z-axis rotation :)");
        Host.Position = targetPos;
        SceneObject image = Image.Host;
        image.LocalPosition += offset - new Vector3(0, Image.Rect.Size.Y / 4, 0);
        CanvasGroup group = GetComponent<CanvasGroup>()!;
        group.Alpha = 0;
        group.FadeTo(1, SecondsToAppear);
        InTurn()
            .Then(image.MoveLocalBy(new Vector3(0, -WayOfBob, 0), SecondsOfBob).Ease(Ease.OutQuad))
            .Then(image.MoveLocalBy(new Vector3(0, WayOfBob, 0), SecondsOfBob).Ease(Ease.InOutQuad))
            .Loops(Endless);
        InTurn()
            .Delay(SecondsBetweenTurns)
            .Then(image.TurnBy(new Vector3(0, 180, 0), SecondsOfTurn))
            .Loops(Endless);
    }

    public void Hide(float fadeTime, float delay) => InTurn()
        .Delay(delay)
        .Then(GetComponent<CanvasGroup>()!.FadeTo(0, fadeTime))
        .OnEnd(() =>
        {
            Tweens.Kill(Image.Host);
            Host.Active = false;
            Host.Destroy(SecondsBeforeEnd);
        });

    private void RiseOverPeople() =>
        Host.Add(new Canvas { Mode = CanvasMode.World, SortsItself = true, Layer = "Quests", Order = 6, TakesPointer = false });
}
