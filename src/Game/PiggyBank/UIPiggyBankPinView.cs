/*
 * Shows a level's number and swaps two scene objects, so that just one of the gold and the default
 * pin is active after UpdateView.
 */
namespace TavinWendle;

/// <summary>One level of the run. It turns gold when it is won.</summary>
public sealed class UIPiggyBankPinView : Component
{
    [Required, Doc("Still to win.")] public SceneObject DefaultPin { get; set; } = null!;
    [Required, Doc("Won.")] public SceneObject GoldPin { get; set; } = null!;
    [Required, Doc("Its number.")] public Text LevelLabel { get; set; } = null!;

    public int LevelNumber { get; private set; }

    public void UpdateView(int levelNumber, int currentLevel)
    {
        LevelNumber = levelNumber;
        LevelLabel.Value = $"{levelNumber}";
        // With currentLevel 5, pins 4 and 5 are gold and pin 6 is not.
        GoldPin.Active = currentLevel >= levelNumber;
        DefaultPin.Active = !GoldPin.Active;
    }
}
