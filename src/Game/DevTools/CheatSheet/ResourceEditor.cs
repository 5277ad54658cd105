/*
 * Ties a text field to one resource in both directions. Typing stores the amount through
 * OnValueChanged, and an UpdateResourceValueEvent for the same resource writes its new total into
 * the field.
 */
using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>A resource and how much of it the player has. Writing another number changes it.</summary>
public sealed class ResourceEditor : Component
{
    private CurrencyType m_currency;

    [Required, Doc("The amount.")] public TextField Input { get; set; } = null!;
    [Required, Doc("The resource.")] public ImageLoader Ico { get; set; } = null!;

    /// <summary>
    /// Has to be called before OnStarted, which reads the currency for the picture and the first
    /// amount.
    /// </summary>
    public void SetData(CurrencyType currency) => m_currency = currency;

    /// <summary>What is no amount counts as nothing, and is written in red.</summary>
    public void OnValueChanged(string text)
    {
        // When parsing fails amount is 0, so an emptied field, "abc" or "3000000000" stores 0. A
        // minus sign is accepted, so "-5" is passed on as -5.
        bool isNumber = int.TryParse(text.Trim(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int amount);
        Input.TextColor = isNumber ? Color.Black : CheatSheetLevelsController.Wrong;
        // Lives are set through CheatSheetController and not as a balance like the other
        // resources.
        if (m_currency == CurrencyType.Life)
        {
            CheatSheetController.SetLives(amount);
        }
        else
        {
            UserManager.Instance.SetValue(UMFields.Balance(m_currency), amount);
        }
    }

    protected override void OnStarted()
    {
        Ico.TexturePath = CurrencyHelper.GetCurrencyTextureByType(m_currency, WantFromResourceTexture.Bonus);
        Show(CurrencyHelper.GetResourceAmount(m_currency));
        // Added after the first Show, so that showing the amount does not store it again.
        Input.Changed.Add(OnValueChanged);
        this.Hear<UpdateResourceValueEvent>(e =>
        {
            if (e.Currency == m_currency)
            {
                Show(e.Total);
            }
        });
    }

    private void Show(int amount) => Input.Value = amount.ToString(CultureInfo.InvariantCulture);
}
