namespace TavinWendle;

/// <summary>The sheriff behind the board, with a bubble and a fuse that burns down with the moves.</summary>
public partial class CellsKillerView : Component, ICellsKillerView
{
    private const float CloudsApart = 30;
    private const float SecondsOfClouds = 1.5f;
    private const float SecondsOfFuse = 1;
    private const float HeightOfWaves = 5;
    private const float WavesOfFuse = 2.5f * MathF.PI;

    private static readonly Vector2 s_bubbleAway = new(0, -40);
    private static readonly Vector2 s_bubbleShown = new(1, -85);

    private readonly List<float> m_cloudsDefPos = [];
    private IReadOnlyList<ParticleSystem> m_particleFire = [];
    private IReadOnlyList<ParticleSystem> m_particleSmoke = [];
    private bool m_isShowBuble;
    private bool m_isShowGiveUp;
    private int m_dialogUpSellConterShowed;

    [Required, Doc("The bombs start here.")]
    public SceneObject Bomb { get; set; } = null!;

    [Required, Doc("His head.")]
    public ImageLoader Sherif { get; set; } = null!;

    [Required, Doc("The bubble.")]
    public Image Buble { get; set; } = null!;

    [Required, Doc("What he says.")]
    public Text Message { get; set; } = null!;

    [Required, Doc("The fuse.")]
    public Slider Slider { get; set; } = null!;

    [Required, Doc("His badge, with all that belongs to it.")]
    public UiRect Badge { get; set; } = null!;

    [Required, Doc("Holds the fuse.")]
    public UiRect FuseBed { get; set; } = null!;

    [Required, Doc("A tap on the fuse.")]
    public UiRect FuseTouch { get; set; } = null!;

    [Required, Doc("Burns at its end.")]
    public SceneObject Fire { get; set; } = null!;

    [Required, Doc("Smokes while it does not burn.")]
    public SceneObject Smoke { get; set; } = null!;

    [Required, Doc("Ends the level.")]
    public SceneObject BtnGiveUp { get; set; } = null!;

    [Required, Doc("The button belongs there.")]
    public SceneObject BtnGiveUpParent { get; set; } = null!;

    [Doc("Hide him after he was paid.")]
    public List<Image> Clouds { get; set; } = [];

    [Required, Doc("Glows when he is angry.")]
    public Image AngerShine { get; set; } = null!;

    public bool IsLock
    {
        set
        {
            Sherif.TexturePath = value ? "Gameboard/GUI/icon_sherifhead_evil" : "Gameboard/GUI/icon_sherifhead_norm";
            if (value)
            {
                AngerShine.Alpha = 0;
                AngerShine.Host.Scale = Vector3.Zero;
            }
            for (int i = 0; i < m_cloudsDefPos.Count; i++)
            {
                Clouds[i].FadeTo(value ? 1 : 0, 1);
                MoveCloud(i, value ? 0 : CloudsApart);
            }
        }
    }

    private SheriffPlace Place => field ??= new SheriffPlace(this);

    /// <summary>His bubble lies over these hints. The bag may have switched them off by the time it goes.</summary>
    private HintsScript? Strip => (field ??= Scene.Find<HintsScript>()).OrNone();

    /// <summary>From 1, long, to 0; the last tenth always stays.</summary>
    public void SetPosition(float value)
    {
        float end = Math.Min(1, (value * 0.9f) + 0.1f);
        if (end >= 1)
        {
            Slider.Value = 1;
            Fire.LocalPosition = Fire.LocalPosition with { Y = HeightOfWaves };
            Smoke.LocalPosition = Smoke.LocalPosition with { Y = HeightOfWaves };
            Burn(false);
            return;
        }
        Burn(true);
        Smoke.Active = false;
        GameSoundManager.PlayWickBurnEffect();
        Tweens.Value(Slider.Value, end, SecondsOfFuse, now =>
        {
            Slider.Value = now;
            float height = HeightOfWaves * MathF.Sin(now * WavesOfFuse);
            Fire.LocalPosition = Fire.LocalPosition with { Y = height };
            Smoke.LocalPosition = Smoke.LocalPosition with { Y = height };
        }).OnEnd(() =>
        {
            if (this.Exists())
            {
                Smoke.Active = true;
                Burn(false);
            }
        });
    }

    public void SetMessage(string text, bool isLock)
    {
        IsLock = isLock;
        Message.Value = text;
        MessageAnimation(s_bubbleShown.X, s_bubbleShown.Y, 0.25f);
    }

    public void MessageAnimation(float alpha, float yPosition, float time)
    {
        m_isShowBuble = MathF.Abs(alpha - 1) < 0.0001f;
        Strip?.Cover(this, m_isShowBuble);
        Message.FadeTo(alpha, time);
        Buble.FadeTo(alpha, time);
        Buble.Host.MoveLocalTo(new Vector3(0, yPosition, 0), time, Axes.Y);
    }

    public void StartAngerShine()
    {
        AngerShine.Alpha = 1;
        SceneObject glow = AngerShine.Host;
        Tweens.Sequence()
            .Then(glow.ScaleTo(2, 0.3f).Ease(Ease.InSine)).Then(glow.ScaleTo(1.2f, 0.3f).Ease(Ease.InSine))
            .Then(glow.ScaleTo(1.5f, 0.3f).Ease(Ease.OutSine)).Then(glow.ScaleTo(1.2f, 0.3f).Ease(Ease.OutSine));
    }

    public void ShowDialog(int movesCount, Action onClose, Action onBuy)
    {
        BtnGiveUp.Active = false;
        DialogUpSell offer = DialogUpSell.CreateAndShow();
        offer.CountShowed = ++m_dialogUpSellConterShowed;
        offer.SetMovesCount(movesCount).AddOnCloseCallbac(() => End(onClose)).AddOnBuyCallbac(() => End(onBuy)).Show();

        void End(Action answer)
        {
            answer();
            if (m_isShowGiveUp)
            {
                AddBtnGiveUp();
            }
        }
    }

    public void AddBtnGiveUp()
    {
        if (!BtnGiveUp.Active)
        {
            m_isShowGiveUp = true;
            BtnGiveUp.Active = true;
            BtnGiveUp.SetParent(BtnGiveUpParent, keepPlace: false);
        }
    }

    public void onClickGiveUp()
    {
        DialogLevelFailed.CreateAndShow(true);
        GameSoundManager.PlayButtonClickEffect();
    }

    /// <summary>A tap on him or on the fuse.</summary>
    public void Explain()
    {
        if (GameManager.Instance.GameBoard.CellsKiller is { } sheriff)
        {
            Scene.Find<HintsScript>()?.ShowHintOfFuse(sheriff.MovesLeft);
        }
    }

    protected override void OnCreated()
    {
        m_particleFire = Fire.FindAll<ParticleSystem>(inactive: true);
        m_particleSmoke = Smoke.FindAll<ParticleSystem>(inactive: true);
        MessageAnimation(0, s_bubbleAway.Y, 0);
        SetPosition(1);
    }

    protected override void OnStarted()
    {
        for (int i = 0; i < Clouds.Count; i++)
        {
            m_cloudsDefPos.Add(Clouds[i].Host.LocalPosition.X);
            Clouds[i].Alpha = 0;
            MoveCloud(i, CloudsApart);
        }
        IsLock = false;
        this.Hear<MoveMadeEvent>(CheckLevitation);
        this.Hear<LevelCompletedShowDialogEvent>(CheckLevelCompleted);
        this.Hear<SheriffButtonLock>(CheckSheriff);
    }

    protected override void OnFrame()
    {
        Place.Take();
        if (m_isShowBuble && InputUtils.Touches is [{ Phase: TouchPhase.Began }, ..])
        {
            MessageAnimation(0, s_bubbleAway.Y, 0.5f);
        }
    }

    private void CheckLevitation(MoveMadeEvent e)
    {
        if (e.LevitationStarted)
        {
            BtnGiveUp.Active = false;
        }
        else if (e.PiecePlacedFromLevitation && m_isShowGiveUp)
        {
            AddBtnGiveUp();
        }
    }

    private void CheckLevelCompleted(LevelCompletedShowDialogEvent e) => BtnGiveUp.Active = false;

    private void CheckSheriff(SheriffButtonLock e)
    {
        if (e.IsLock)
        {
            BtnGiveUp.Active = false;
        }
        else
        {
            AddBtnGiveUp();
        }
    }

    private void MoveCloud(int index, float apart)
    {
        float x = m_cloudsDefPos[index] + (index % 2 == 0 ? -apart : apart);
        Clouds[index].Host.MoveLocalTo(new Vector3(x, 0, 0), SecondsOfClouds, Axes.X);
    }

    private void Burn(bool isBurning)
    {
        foreach (ParticleSystem flame in m_particleFire)
        {
            flame.Emits = isBurning;
        }
        foreach (ParticleSystem smoke in m_particleSmoke)
        {
            smoke.Emits = !isBurning;
        }
    }
}
