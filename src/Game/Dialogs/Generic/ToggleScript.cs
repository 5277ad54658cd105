namespace TavinWendle;

/// <summary>A toggle that dialogs fill with words.</summary>
public sealed class ToggleScript : Component
{
    [Required, Doc("The words.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("What is switched.")]
    public Toggle Toggle { get; set; } = null!;

    public void Initialize(string text, Action<bool>? callback)
    {
        Text.Value = text;
        if (callback is not null)
        {
            Toggle.Changed.Add(callback);
        }
    }
}
