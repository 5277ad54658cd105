/*
 * Lays copies of the effects out in a grid and lets the view travel along it. FXTest fills the
 * grid once at the start, row by row, and hands effects that end to an FXRecreator.
 * FXTestCameraController moves the main camera up and down between MinY and MaxY, and changes
 * Clock.Scale by key.
 */
namespace TavinWendle;

/// <summary>Shows many effects at once, each above its name. Those that end begin again.</summary>
public sealed class FXTest : Component
{
    private const float LabelBelow = 4;

    /// <summary>
    /// Column and row of the next free place; Show moves them on after each effect.
    /// </summary>
    private int m_coll;
    private int m_row;

    [Required, Doc("The effects.")]
    public List<SceneObject> FxPrefabsList { get; set; } = [];

    [Doc("Units between two columns.")]
    public float OffsetX { get; set; } = 100;

    [Doc("Units between two rows.")]
    public float OffsetY { get; set; } = 100;

    [Doc("Number of the last column; the first is 0.")]
    public int MaxColls { get; set; } = 3;

    [Required, Doc("Copied for each name.")]
    public SceneObject EffectInfoLabelPrefab { get; set; } = null!;

    protected override void OnStarted()
    {
        FxPrefabsList.ForEach(Show);
        // Hidden only after the copying; Show switches each copy on by itself.
        EffectInfoLabelPrefab.Active = false;
    }

    private void Show(SceneObject template)
    {
        // With MaxColls 3 a row holds four effects, columns 0 to 3, so the fifth stands at column
        // 0 of row 1, which is (0, 100) with the default offsets.
        Vector3 place = new(m_coll * OffsetX, m_row * OffsetY, 0);
        SceneObject label = EffectInfoLabelPrefab.Copy(EffectInfoLabelPrefab.Parent);
        label.Active = true;
        label.LocalPosition = place - new Vector3(0, LabelBelow, 0);
        label.Find<IText>()!.Value = template.Name;
        SceneObject made = template.Copy(Host);
        made.LocalPosition = place;
        // An effect without a duration above 0 gets no recreator. The others pass on the template
        // and the place, size and turn of the copy, so a new one can stand where the old one was.
        if (ParticleSystem.LongestDuration(made) is var seconds and > 0)
        {
            SceneObject again = new($"fx.{template.Name}") { LocalPosition = made.Position, Scale = made.Scale, Rotation = made.Rotation };
            again.Add(new FXRecreator { TargetObject = template, DurationTime = seconds });
        }
        (m_coll, m_row) = m_coll < MaxColls ? (m_coll + 1, m_row) : (0, m_row + 1);
    }
}

/// <summary>Moves along the effects by dragging or by the wheel. E makes time faster, R slower.</summary>
public sealed class FXTestCameraController : Component, ITouched
{
    /// <summary>
    /// Negative, so the view goes against the finger and the effects seem to follow it: a drag of
    /// 50 up lowers the view by 5.
    /// </summary>
    private const float WayOfDrag = -0.1f;
    private const float TimeStep = 0.1f;

    private float m_lastY;

    [Doc("Lowest place of the view.")]
    public float MinY { get; set; }

    [Doc("Highest place of the view.")]
    public float MaxY { get; set; }

    public void OnPressed(Vector3 at) => m_lastY = at.Y;

    public void OnDragged(Vector3 at)
    {
        Move(at.Y - m_lastY);
        // Move takes the way since the last call, so the place is stored each time; otherwise the
        // whole drag would be added again and again.
        m_lastY = at.Y;
    }

    public void OnReleased(Vector3 at)
    {
    }

    protected override void OnFrame()
    {
        Move(Input.Wheel);
        // Added in each frame where IsDown holds, and both keys together cancel out.
        Clock.Scale += (Input.IsDown('e') ? TimeStep : 0) - (Input.IsDown(KeyCode.R) ? TimeStep : 0);
    }

    private void Move(float delta)
    {
        SceneObject view = Camera.Main.Host;
        // MinY must not be above MaxY, or Math.Clamp throws.
        view.LocalPosition = view.LocalPosition with { Y = Math.Clamp(view.LocalPosition.Y + WayOfDrag * delta, MinY, MaxY) };
    }
}
