namespace TavinWendle.Engine;

/// <summary>
/// Plays named clips without states, and one clip over another. It touches only what the playing clips name, and
/// leaves it as it stands at the end.
/// </summary>
public sealed class ClipPlayer : Component, IMoving
{
    private readonly Dictionary<string, float> m_speeds = [];
    private readonly CallQueue m_calls = new();
    private readonly Part m_first = new();
    private readonly Part m_over = new();
    private AnimatorMachine? m_machine;
    private Puppet? m_puppet;

    [Required, Doc("The file with its clips.")]
    public AnimatorMachine? Machine
    {
        get => m_machine;
        set
        {
            m_machine = value;
            m_puppet = null;
        }
    }

    [Doc("Played when nothing else is named.")]
    public string Clip { get; set; } = "";

    [Doc("Plays the clip whenever the object is switched on.")]
    public bool PlayOnEnable { get; set; }

    public bool IsPlaying => m_first.Clip is not null || m_over.Clip is not null;

    /// <summary>Starts the clip from its beginning. Whether it loops is written in its file, unless told here.</summary>
    public void Play(string? clip = null, bool? loop = null) => Start(m_first, clip, 1, loop);

    /// <summary>Plays a second clip over the first; at weight 1 its values win.</summary>
    public void Blend(string clip, float weight = 1, bool? loop = null) => Start(m_over, clip, weight, loop);

    public void Stop()
    {
        m_first.Clip = null;
        m_over.Clip = null;
    }

    /// <summary>Seconds that the clip lasts at normal speed; 0 if there is none of that name.</summary>
    public float LengthOf(string clip) => m_machine?.FindClip(clip)?.Length ?? 0;

    public void SetSpeed(string clip, float speed) => m_speeds[clip] = speed;

    void IMoving.Advance(float seconds)
    {
        if (!IsPlaying || m_machine is null)
        {
            return;
        }
        m_puppet ??= new Puppet(Host, m_machine);
        AnimationClip? first = m_first.Clip;
        AnimationClip? over = m_over.Clip;
        m_first.Advance(this, m_puppet, seconds);
        m_over.Advance(this, m_puppet, seconds);
        if (first is not null)
        {
            m_puppet.Show(first);
        }
        if (over is not null)
        {
            m_puppet.Show(over);
        }
        m_calls.Run(Host);
    }

    protected override void OnEnabled()
    {
        Motions.Add(this);
        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected override void OnDisabled()
    {
        Motions.Remove(this);
        if (!Host.IsActive)
        {
            Stop();
        }
    }

    private void Start(Part part, string? name, float weight, bool? loop)
    {
        if (Find(name ?? Clip) is { } clip)
        {
            part.Begin(clip, weight, loop ?? clip.Loops);
        }
    }

    private AnimationClip? Find(string name)
    {
        AnimationClip? clip = m_machine?.FindClip(name);
        if (clip is null)
        {
            string hint = m_machine is null ? "" : Nearest.Hint(name, m_machine.Clips.Select(static one => one.Name));
            Log.Once(LogLevel.Warning, $"\"{m_machine}\" has no clip \"{name}\"{hint}", Host.Path);
        }
        return clip;
    }

    /// <summary>One clip on its way.</summary>
    private sealed class Part
    {
        private float m_time;
        private float m_weight;
        private bool m_loops;
        private bool m_isFresh;

        public AnimationClip? Clip { get; set; }

        public void Begin(AnimationClip clip, float weight, bool loops)
        {
            Clip = clip;
            m_time = 0;
            m_weight = weight;
            m_loops = loops;
            m_isFresh = true;
        }

        public void Advance(ClipPlayer player, Puppet puppet, float seconds)
        {
            if (Clip is not { } clip)
            {
                return;
            }
            float from = m_time;
            m_time += m_isFresh ? 0 : seconds * player.m_speeds.GetValueOrDefault(clip.Name, 1);
            m_isFresh = false;
            float shown = m_loops && clip.Length > 0 ? m_time % clip.Length : Math.Min(m_time, clip.Length);
            puppet.Take(clip, shown, m_weight < 1 ? puppet.Pose : null, m_weight);
            if (!m_loops && m_time >= clip.Length)
            {
                Clip = null;
            }
            player.m_calls.AddEvents(clip, from, m_time);
        }
    }
}
