namespace TavinWendle;

/// <summary>How a payment ended.</summary>
[Flags]
public enum PaymentResult
{
    Default = 0,
    Success = 1,
    NotEnoughtCoins = 2,
    NotEnoughtResources = 4,

    /// <summary>Something is missing that coins can't buy.</summary>
    NotEnoughtSpecial = 8,
}
