using Config;

namespace TavinWendle;

/// <summary>The grey veil over the land. It has a hole for each level, which opens as the hero goes on.</summary>
public sealed class SadnessAnimationController : Component
{
    private readonly Dictionary<string, SceneObject> m_circles = [];
    private string m_level = "";

    [Required, Doc("The veil.")]
    public SceneObject TilesContainer { get; set; } = null!;

    [Required, Doc("The holes, named lv_ and the id of their level.")]
    public SceneObject CirclesContainer { get; set; } = null!;

    [Doc("Seconds in which a hole opens.")]
    public float Duration { get; set; } = 1.5f;

    /// <summary>The hero goes on to this level.</summary>
    public void ChangeLevel(string level, bool force)
    {
        m_level = level;
        Reveal(force: false);
    }

    protected override void OnCreated()
    {
        this.Hear<BatchStartEvent>(OnBatchStart);
        this.Hear<BatchEndEvent>(OnBatchEnd);
        foreach (SceneObject circle in CirclesContainer.Children)
        {
            circle.Scale = Vector3.Zero;
            m_circles[circle.Name.Replace("lv_", "").Replace("lv", "")] = circle;
        }
        if (TilesContainer.Find<Cutout>(inactive: true) is { } veil)
        {
            veil.Holes = [.. Host.FindAll<SpriteRenderer>(inactive: true)];
        }
        m_level = UserManager.Instance.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), LevelsController.Instance.GetFirstLevelIndex);
        Reveal(force: true);
        TilesContainer.Active = false;
    }

    /// <summary>Opens the holes of all levels behind the hero, the last one before his eyes.</summary>
    private void Reveal(bool force)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        for (LevelData? level = levels.GetFirstLevel(); level is not null; level = level.Next)
        {
            bool isLast = level.Id == m_level;
            if (level.Prev is { } before && Open(before.Id, isAtOnce: force || !isLast))
            {
                EventDispatcher.Instance.Raise(new MapLevelUnlockEvent { Level = before.Id });
            }
            if (isLast)
            {
                if (level.Next is null && levels.IsStageCompleted(level.Id, 1))
                {
                    Open(level.Id, force);
                }
                return;
            }
        }
    }

    /// <summary>Answers whether a hole begins to grow.</summary>
    private bool Open(string level, bool isAtOnce)
    {
        if (!m_circles.TryGetValue(level, out SceneObject? circle))
        {
            return false;
        }
        if (isAtOnce)
        {
            circle.Scale = Vector3.One;
            return false;
        }
        circle.ScaleTo(1, Duration);
        return true;
    }

    private void OnBatchStart(BatchStartEvent e) => TilesContainer.Active = false;

    private void OnBatchEnd(BatchEndEvent e)
    {
        TilesContainer.Active = true;
        Reveal(force: true);
    }
}
