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
    private InventoryItem? m_filledSlot;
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
        e.PieceType = PieceType.None;
        bool isAccepted = slot is { IsFree: false, IsBlocked: false } && slot != m_filledSlot;
        if (GameManager.Instance.GameBoardRenderer.OrNone() is null)
        {
            if (isAccepted)
            {
                Accept(slot, e);
            }
            else
            {
                EndFlight(e);
            }
            return;
        }
        Locks.Take();
        m_isBoosterDropInProgress = true;
        // When it has landed, the step is long over, and the next piece's souls belong to the board.
        e.Souls = null;
        if (!isAccepted)
        {
            BoosterHint.ShowOnce(slot);
        }
        Fly(slot, isAccepted, e);
    }

    private void Fly(InventoryItem slot, bool isAccepted, UpdateRespawnPieceEvent e)
    {
        Piece piece = m_piece!;
        piece.Alpha = 1;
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

        flying.Scale = Vector3.Zero;
        Vector3 target = slot.PlaceFor(piece) + slot.GetDefaultSpritePosition();
        Sequence flight = Tweens.Sequence()
            .Then(flying.ScaleTo(slot.PieceScale, SecondsToGrow).Ease(Ease.OutBack))
            .Delay(SecondsToLookAtIt)
            .Then(() =>
            {
                rays.AnimationRays(false, SecondsOfEffects);
                shadow.Animation(false, SecondsOfEffects);
            })
            .Delay(0.1f)
            .Then(flying.JumpTo(target, HeightOfFlight, 1, SecondsOfFlight));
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
                        Accept(slot, e);
                    }
                    else
                    {
                        EndFlight(e);
                    }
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

    /// <summary>What comes next is drawn before the slot counts as full: another one for it is seen, too, and bounces away.</summary>
    private void Accept(InventoryItem slot, UpdateRespawnPieceEvent e)
    {
        slot.CreateNewPiece();
        m_filledSlot = slot;
        EndFlight(e);
        m_filledSlot = null;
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
