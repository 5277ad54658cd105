using Config;

namespace TavinWendle;

/// <summary>What the strip says of a thing: the name of its panel, the words, the picture.</summary>
internal sealed record HintOfThing(string Panel, Func<string> Words, Func<string> Picture);

/// <summary>
/// What a player meets for the first time hops and is explained by itself: a medal, a present, a free booster, a cover that keeps
/// pieces from merging, the slots of the boosters, and the basket, which is named once more when it would help.
/// </summary>
internal sealed class FirstSights
{
    private const float SecondsOfHop = 0.9f;
    private const int FewCells = 6;
    private const string Basket = "Basket";
    private const string Gift = "Gift";
    private const string Medal = "Medal_";
    private const string NewBasket = "NewBasket";
    private const string Slots = "Slots";

    private const string NameOfUse = "BasketHelps";

    private int m_step;
    private double m_since;
    private HintOfThing? m_seen;
    private Action? m_forget;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static HintOfThing UseOfBasket => new(NameOfUse, static () => Translate("tutorial.storage.bober.1-1"), static () => "Board/basket");

    private static bool IsBasketUnknown => UserManager.Instance.GetValue(UMFields.TUTORIAL_STORAGE_STATE) == 0;

    private static bool IsBasketThere => Board.Storage is { Host.IsActive: true, IsTouchEnabled: true };

    private static bool IsBoosterNext => Board.Respawn is { } next && BoostersUtils.IsBooster(next.GetContainedPieceType());

    private static bool IsLessonOver => GameManager.Instance.TutorialController?.GetCurrentTutorial() is not { IsWorks: true };

    private bool IsUnread => m_seen is { } seen && Clock.Time - m_since < ReadingTime.Of(seen.Words());

    public HintOfThing? Find()
    {
        if (GameManager.Instance.TutorialController?.IsCheckSpecialSituation(out bool isCrystalOffered) == true && isCrystalOffered)
        {
            // The field rests, and there is only one thing to do.
            return null;
        }
        if (m_seen is { Panel: NameOfUse } && (IsBoosterNext || !IsBasketThere))
        {
            // A booster has come since, which can't be kept, or a piece floats.
            TellAgain();
        }
        if (m_seen is null || m_step != Board.CurrentStep)
        {
            TellAgain();
            m_since = Clock.Time;
            m_seen = FindMedal() ?? FindPresent() ?? FindGift() ?? FindCover() ?? FindSlots() ?? (IsBoosterNext ? null : FindBasket() ?? FindUseOfBasket());
            m_step = Board.CurrentStep;
        }
        return m_seen;
    }

    /// <summary>Sparks fly when another kind than before lies on the stump for the first time.</summary>
    public static void GreetNextPiece()
    {
        if (Board.Respawn?.GetContainedPiece() is { } piece && $"Next_{piece.CurrentType}" is var kind && !HintHabits.IsKnown(kind))
        {
            HintHabits.Learn(kind);
            ParticleFactory.Instance.Play(ParticleNames.FlareBallExplosion, piece.Host.Position, true, false);
        }
    }

    /// <summary>The player went on, or somebody spoke, before it could be read.</summary>
    public void TellAgain()
    {
        if (IsUnread)
        {
            m_forget?.Invoke();
        }
        m_seen = null;
        m_forget = null;
    }

    public static HintOfThing OfMedal(Piece decorated) => new(
        $"{Medal}{decorated.CurrentType}", static () => HintTexts.GetDescription("Medal"), () => decorated.Skins[decorated.CurrentSkinIndex]);

    /// <summary>The topmost thing of the cell that explains itself.</summary>
    public static HintOfThing? OfSoul(CellPoint cell)
    {
        PieceSoul? soul = Board.LogicProcessor.GetSoulAt(cell);
        string? hint = (soul is MultiSoul several ? several.SoulsContainer : soul is null ? [] : [soul])
            .Where(static one => one.GetLogicProcessesByType<IHintable>().Count > 0)
            .MaxBy(static one => one.GetLayerIndex())
            ?.GetLogicProcessesByType<IHintable>()[0].GetHintId();
        return hint is null ? null : new(hint, () => HintTexts.GetDescription(hint), () => $"Pieces/{hint}");
    }

    private void Learn(string hint)
    {
        HintHabits.Learn(hint);
        m_forget = () => HintHabits.Forget(hint);
    }

    private static void Hop(SceneObject? thing) => thing?.Punch(new Vector3(0.2f), SecondsOfHop, 3);

    private HintOfThing? FindMedal()
    {
        if (UserManager.Instance.GetValue(UMFields.MEDAL_EXPLAINED)
            || Board.GameBoardRenderer?.Pieces.Values.FirstOrDefault(static piece => piece.Exists() && piece.CurrentSkinIndex > 0) is not { } decorated)
        {
            return null;
        }
        UserManager.Instance.SetValue(UMFields.MEDAL_EXPLAINED, true);
        m_forget = static () => UserManager.Instance.SetValue(UMFields.MEDAL_EXPLAINED, false);
        Hop(decorated.Host);
        return OfMedal(decorated);
    }

    /// <summary>One that counts, and one that opens by itself.</summary>
    private HintOfThing? FindPresent()
    {
        foreach (CellPoint cell in Board.Souls.Where(static pair => pair.Value.IsHasType<GboxSoul>()).Select(static pair => pair.Key).OfType<CellPoint>())
        {
            if (!Board.GetCellModifiers(cell).Has(CellModifierType.FogOfWar) && OfSoul(cell) is { } hint && !HintHabits.IsKnown(hint.Panel))
            {
                Learn(hint.Panel);
                Hop(Board.GameBoardRenderer?.GetPieceAt(cell).OrNone()?.Host);
                return hint;
            }
        }
        return null;
    }

    /// <summary>The level has put a booster into its slot, which says only that it is free.</summary>
    private HintOfThing? FindGift()
    {
        if (HintHabits.IsKnown(Gift) || Board.GetInventoryItems().FirstOrDefault(static slot => slot is { IsFree: true, Host.IsActive: true }) is not { } slot)
        {
            return null;
        }
        Learn(Gift);
        Hop(slot.Host);
        return new(Gift, static () => HintTexts.GetDescription(Gift), () => HintTexts.GetTexture(slot.CurrentType));
    }

    /// <summary>Three equal pieces touch, and nothing happens, because something lies over one of them.</summary>
    private HintOfThing? FindCover()
    {
        if (Board.CurrentStep == 0)
        {
            return null;
        }
        foreach (CellPoint cell in Board.Souls.Where(static pair => !CanMatch(pair.Value)).Select(static pair => pair.Key).OfType<CellPoint>())
        {
            if (OfSoul(cell) is { } thing && $"Covered_{thing.Panel}" is var name && !HintHabits.IsKnown(name) && IsMissedByFriends(cell))
            {
                Learn(name);
                Hop(Board.GameBoardRenderer?.GetPieceAt(cell).OrNone()?.Host);
                return new(name, static () => HintTexts.GetDescription("Covered"), thing.Picture);
            }
        }
        return null;
    }

    private static bool CanMatch(PieceSoul soul) =>
        soul.GetLogicProcessesByType<ICellMatchProcess>().TrueForAll(static process => process.IsCellCanBeInMatch(PieceType.A1));

    /// <summary>Without the cover its piece would have merged with others that lie open.</summary>
    private static bool IsMissedByFriends(CellPoint cell)
    {
        PieceType piece = Board.GetPieceAtCell(cell);
        if (PieceKinds.NextOf(piece) == PieceType.None)
        {
            return false;
        }
        List<CellPoint> friends = Board.LogicProcessor.FindRegionFilled(cell, piece, Board.LogicMatrix, null, false, false);
        return friends.Count >= LogicProcessor.PIECE_COUNT_FOR_MATCH - 1
            && friends.Exists(static friend => Board.LogicProcessor.GetSoulAt(friend) is not { } soul || CanMatch(soul));
    }

    /// <summary>The slots come with the first booster that the player may buy, and are explained while others are locked. Before the first move the goal has the word.</summary>
    private HintOfThing? FindSlots()
    {
        if (Board.CurrentStep == 0)
        {
            return null;
        }
        InventoryItem[] slots = [.. Board.GetInventoryItems().Where(static slot => slot.Host.IsActive)];
        if (HintHabits.IsKnown(Slots) || !Array.Exists(slots, static slot => !slot.IsLocked) || !Array.Exists(slots, static slot => slot.IsLocked))
        {
            return null;
        }
        Learn(Slots);
        Array.ForEach(slots, static slot => Hop(slot.Host));
        return new(Slots, static () => HintTexts.GetDescription(Slots), static () => "Gameboard/Inventory/slot_lock");
    }

    /// <summary>The basket has come with the second level.</summary>
    private HintOfThing? FindBasket()
    {
        if (HintHabits.IsKnown(NewBasket) || !IsBasketUnknown || Board.Storage is not { Host.IsActive: true, IsTouchEnabled: true } basket
            || basket.GetContainedPieceType() != PieceType.None)
        {
            return null;
        }
        Learn(NewBasket);
        Hop(basket.Host);
        return UseOfBasket;
    }

    /// <summary>Little room is left, and the next piece merges nowhere.</summary>
    private HintOfThing? FindUseOfBasket()
    {
        if (HintHabits.IsKnown(Basket) || !IsBasketUnknown || !IsLessonOver
            || Board is not { Respawn: { } next, Storage: { Host.IsActive: true, IsTouchEnabled: true } basket }
            || basket.GetContainedPieceType() != PieceType.None)
        {
            return null;
        }
        PieceType piece = next.GetContainedPieceType();
        List<CellPoint> free = Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
        if (piece == PieceType.None || HintTexts.IsSpecialPiece(piece) || free.Count > FewCells
            || free.Exists(cell => Board.LogicProcessor.GetMatchCountIfPlacePiece(piece, next.DragSource, cell) > 0))
        {
            return null;
        }
        Learn(Basket);
        Hop(basket.Host);
        return UseOfBasket;
    }
}
