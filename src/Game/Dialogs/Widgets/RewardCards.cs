namespace TavinWendle;

/// <summary>What there is to win, one card for each kind.</summary>
internal static class RewardCards
{
    /// <param name="first">A card with a picture and an amount; the others are copies beside it.</param>
    public static void Show(SceneObject first, List<Price> rewards)
    {
        for (int i = 0; i < rewards.Count; i++)
        {
            SceneObject card = i == 0 ? first : first.Copy(first.Parent);
            card.Active = true;
            card.Find<ImageLoader>(inactive: true)!.TexturePath =
                CurrencyHelper.GetCurrencyTextureByType(rewards[i].Currency, WantFromResourceTexture.Bonus);
            card.Find<Text>(inactive: true)!.Value = $"{rewards[i].Amount}";
        }
    }
}
