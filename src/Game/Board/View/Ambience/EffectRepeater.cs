namespace TavinWendle;

/// <summary>An effect that belongs to worlds of one kind.</summary>
public sealed class EffectRepeaterDef
{
    [Doc("Shown in worlds that have this.")]
    public EnvironementEffects EnvironementEffects { get; set; }

    [Doc("The effect. A land may have its own, called NAME_World_4.")]
    public SceneObject? EffectPrefab { get; set; }

    [Doc("Where it is shown.")]
    public SceneObject? EffectParent { get; set; }

    [Doc("Seconds before the first time.")]
    public float StartDelay { get; set; }

    [Doc("Seconds between two times.")]
    public float RepeatDelay { get; set; }
}

/// <summary>Lets the wind of the world blow over the board now and then, and stirs the pieces with it.</summary>
public sealed class EffectRepeater : Component
{
    private static readonly EnvironementEffects[] s_kinds = Enum.GetValues<EnvironementEffects>();

    private EffectRepeaterDef? m_def;
    private SceneObject? m_effect;

    [Doc("The effects for the different worlds.")]
    public List<EffectRepeaterDef> Variants { get; set; } = [];

    /// <summary>Chooses the effect of the world; false if it has none.</summary>
    public bool Init()
    {
        if (MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is not { } world)
        {
            return false;
        }
        m_def = s_kinds.Where(kind => world.EnvironementEffects.HasFlag(kind))
            .Select(kind => Variants.Find(variant => variant.EnvironementEffects == kind)).FirstOrDefault(static found => found is not null);
        m_effect = OfLand(m_def?.EffectPrefab)?.Copy(m_def!.EffectParent);
        m_effect?.Active = false;
        return m_def is not null;
    }

    public void ScheduleTween() => InTurn().Delay(m_def!.StartDelay).Then(() =>
        InTurn().Then(Tick).Delay(m_def.RepeatDelay).Loops(int.MaxValue));

    protected override void OnStarted()
    {
        if (Init())
        {
            ScheduleTween();
        }
    }

    private static SceneObject? OfLand(SceneObject? effect) =>
        Library.Current.Template($"{effect?.Name}_{GameBoardBackModifier.PresentLand}") ?? effect;

    private void Tick()
    {
        if (m_effect.Exists())
        {
            m_effect.Active = false;
            m_effect.Active = true;
        }
        if (GameManager.Instance.GameBoardRenderer.OrNone() is { } board)
        {
            board.WindEffectAnumation(0);
            board.BuildingEffectAnimation();
            board.MenIdleAnimation();
        }
    }
}
