namespace TavinWendle;

/// <summary>A piece carries something that the player gets by merging it.</summary>
public class PieceWithCargoSoul : PieceSoul
{
    private bool m_isNeedToFly;

    public override SoulDependency Dependency => SoulDependency.Piece;

    public Price Price { get; private set; }

    /// <summary>The carrier can no longer merge; the cargo moves on when the board rests.</summary>
    public bool IsNeedToFly
    {
        get => m_isNeedToFly;
        set
        {
            m_isNeedToFly = value;
            Def?.SetValue("isNeedToFly", value);
        }
    }

    /// <summary>What carried it when it last looked. The carrier may be ash by the time the cargo flies.</summary>
    public PieceType LastPieceType { get; set; }

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        Price = def!.GetValue<Price>("cargo");
        m_isNeedToFly = def.GetValue("isNeedToFly", false);
    }

    public override void CreateGraphicsForPiece(Piece? piece)
    {
        if (SoulBadge.Hang<PieceCargo>(piece, "GameBoard/Cargo") is { } view)
        {
            view.OverrideIconResource = Price.Currency == CurrencyType.SpecialBlackKnightArrow ? "Bonuses/blackKnightArrowCargo" : "";
            view.CurrencyType = Price.Currency;
        }
    }

    public override PieceSoul Clone() => CloneAs(new PieceWithCargoSoul { LastPieceType = LastPieceType });
}
