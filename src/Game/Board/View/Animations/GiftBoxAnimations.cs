namespace TavinWendle;

/// <summary>A gift box is put down.</summary>
public class GameBoardGboxSpawnAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 1;

    public virtual void Animate(GameBoardRenderer context)
    {
        CellPoint cell = ((GameBoardGboxSpawnAnimationData)AnimationData!).SpawnAt;
        if (context.GetPieceAt(cell) is not { } piece)
        {
            context.AnimationCompleted(this);
            return;
        }
        GameSoundManager.PlayInstallationGboxEffect();
        piece.GetComponent<GboxSoulPiece>()?.PlayShowAnimation();
        context.Finish(this, Seconds);
    }
}

/// <summary>A gift box counts down.</summary>
public class GameBoardGboxHitAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsBeforeNumber = 0.5f;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardGboxHitAnimationData data = (GameBoardGboxHitAnimationData)AnimationData!;
        if (context.GetPieceAt(data.Point) is not { } piece || data.FromDurability <= data.ToDurability)
        {
            context.AnimationCompleted(this);
            return;
        }
        GboxSoulPiece? box = piece.GetComponent<GboxSoulPiece>();
        Sequence hits = context.Timeline();
        for (int left = data.FromDurability - 1; left >= data.ToDurability; left--)
        {
            int shown = left;
            hits.Delay(MergesBeside.SecondsOfOne + SecondsBeforeNumber).Then(() =>
            {
                if (box.Exists())
                {
                    if (!context.IsHurried)
                    {
                        box.PlayHitAnimation();
                    }
                    box.UpdateDurability(shown);
                }
            });
        }
        context.Finish(this, (float)(data.FromDurability - data.ToDurability) * (MergesBeside.SecondsOfOne + SecondsBeforeNumber));
    }
}

/// <summary>A gift box opens. A piece inside flies to the next-piece slot; boxes that open together follow each other.</summary>
public class GameBoardGboxOpenAnimation : GameBoardAnimation, IGameBoardAnimation, ILandingRecord
{
    private const float SecondsOfOpening = 1;
    private const float SecondsBetween = 0.2f;

    private bool m_isReleased;

    public PieceType FlyingPiece => m_isReleased ? Gift : PieceType.None;

    /// <summary>The last box that opens is the first to land.</summary>
    public float SecondsUntilLanding => SecondsOfRelease;

    private float SecondsOfRelease => SecondsOfFlight + ReleasedPiece.SecondsBeforeFlight;

    private GameBoardGboxOpenAnimationData Data => (GameBoardGboxOpenAnimationData)AnimationData!;

    private float SecondsOfFlight => ((Data.AnimationsCount - Data.AnimationIndex) * SecondsBetween) + 1;

    private CurrencyType Currency => Data.Soul?.GetSoulForType<GboxSoul>()?.Reward.Currency ?? CurrencyType.Unknown;

    private PieceType Gift => CurrencyHelper.CurrencyToPiece(Currency);

    private bool HoldsPiece => BoostersUtils.IsBooster(Currency) || PieceTypeUtils.PieceIsSimple(Gift);

    /// <summary>Coins and moves lie on the cell; a piece comes next.</summary>
    public void Apply(GameBoard board)
    {
        if (HoldsPiece)
        {
            board.OfferNext(Gift, preserveQueue: true);
        }
    }

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardGboxOpenAnimationData data = Data;
        if (context.GetPieceAt(data.Point) is not { } piece)
        {
            context.AnimationCompleted(this);
            return;
        }
        GameSoundManager.PlayOpenGboxEffect();
        GboxSoulPiece? box = piece.GetComponent<GboxSoulPiece>();
        if (HoldsPiece)
        {
            box?.PlayOpenAnimation();
            Release(context, data, Gift);
        }
        else if (Currency is CurrencyType.Coin or CurrencyType.Moves)
        {
            context.RemoveFilledCell(data.Point, animated: true);
            box?.PlayOpenAnimation();
            context.Finish(this, SecondsOfOpening, () => context.RemovePieceFromBoard(data.Point, destroy: true));
        }
        else
        {
            context.RemovePieceFromBoard(data.Point, destroy: true);
            context.Finish(this, MergesBeside.SecondsOfOne, () => context.RemoveFilledCell(data.Point, animated: true));
        }
    }

    private void Release(GameBoardRenderer context, GameBoardGboxOpenAnimationData data, PieceType type)
    {
        Log.Warning($"GboxOpenAnimation: index:{data.AnimationIndex}");
        m_isReleased = true;
        Respawn slot = context.CurrentGameBoard.Respawn!;
        float scale = slot.PieceScale;
        Piece gift = ReleasedPiece.Take(context, data.Point, type, 1, 0);
        SceneObject thing = gift.Host;
        Vector3 target = slot.PlaceFor(gift) with { Z = ReleasedPiece.Depth };
        float flight = SecondsOfFlight;
        const float Start = ReleasedPiece.SecondsBeforeFlight;
        context.Timeline()
            .At(Start, () => MakeRoom(context, slot))
            .At(0.5f, () => context.RemoveFilledCell(data.Point, animated: true))
            .At(0.5f, thing.MoveTo(thing.Position + new Vector3(0, 70, 0), 0.5f).Ease(Ease.OutQuint))
            .At(0.5f, thing.ScaleTo(1.3f * scale, 0.5f))
            .At(Start, thing.MoveTo(target, flight).Ease(Ease.InOutQuint))
            .At((flight * 0.5f) + Start, () => ReleasedPiece.StepBehind(gift, slot))
            .At((flight * 0.5f) + Start, () => GameSoundManager.PlayRewardEffect(CurrencyHelper.PieceToCurrency(type) ?? CurrencyType.Unknown))
            .At(flight + Start - 1, thing.ScaleTo(scale, 1));
        context.Finish(this, SecondsOfRelease, () =>
        {
            BoardTimeline.GiveBack(gift);
            EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = false, source = PieceDragSource.Storage });
            context.RemovePieceFromBoard(data.Point, destroy: true);
        });
    }

    /// <summary>
    /// The slot is free when the gift flies there. Until then the player sees his next piece, and may tap a cell for that. One that he holds, or has
    /// sent to its cell, goes there first, and what John has lifted stays.
    /// </summary>
    private static void MakeRoom(GameBoardRenderer context, Respawn slot)
    {
        if (slot.GetContainedPieceType() != PieceType.None && !context.CurrentGameBoard.IsNextPieceAwaited() && !slot.IsPieceLifted)
        {
            slot.LeaveRoom();
        }
    }
}
