namespace TavinWendle;

// A booster that the queue brings flies into its slot, where it waits as a free one.
public partial class Respawn
{
    private const float SecondsOfEffects = 0.2f;
    private const float SecondsToGrow = 0.4f;
    private const float SecondsToLookAtIt = 0.7f;
    private const float HeightOfFlight = 150;
    private const float SecondsOfFlight = 0.6f;
    private const float HeightOfBounce = 350;
    private const float SecondsOfBounce = 0.75f;
    private const float SecondsOfSpin = 1.5f;
    private const int Spins = 3;

    private readonly Queue<UpdateRespawnPieceEvent> m_waitingOffers = [];
    private bool m_isBoosterDropInProgress;
    private InputLocks? m_locks;

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    private void MovePieceToInventory(PieceType type, UpdateRespawnPieceEvent e)
    {
        if (!Piece.IsPieceIsBooster(type) || Board.GetInventoryItem(type) is not { } slot)
        {
            return;
        }
        if (Sequence.Count == 0)
        {
            AddRandomPiece();
        }
        bool isGift = e.PieceType != PieceType.None;
        e.PieceType = PieceType.None;
        bool isAccepted = !slot.IsFree && !slot.IsBlocked;
        if (GameManager.Instance.GameBoardRenderer.OrNone() is null)
        {
            if (isAccepted)
            {
                Accept(slot);
            }
            EndFlight(e);
            return;
        }
        Locks.Take();
        m_isBoosterDropInProgress = true;
        if (!isAccepted)
        {
            BoosterHint.ShowOnce(slot);
        }
        Fly(slot, isGift, isAccepted, e);
    }

    /// <summary>A gift has just landed here before the player's eyes; what the queue brings appears.</summary>
    private void Fly(InventoryItem slot, bool isGift, bool isAccepted, UpdateRespawnPieceEvent e)
    {
        Piece piece = m_piece!;
        SceneObject flying = piece.Host;
        RaysHost rays = RaysHost.FastInstantiate();
        rays.Host.SetParent(flying, keepPlace: false);
        rays.Host.LocalPosition = -piece.GameBoardPositionOffset;
        SpriteShadow shadow = SpriteShadow.FastInstantiate();
        shadow.Host.Position = new Vector3(Camera.Main.Size / 2, Camera.Main.Size, 0);
        rays.AnimationRays(true, SecondsOfEffects);
        shadow.Animation(true, SecondsOfEffects);
        UpdateSortingLayer(true);
        ParticleFactory.Instance.Play(ParticleNames.Flash, flying.Position);

        flying.Scale = new Vector3(isGift ? PieceScale : 0);
        Vector3 target = slot.PlaceFor(piece) + slot.GetDefaultSpritePosition();
        Sequence flight = Tweens.Sequence()
            .Then(flying.ScaleTo(PieceScale, SecondsToGrow).Ease(Ease.OutBack))
            .Delay(SecondsToLookAtIt)
            .Then(() =>
            {
                rays.AnimationRays(false, SecondsOfEffects);
                shadow.Animation(false, SecondsOfEffects);
            })
            .Delay(0.1f)
            .Then(flying.JumpTo(target, HeightOfFlight, 1, SecondsOfFlight))
            .With(flying.ScaleTo(slot.PieceScale, SecondsOfFlight));
        if (isAccepted)
        {
            flight
                .Then(static () => GameSoundManager.PlayRewardEffect(CurrencyType.VazaCrystal))
                .Then(flying.Punch(new Vector3(0.1f, 0.1f, 0), 0.2f, 1).Ease(Ease.InOutSine))
                .Delay(0.2f)
                .OnEnd(() =>
                {
                    rays.FastDestroy();
                    shadow.FastDestroy();
                    if (slot.Exists())
                    {
                        Accept(slot);
                    }
                    EndFlight(e);
                });
            return;
        }
        bool isToLeft = RandomUtils.Boolean();
        Vector3 away = new(target.X + (isToLeft ? -200 : 250), -100, target.Z);
        flight
            .Then(() =>
            {
                GameSoundManager.PlayIncorrectEffect();
                slot.OrNone()?.Host.Punch(new Vector3(0.15f, 0.15f, 0), 0.4f, 2);
                flying.TurnBy(RandomUtils.Boolean() ? 360 : -360, SecondsOfSpin).Loops(Spins);
            })
            .Then(flying.JumpTo(away, HeightOfBounce, 1, SecondsOfBounce))
            .OnEnd(() =>
            {
                rays.FastDestroy();
                shadow.FastDestroy();
                Tweens.Kill(flying);
                flying.Rotation = Vector3.Zero;
                EndFlight(e);
            });
    }

    private static void Accept(InventoryItem slot)
    {
        slot.CreateNewPiece();
        slot.IsFree = true;
        AnalyticsEvents.SendUpdateBoosterEvent(slot.CurrencyType, false, "inventory");
    }

    /// <summary>Offers the next piece. If that is a booster again, input stays locked for its flight.</summary>
    private void EndFlight(UpdateRespawnPieceEvent e)
    {
        if (this.Exists())
        {
            e.PreserveQueue = false;
            Offer(e);
        }
        if (this.Exists() && Piece.IsPieceIsBooster(GetContainedPieceType()))
        {
            return;
        }
        m_isBoosterDropInProgress = false;
        Locks.GiveBackAll();
        if (this.Exists() && m_waitingOffers.TryDequeue(out UpdateRespawnPieceEvent? next))
        {
            OnUpdateRespawnPieceEvent(next);
        }
    }

    private void OnInputToggledEvent(InputToggledEvent e)
    {
        if (m_isBoosterDropInProgress && e.IsEnabled && this.Exists())
        {
            Locks.Take();
        }
    }
}
