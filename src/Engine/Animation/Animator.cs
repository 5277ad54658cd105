using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// Shows states one after another, led by triggers and other parameters. While it is enabled it owns every value that
/// its clips name: what the present clip leaves out returns to what the template says.
/// </summary>
public sealed class Animator : Component, IMoving
{
    private const float Margin = 100;

    private LayerPlay[] m_layers = [];
    private float[] m_values = [];

    // One trigger may lead on every layer, but on each only once.
    private readonly List<int> m_layerUsed = [];
    private readonly List<int> m_used = [];

    private Puppet? m_puppet;
    private float? m_reach;
    private AnimatorMachine? m_machine;

    [Required, Doc("The animator file with its states and clips.")]
    public AnimatorMachine? Machine
    {
        get => m_machine;
        set
        {
            m_machine = value;
            m_puppet = null;
            m_layers = [.. (value?.Layers ?? []).Select(static layer => new LayerPlay(layer))];
            m_values = new float[value?.Parameters.Count ?? 0];
        }
    }

    [Doc("How fast it plays; 0 holds the pose.")]
    public float Speed { get; set; } = 1;

    /// <summary>False while its object is off.</summary>
    public bool IsReady => m_machine is not null && Host.IsActive;

    /// <summary>The name of the present state.</summary>
    public string StateOf(int layer = 0) => layer < m_layers.Length ? m_layers[layer].State?.Name ?? "" : "";

    /// <summary>Seconds that a clip lasts; 0 if there is none of that name.</summary>
    public float LengthOf(string clip) => m_machine?.FindClip(clip)?.Length ?? 0;

    /// <summary>Stays set until a way uses it, it is reset, or the object is switched off.</summary>
    public void SetTrigger(string name) => Set(name, 1f);

    public void ResetTrigger(string name)
    {
        if (m_machine?.FindParameter(name) is >= 0 and int index)
        {
            m_values[index] = 0;
        }
    }

    public void Set(string name, bool value) => Set(name, value ? 1f : 0f);

    public void Set(string name, int value) => Set(name, (float)value);

    public void Set(string name, float value)
    {
        int index = m_machine?.FindParameter(name) ?? -1;
        if (index >= 0)
        {
            m_values[index] = value;
        }
        else
        {
            string hint = m_machine is null ? "" : Nearest.Hint(name, m_machine.Parameters);
            Log.Once(LogLevel.Warning, $"animator \"{m_machine}\" asks for no \"{name}\"{hint}", Host.Path);
        }
    }

    /// <summary>A parameter as a number; 0 if no state asks for it.</summary>
    public float Get(string name) => m_machine?.FindParameter(name) is >= 0 and int index ? m_values[index] : 0;

    /// <summary>Starts a state at a share of its clip, also when it is already playing.</summary>
    public void Play(string state, int layer = 0, float at = 0)
    {
        if (layer >= m_layers.Length || m_layers[layer].Find(state) is not { } found)
        {
            Log.Once(LogLevel.Warning, $"animator \"{m_machine}\" has no state \"{state}\" on layer {layer}", Host.Path);
            return;
        }
        m_layers[layer].Enter(this, found, at);
    }

    /// <summary>All layers back to their first state, as after switching the object off and on. Finds what was added below it.</summary>
    public void Rebind()
    {
        m_puppet?.Rest();
        m_puppet?.Show();
        m_puppet = null;
        Reset();
        ShowPose();
    }

    /// <summary>Moves on and shows the pose now. Events in clips are left out: this restores a look.</summary>
    public void Advance(float seconds)
    {
        Advance(seconds, isFrame: false);
        Calls.Run(Host);
    }

    void IMoving.Advance(float seconds)
    {
        Advance(seconds * Speed, isFrame: true);
        Calls.Run(Host);
    }

    protected override void OnEnabled()
    {
        Motions.Add(this);
        if (m_puppet is not null)
        {
            ShowPose();
        }
    }

    protected override void OnDisabled()
    {
        Motions.Remove(this);
        if (!Host.IsActive)
        {
            Reset();
        }
    }

    internal CallQueue Calls { get; } = new();

    internal TrackValue[]? Pose => m_puppet?.Pose;

    internal float ValueOf(int parameter) => m_values[parameter];

    internal bool Allows(AnimatorWay way)
    {
        if (way.Trigger >= 0 && (m_values[way.Trigger] == 0 || m_layerUsed.Contains(way.Trigger)))
        {
            return false;
        }
        foreach (AnimatorCondition condition in way.Conditions)
        {
            if (!condition.Holds(m_values[condition.Parameter]))
            {
                return false;
            }
        }
        return true;
    }

    internal void UseTrigger(int trigger)
    {
        if (trigger >= 0)
        {
            m_layerUsed.Add(trigger);
        }
    }

    private void Advance(double seconds, bool isFrame)
    {
        if (m_machine is null)
        {
            return;
        }
        m_puppet ??= new Puppet(Host, m_machine);
        foreach (LayerPlay layer in m_layers)
        {
            m_layerUsed.Clear();
            layer.Advance(this, seconds, isFrame);
            m_used.AddRange(m_layerUsed);
        }
        foreach (int trigger in m_used)
        {
            m_values[trigger] = 0;
        }
        m_layerUsed.Clear();
        m_used.Clear();
        if (!isFrame || !IsOutOfSight())
        {
            ShowPose();
        }
    }

    /// <summary>Nobody would see the next pose, nor miss it: it is one of many alike.</summary>
    private bool IsOutOfSight()
    {
        foreach (LayerPlay layer in m_layers)
        {
            if (!layer.IsSettled)
            {
                return false;
            }
        }
        CameraList cameras = RunningGame.Single<CameraList>();
        Vector3 place = Host.Position;
        if (cameras.IsAnyNear(place, Margin))
        {
            m_reach = null;
            return false;
        }
        return !cameras.IsAnyNear(place, m_reach ??= FindReach(place));
    }

    /// <summary>How far from its place anything of the figure can come, however it turns.</summary>
    private float FindReach(Vector3 place)
    {
        float reach = 0;
        foreach (Drawable part in Host.FindAll<Drawable>())
        {
            Rect box = part.Bounds;
            reach = MathF.Max(reach, Vector2.Distance(box.Center, new Vector2(place.X, place.Y)) + box.Size.Length() / 2);
        }
        return Margin + reach * 1.5f;
    }

    private void ShowPose()
    {
        if (m_machine is null)
        {
            return;
        }
        m_puppet ??= new Puppet(Host, m_machine);
        m_puppet.Rest();
        for (int i = 0; i < m_layers.Length; i++)
        {
            m_layers[i].Begin(this);
            m_layers[i].Show(this, m_puppet, isLowest: i == 0);
        }
        m_puppet.Show();
    }

    private void Reset()
    {
        m_reach = null;
        foreach (LayerPlay layer in m_layers)
        {
            layer.Reset();
        }
        foreach (int trigger in m_machine?.Triggers ?? [])
        {
            m_values[trigger] = 0;
        }
    }
}
