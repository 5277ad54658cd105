namespace TavinWendle;

/// <summary>A prize that lies on the board until it flies to its counter.</summary>
public partial class Bonus : Component, IPoolItem
{
    private const string Template = "Bonuses/Bonus";

    private const float AUTOCOLLECT_AFTER_DROP_DELAY = 2;
    private const float AUTOCOLLECT_AFTER_DROP_DELAY_SPECIAL = 5;
    private const float AUTOCOLLECT_AFTER_DROP_DELAY_ON_WIN = 1;
    private const int ANIMATION_JUMP_ID = 2144123;
    private const float DistanceOfNeighbours = 5000;
    private const float Depth = -7;

    private readonly string AUTOCOLLECT_ID = UniqueAnimationId.Get();
    private readonly Sight m_inView = new();
    private int m_id;
    private bool m_isTaken;
    private bool m_isUsed = true;

    // It flies off by itself, or when he touches a piece, and the player may have planned his next tap before.
    private double m_secondsToNotice;
    private bool m_isCollected = true;
    private BonusDef m_def;

    [Required, Doc("The player can tap it.")]
    public Button Button { get; set; } = null!;

    [Required, Doc("What it is.")]
    public ImageLoader Image { get; set; } = null!;

    [Required, Doc("Light around it.")]
    public Image Glow { get; set; } = null!;

    [Doc("Moves it while it waits.")]
    public Animator? Animator { get; set; }

    public int Amount { get; set; }
    public CurrencyType CurrencyType { get; set; }
    public SceneObject? FlyTarget { get; set; }

    /// <summary>Collecting it only shows a change on the counters.</summary>
    public bool Virtual { get; set; }

    /// <summary>A booster is shown as the piece that it is.</summary>
    public Piece? PieceBonus { get; private set; }

    private BonusDef Prize => m_def with { CurrencyType = CurrencyType, Amount = Amount, Virtual = Virtual };

    private float SecondsOnBoard => this switch
    {
        _ when GameManager.Instance.GameBoard.OrNone()?.LogicProcessor.IsWinOnCurrentStep == true => AUTOCOLLECT_AFTER_DROP_DELAY_ON_WIN,
        { CurrencyType: CurrencyType.Coin or CurrencyType.SpecialStone } => AUTOCOLLECT_AFTER_DROP_DELAY_SPECIAL,
        _ => AUTOCOLLECT_AFTER_DROP_DELAY,
    };

    private Image Picture => Image.GetComponent<Image>()!;

    public static Bonus Create(CurrencyType currency, int amount, SceneObject? target, BonusAnimationDef animation, BonusDef def)
    {
        Bonus bonus = Pool.Of(ResourcesManager.Instance.Load<SceneObject>(Template)!).Take(null, animation.pos).GetComponent<Bonus>()!;
        bonus.Amount = amount;
        bonus.CurrencyType = currency;
        bonus.FlyTarget = target;
        bonus.Virtual = def.Virtual;
        bonus.Init(animation, def);
        return bonus;
    }

    public static string GetTexturePathByType(CurrencyType currency) =>
        CurrencyHelper.GetCurrencyTextureByType(currency, WantFromResourceTexture.Bonus);

    public static string GetUITexturePathByType(CurrencyType currency) => GetTexturePathByType(currency);

    public void Init(BonusAnimationDef animation, BonusDef def)
    {
        GameSoundManager.PlayRewardEffect(CurrencyType);
        m_isUsed = false;
        m_isCollected = false;
        m_inView.Begin();
        m_secondsToNotice = Sight.OfSentence;
        m_def = def;
        StillToCome.Add(Prize.CurrencyType, Prize.Amount);
        Prize.Book();
        // In the air it stands in nobody's way: a tap there is for the cell below.
        Button.Host.Active = false;
        ShowPicture();
        Host.JumpLocalTo(new Vector3(animation.jumpFinalPos, Depth), RandomUtils.IntRangeRandom(150, 200), 1, animation.jumpDuration).Id(ANIMATION_JUMP_ID);
        foreach (Drawable part in (Drawable[])[Picture, Glow])
        {
            part.Alpha = 0;
            part.FadeTo(1, 0.1f);
        }
        Animator?.Enabled = false;
        Later(animation.jumpDuration + RandomUtils.FloatRange(0, 0.15f), () =>
        {
            if (!m_isUsed)
            {
                Button.Host.Active = true;
                Animator?.Enabled = true;
            }
        });
        Tweens.After(SecondsOnBoard, FlyAndCollect).Id(AUTOCOLLECT_ID);
    }

    /// <summary>Whoever can't have seen it yet means the cell on which it has come to lie, and so does whoever taps that in its middle and the coin at its edge.</summary>
    public void OnClick()
    {
        UserInput? field = GameManager.Instance.GameBoard.OrNone()?.GetComponent<UserInput>();
        bool isCellMeant = !m_inView.WasSeen(Sight.OfThing) || field?.IsPointerNearerToCell(Host.Position.AsVector2()) == true;
        Vector2 place = new(Host.Position.X, Host.Position.Y);
        m_secondsToNotice = Sight.OfLight;
        FlyAndCollect();
        Input.KeepClick();
        EventDispatcher.Instance.Raise(new ResourceCollectedByClickEvent { Position = place });
        if (isCellMeant)
        {
            field?.TapThrough();
        }
    }

    public void Collect()
    {
        if (m_isCollected)
        {
            return;
        }
        m_isCollected = true;
        StillToCome.Land(Prize.CurrencyType, Prize.Amount);
        Prize.Show();
    }

    public void DestroyBonus()
    {
        GameSoundManager.PlayRewardEffect(CurrencyType);
        BoardTimeline.GiveBack(PieceBonus);
        PieceBonus = null;
        Later(1, () =>
        {
            Host.Scale = Vector3.One;
            Pool.GiveBack(Host);
        });
    }

    public void OnFastInstantiate()
    {
        m_id = RunningGame.Single<Taken>().Count++;
        m_isTaken = true;
    }

    public void OnFastDestroy()
    {
        if (m_isTaken)
        {
            m_isTaken = false;
            RunningGame.Single<Taken>().Count--;
        }
    }

    protected override void OnStarted()
    {
        this.Hear<AutocollectAllResourecesEvent>(OnAutocollectAllResoureces);
        this.Hear<ResourceCollectedByClickEvent>(OnResourceCollectedByClick);
        this.Hear<PieceDragStartEvent>(OnPieceDragStart);
    }

    /// <summary>With its level, and never given back.</summary>
    protected override void OnDestroyed() => OnFastDestroy();

    private void ShowPicture()
    {
        if (CurrencyType is not (CurrencyType.VazaCrystal or CurrencyType.VazaSaw or CurrencyType.VazaJohn))
        {
            Image.TexturePath = GetTexturePathByType(CurrencyType);
            return;
        }
        Image.TexturePath = "transparent_pixel";
        PieceBonus = PieceFactory.Instance.FastInstantiate(CurrencyHelper.CurrencyToPiece(CurrencyType))!.GetComponent<Piece>()!;
        PieceBonus.Host.SetParent(Host, keepPlace: false);
        PieceBonus.Host.LocalPosition = PieceBonus.GameBoardPositionOffset;
        PieceBonus.SetSortingOrder(1);
    }

    private void OnAutocollectAllResoureces(AutocollectAllResourecesEvent e) => FlyAndCollect();

    private void OnPieceDragStart(PieceDragStartEvent e) => FlyAndCollect();

    private void OnResourceCollectedByClick(ResourceCollectedByClickEvent e)
    {
        if (!m_isUsed && Vector2.Distance(new Vector2(Host.Position.X, Host.Position.Y), e.Position) < DistanceOfNeighbours)
        {
            FlyAndCollect();
        }
    }

    /// <summary>The prizes that are out of the pool: they fly one after another.</summary>
    private sealed class Taken
    {
        public int Count;
    }
}
