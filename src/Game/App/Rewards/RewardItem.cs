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
        item.Add<SpriteRenderer>().Sprite = IconOf(currency);
        return item;
    }

    /// <summary>A reward of this currency will be seen in a moment, and its picture should be there.</summary>
    public static void Expect(CurrencyType currency)
    {
        if (!CurrencyHelper.CurrencyToPieceType.TryGetValue(currency, out PieceType piece))
        {
            Screen.Expect(IconOf(currency));
        }
        else if (PieceFactory.Instance.GetPiece(piece) is { } template)
        {
            Screen.Expect(template);
        }
    }

    /// <summary>The light in which it bursts.</summary>
    public static void Flash(Vector3 place, string layer, int order)
    {
        if (ParticleFactory.Instance.Play(ParticleNames.BigFlash, place, autoDestroy: true, autoload: true) is { } flash)
        {
            SyncOrderLayer sorting = flash.GetComponent<SyncOrderLayer>() ?? flash.Add<SyncOrderLayer>();
            (sorting.Layer, sorting.Order) = (layer, order);
        }
    }

    private static Sprite? IconOf(CurrencyType currency) =>
        IconManager.Instance.GetSpriteById(CurrencyHelper.GetCurrencyTextureByType(currency, WantFromResourceTexture.Bonus));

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
