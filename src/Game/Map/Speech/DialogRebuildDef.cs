namespace TavinWendle;

/// <summary>What a bubble on the map is for.</summary>
public enum DialogRebuildMode
{
    Unknown = 0,
    Rebuild = 1,

    /// <summary>What is missing for the above costs coins.</summary>
    Shop = 2,
    Create = 3,
    Hello = 4,

    /// <summary>What a level has paid is taken.</summary>
    Claim = 5,
}

public enum DialogResult
{
    None = 0,
    Ok = 1,
    Cancel = 2,
}

/// <summary>What a bubble on the map shows, and what follows.</summary>
public sealed class DialogRebuildDef
{
    public List<Price> Prieces { get; set; } = [];
    public DialogRebuildMode Mode { get; set; } = DialogRebuildMode.Rebuild;
    public string Text { get; set; } = "";

    /// <summary>The same words, in the language of the moment.</summary>
    public Func<string>? Words { get; set; }

    public string? BtnText { get; set; }
    public bool AllowShop { get; set; }

    /// <summary>The object that speaks.</summary>
    public SceneObject? Owner { get; set; }

    public Price ProducedResource { get; set; }

    /// <summary>Only the button closes it.</summary>
    public bool DisableOnCancel { get; set; }

    public FsmState ForceTransitionsToStateOnClose { get; set; } = FsmState.None;
    public string? PriceContainerTag { get; set; }
    public FsmState TransitionToStateOnOk { get; set; } = FsmState.None;
    public FsmState TransitionToStateOnCancel { get; set; } = FsmState.None;
    public bool HighlightResourcesOnCancel { get; set; }
    public bool MoveBackToTavinOnCancel { get; set; }

    /// <summary>The player has what it takes.</summary>
    public bool CanSayYes => Prieces.Count > 0 && !IsDear;

    /// <summary>It asks for something that the player hasn't got.</summary>
    public bool IsDear => Mode is DialogRebuildMode.Rebuild or DialogRebuildMode.Create or DialogRebuildMode.Shop
        && !CurrencyHelper.TryPay(Prieces, allowAutoConversion: Mode == DialogRebuildMode.Shop, doNotCharge: true, null).Has(PaymentResult.Success);
}
