/*
 * Shows a box bursting on its cell and what comes out of it. Both animations show the burst at the
 * cell and end through OnComplete, which hands their length to context.Finish. The booster box
 * also keeps rules and picture apart: Apply changes the inventory and the board, while Animate
 * only moves pictures and reports the landing with context.Land. The slot found by
 * GetInventoryItem decides in both methods whether the booster is taken or refused.
 */
namespace TavinWendle;

/// <summary>A box bursts and leaves a piece or a structure.</summary>
public class GameBoardComplexPieceBoxOpenAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.5f;

    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardComplexPieceSpawnAnimationData data)
        {
            context.ShowParticleAtCell(data.Point, ParticleNames.ComplexPieceBoxOpenEffect);
        }
        OnComplete(context, Seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}

/// <summary>A box bursts and a booster flies to its slot. A slot that cannot take it throws it off the board.</summary>
public class GameBoardComplexBoosterBoxOpenAnimation : GameBoardAnimation, IGameBoardAnimation, ILandingRecord
{
    private const float Seconds = 0.5f;
    private const float SecondsOfFlight = 2;
    private const float SecondsBeforeRefusal = 1.8f;
    private const float SecondsOfThrow = 0.75f;
    private const float SecondsOfSpin = 1.5f;
    private const float HeightOfThrow = 350;

    public float SecondsUntilLanding => ReleasedPiece.SecondsBeforeFlight + ReleasedPiece.SecondsToFly;

    /// <summary>The booster waits in its slot, unless that can't take it; then the next piece comes, if the box was laid from the stump.</summary>
    public void Apply(GameBoard board)
    {
        // Animate tests the same two flags, so the picture and the inventory agree on a refusal.
        if (board.GetInventoryItem(((GameBoardBoosterSpawnAnimationData)AnimationData!).PieceType) is { IsFree: false, IsBlocked: false } slot)
        {
            slot.CreateNewPiece();
            slot.IsFree = true;
            AnalyticsEvents.SendUpdateBoosterEvent(slot.CurrencyType, false, "inventory");
        }
        EventDispatcher.Instance.Raise(new OpenChestEndEvent());
        // A board without a Respawn passes this test too, so it is offered a piece just like one
        // whose Respawn is empty.
        if (board.Respawn?.GetContainedPiece() is null)
        {
            board.OfferNext(PieceType.None, preserveQueue: false);
        }
    }

    public virtual void Animate(GameBoardRenderer context)
    {
        float duration = Seconds;
        if (AnimationData is GameBoardBoosterSpawnAnimationData data)
        {
            context.ShowParticleAtCell(data.Point, ParticleNames.ComplexPieceBoxOpenEffect);
            // With a booster the whole takes 0.5 + 2 = 2.5 seconds, without booster data only 0.5.
            duration += SpawnBoosterAnimation(context, data.Point, data.PieceType, 0);
        }
        OnComplete(context, duration);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);

    protected virtual float SpawnBoosterAnimation(GameBoardRenderer context, CellPoint point, PieceType pieceType, float delay)
    {
        // With no slot to fly to, the box just goes and the landing is reported at once, while the
        // length stays the same 2 seconds.
        if (context.CurrentGameBoard.GetInventoryItem(pieceType) is not { } slot)
        {
            context.RemovePieceFromBoard(point, destroy: true);
            context.RemoveFilledCell(point, animated: true);
            context.Land(this);
            return SecondsOfFlight;
        }
        float scale = slot.PieceScale;
        Piece booster = ReleasedPiece.Take(context, point, pieceType, 1, scale);
        context.RemovePieceFromBoard(point, destroy: true);
        context.RemoveFilledCell(point, animated: true);

        // The flags are read before the landing, because Apply sets IsFree on a slot that accepts,
        // and a later look would take that for a refusal.
        bool isRefused = slot.IsFree || slot.IsBlocked;
        Sequence flight = context.Timeline()
            .Fly(booster, slot, delay, scale, 1.3f, ReleasedPiece.SecondsBeforeFlight)
            .At(delay + ReleasedPiece.SecondsBeforeFlight, booster.Host.ScaleTo(scale, 1));
        if (isRefused)
        {
            // The throw begins 0.2 seconds before the flight time is over, and Refuse reports the
            // landing in place of the flight's end.
            context.After(delay + SecondsBeforeRefusal, () => Refuse(context, booster, slot));
        }
        else
        {
            flight.OnEnd(() =>
            {
                BoardTimeline.GiveBack(booster);
                context.Land(this);
            });
        }
        return SecondsOfFlight;
    }

    private void Refuse(GameBoardRenderer context, Piece booster, InventoryItem slot)
    {
        GameSoundManager.PlayIncorrectEffect();
        slot.Host.Punch(new Vector3(0.15f, 0.15f, 0), 0.4f, 2);
        SceneObject thing = booster.Host;
        // Three turns of 1.5 seconds last 4.5, far longer than the throw of 0.75, so the spin has
        // to be killed before the booster is given back; otherwise it would go on turning a
        // returned piece.
        Tween spin = thing.TurnBy(RandomUtils.Boolean() ? 360 : -360, SecondsOfSpin).Loops(3).Id(context.AnimationId);
        // From x = 300 the booster comes down at 100 or at 550.
        Vector3 target = new(thing.Position.X + (RandomUtils.Boolean() ? -200 : 250), -100, thing.Position.Z);
        thing.JumpTo(target, HeightOfThrow, 1, SecondsOfThrow).Id(context.AnimationId).OnEnd(() =>
        {
            spin.Kill();
            BoardTimeline.GiveBack(booster);
            context.Land(this);
        });
    }
}
