using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// Some animations end with something that the game needs: a merged piece floats, a chest gives its piece away. Without a
/// view this happens at once, as soon as the whole move is over.
/// </summary>
internal sealed class UnseenAnimations
{
    private readonly List<GameBoardAnimation> m_waiting = [];

    public void Add(GameBoardAnimation animation)
    {
        if (animation is GameBoardAnimationMatch or GameBoardChestAnimation or GameBoardIceBlockerBonusedAnimation
            or GameBoardComplexBoosterBoxOpenAnimation or GameBoardGboxOpenAnimation or GameBoardFieldRewardClaimAnimation)
        {
            m_waiting.Add(animation);
        }
    }

    public void Finish()
    {
        GameBoardAnimation[] finished = [.. m_waiting];
        m_waiting.Clear();
        foreach (GameBoardAnimation animation in finished)
        {
            Finish(animation);
        }
    }

    private static void Finish(GameBoardAnimation animation)
    {
        switch (animation.AnimationData)
        {
            case null when animation is GameBoardAnimationMatch { AllowLevitation: true } match:
                MatchStepDef last = match.ListOfMatchSteps[^1];
                EventDispatcher.Instance.Raise(new LevitatePieceEvent { PieceType = last.newPiece, Point = last.matchPoint });
                break;
            case GameBoardBlockerAnimationData { Open: true } chest when animation is GameBoardChestAnimation:
                Offer(chest.RewardItem, preserveQueue: false);
                EventDispatcher.Instance.Raise(new OpenChestEndEvent());
                break;
            case GameBoardBlockerAnimationData ice when animation is GameBoardIceBlockerBonusedAnimation:
                EventDispatcher.Instance.Raise(new OpenChestEndEvent());
                if (BoostersUtils.IsBooster(ice.RewardItem))
                {
                    Offer(ice.RewardItem, preserveQueue: true);
                }
                break;
            case GameBoardBoosterSpawnAnimationData box:
                GiveToSlot(box.PieceType);
                EventDispatcher.Instance.Raise(new OpenChestEndEvent());
                Offer(PieceType.None, preserveQueue: false);
                break;
            case GameBoardGboxOpenAnimationData { Soul: GboxSoul box }
                when CurrencyHelper.CurrencyToPiece(box.Reward.Currency) is var piece && (Piece.IsPieceIsBooster(piece) || PieceTypeUtils.PieceIsSimple(piece)):
                Offer(piece, preserveQueue: true);
                break;
            case GameBoardFieldRewardClaimAnimationData { Soul: FieldRewardSoul { Reward: { Currency: CurrencyType.Coin } coins } }:
                CurrencyHelper.AddResource(coins.Currency, coins.Amount, "match_bonus", true);
                break;
        }
    }

    private static void GiveToSlot(PieceType booster)
    {
        if (GameManager.Instance.GameBoard.GetInventoryItem(booster) is { IsFree: false, IsBlocked: false } slot)
        {
            slot.CreateNewPiece();
            slot.IsFree = true;
        }
    }

    private static void Offer(PieceType piece, bool preserveQueue) =>
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent { PieceType = piece, PreserveQueue = preserveQueue });
}
