namespace TavinWendle;

/// <summary>What a reward looks like while it is unwrapped and flies: a piece of the board, or else the icon of its currency.</summary>
public static class RewardItem
{
    public static SceneObject Create(CurrencyType currency, Vector3 at = default, SceneObject? parent = null)
    {
        if (CurrencyHelper.CurrencyToPieceType.TryGetValue(currency, out PieceType piece))
        {
            return PieceFactory.Instance.FastInstantiate(piece, at, parent)!;
        }
        SceneObject item = new(currency.ToString(), parent) { LocalPosition = at };
        item.Add<SpriteRenderer>().Sprite = IconManager.Instance.GetSpriteById(CurrencyHelper.GetCurrencyTextureByType(currency, WantFromResourceTexture.Bonus));
        return item;
    }

    public static void Remove(SceneObject item)
    {
        if (item.OrNone()?.GetComponent<Piece>() is { } piece)
        {
            PieceFactory.Instance.FastDestroy(piece);
        }
        else
        {
            item.OrNone()?.Destroy();
        }
    }
}
