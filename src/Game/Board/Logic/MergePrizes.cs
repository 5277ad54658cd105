namespace TavinWendle;

/// <summary>What merges drop.</summary>
internal sealed class MergePrizes(LogicProcessor rules)
{
    public List<BonusDef> GetBonusesForMatch(MatchStepDef match)
    {
        List<BonusDef> bonuses = [];
        foreach (PieceSoul? soul in match.matchedPieces.Values)
        {
            bonuses.AddRange(GetBonusForSoul(soul) ?? []);
        }
        bonuses.AddRange(GetBonusForSoul(match.droppedPieceSoul) ?? []);
        if (bonuses.Count > 0)
        {
            return bonuses;
        }

        bonuses.AddRange(PieceFactory.Instance.GetPieceAsPiece(match.newPiece)?.GetBonusesForMatch() ?? []);
        int coins = (int)MathF.Round(GameData.Instanse.ComboMatchBonus * (match.matchedPieces.Count - 2));
        if (coins > 0)
        {
            bonuses.Add(new BonusDef { CurrencyType = CurrencyType.Coin, Amount = coins });
        }
        return bonuses;
    }

    public List<BonusDef> GetBonusesForSuperMatch(int count)
    {
        MatchBonusData? best = GameData.Instanse.SuperMatchBonuses.FindLast(bonus => bonus.MatchCount <= count);
        return best?.Rewards.ConvertAll(static price => new BonusDef { CurrencyType = price.Currency, Amount = price.Amount }) ?? [];
    }

    public List<BonusDef>? GetBonusForSoul(PieceSoul? soul) =>
        soul?.GetSoulForType<PieceWithCargoSoul>() is { } cargo
            ? [new BonusDef { CurrencyType = cargo.Price.Currency, Amount = cargo.Price.Amount, Virtual = true, Cargo = true }]
            : null;

    public List<BonusDef>? GetBonusForSoul(CellPoint point) => GetBonusForSoul(rules.GetSoulAt(point));
}
