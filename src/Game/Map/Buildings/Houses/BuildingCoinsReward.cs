using Config;

namespace TavinWendle;

/// <summary>What a finished house gives: one icon for each coin, or one for anything else.</summary>
public sealed class BuildingCoinsReward : JumpingReward
{
    private const float SecondsToPutAway = 2;
    private const float SecondsToEnd = 0.5f;

    private static readonly Vector2 s_middle = new(0, 20);
    private static readonly Vector2 s_size = new(230, 270);

    private static readonly Dictionary<CurrencyType, string> s_icons = new()
    {
        [CurrencyType.VazaCrystal] = "Map/Buildings/BuildingsResource/ImageCrystal",
        [CurrencyType.VazaSaw] = "Map/Buildings/BuildingsResource/ImageThunder",
        [CurrencyType.Life] = "Map/Buildings/BuildingsResource/ImageLife",
        [CurrencyType.VazaJohn] = "Map/Buildings/BuildingsResource/ImageJohn",
        [CurrencyType.BoosterClonePiece] = "Map/Buildings/BuildingsResource/ImageClonePiece",
    };

    [Required, Doc("Hops over what waits there until somebody takes it.")]
    public SceneObject Sign { get; set; } = null!;

    [Required, Doc("Shows on it what that is.")]
    public ImageLoader SignPicture { get; set; } = null!;

    /// <summary>The house that gives it.</summary>
    public BuildingDesc? House { get; private set; }

    protected override float DelayCoins => ForceCollect ? base.DelayCoins : 0.09f;

    private Rect Area => Rect.Around(Host.Position.AsVector2() + s_middle, s_size);

    /// <summary>Its sign or the foot of the pile lies there, where the button ends so that it takes no tap from a level.</summary>
    public bool Covers(Vector2 at) => Button.Interactable && Area.Contains(at);

    public void CreateAndShow_OLD(BuildingDesc desc)
    {
        House = desc;
        Button.Interactable = false;
        CreateCoins(desc);
        Button.Clicked.Add(() =>
        {
            Button.Interactable = false;
            CollectAndDestroy(desc);
        });
    }

    /// <summary>The icons fly to their counter.</summary>
    public void CollectAndDestroy(BuildingDesc desc)
    {
        if (IconsCount == 0 || FindCounter() is not { } counter)
        {
            return;
        }
        int icons = IconsCount;
        Sign.Active = false;
        HintHabits.Learn(nameof(BuildingCoinsReward));
        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = RewardPrice.Currency });
        FlyTo(counter, () => Book(desc, icons), () =>
        {
            EventDispatcher.Instance.Raise(new UpdateResourceValueCompleteEvent { Currency = RewardPrice.Currency });
            Later(SecondsToPutAway, () => PutAway(SecondsToEnd));
        });
    }

    /// <summary>Whoever taps them while they still jump out gets them as soon as they lie there.</summary>
    protected override void OnFrame()
    {
        if (!Button.Interactable && Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && DialogsController.Instance.GetCountDialogs() == 0)
        {
            ForceCollect |= Area.Contains(Camera.Main.ToWorld(touch.Position).AsVector2());
        }
    }

    private void CreateCoins(BuildingDesc desc)
    {
        IReadOnlyList<SceneObject> places = Places;
        int count = Math.Min(RewardPrice.Currency == CurrencyType.Coin ? RewardPrice.Amount : 1, places.Count);
        Raise();
        for (int i = 0; i < count; i++)
        {
            SceneObject icon = RewardPrice.Currency == CurrencyType.Coin
                ? WinSceneCoin.FastInstantiateForMap(StartTransform)
                : ResourcesManager.Instance.Load<SceneObject>(s_icons[RewardPrice.Currency])!.Copy(StartTransform);
            icon.LocalPosition = Vector3.Zero;
            JumpOut(icon, places[i].LocalPosition, (i + 1) * DelayCoins);
        }
        Later(DelayCoins * count + SecondsToJump, () =>
        {
            EnableButton();
            if (ForceCollect)
            {
                CollectAndDestroy(desc);
            }
            else
            {
                ShowSign();
            }
        });
    }

    /// <summary>A few coins in the grass are easily overlooked.</summary>
    private void ShowSign()
    {
        const float SecondsToAppear = 0.3f;
        const float Height = 16;
        const float SecondsOfHop = 0.9f;
        SignPicture.TexturePath = CurrencyHelper.GetCurrencyTextureByType(RewardPrice.Currency, WantFromResourceTexture.Bonus);
        Sign.Active = true;
        Sign.Scale = Vector3.Zero;
        Sign.ScaleTo(1, SecondsToAppear).Ease(Ease.OutBack);
        Sign.MoveLocalTo(Sign.LocalPosition + new Vector3(0, Height, 0), SecondsOfHop).Ease(Ease.InOutSine).Loops(Tween.Endless, backAndForth: true);
        if (!HintHabits.IsKnown(nameof(BuildingCoinsReward)))
        {
            Later(SecondsToAppear, PointThere);
        }
    }

    /// <summary>Nobody knows the first time that it has to be taken.</summary>
    private void PointThere()
    {
        const float HalfOfSign = 60;
        TutorialArrow.ShowOver(Sign, HalfOfSign, Sign);
    }

    /// <summary>Nothing is booked that another visit to the map has booked before.</summary>
    private void Book(BuildingDesc desc, int icons)
    {
        if (UserManager.Instance.GetValue(UMFields.MAP_BUILDING_ELEMENT_REWARD_COINS(desc.Guid, RewardPrice.Currency), 0) < 1)
        {
            return;
        }
        Pay("building", icons);
        BuildingController.SaveToConfigRewardCoins(desc, desc.LastStateNumber(), clear: true);
        UserManager.ForceSave();
    }

    private SceneObject? FindCounter() =>
        ShopAnimationTarget.Instance?.GetTarget(RewardPrice.Currency)?.Target ?? Scene.FindTagged(RewardPrice.Currency switch
        {
            CurrencyType.VazaCrystal => "CrystalUI",
            CurrencyType.VazaSaw => "SawUI",
            CurrencyType.VazaJohn => "JohnUI",
            CurrencyType.Life => "LifeUI",
            _ => "CoinUI",
        });
}
