using System.Globalization;
using QVNSDK;

namespace TavinWendle;

/// <summary>Asks a new player's age before the Play button appears.</summary>
public sealed class QvnAgeGate : Component
{
    private const int YoungestAge = 16;
    private const int OldestAge = 99;

    [Required, Doc("Asks for the age.")] public SceneObject AgeGatePanel { get; set; } = null!;
    [Required, Doc("Holds the connect and Play buttons.")] public SceneObject ConnectAndPlayPanel { get; set; } = null!;
    [Required, Doc("Where the age is typed.")] public TextField AgeGateInput { get; set; } = null!;
    [Doc("Confirms the age.")] public SceneObject? AgeGateBtn { get; set; }
    [Doc("The words on the button.")] public SceneObject? AgeGateLabel { get; set; }

    public static bool IsFirstLevelCompleted() => MainScreenController.IsFirstLevelCompleted();

    public void onAgeGateBtnClicked() => ValidateAge();

    protected override void OnStarted() => Show(!IsFirstLevelCompleted());

    private void ValidateAge()
    {
        if (int.TryParse(AgeGateInput.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int age))
        {
            qvnAgeGate.ageRequirementHasBeenMet(age is >= YoungestAge and <= OldestAge);
            Show(false);
        }
    }

    private void Show(bool isAsking)
    {
        AgeGatePanel.Active = isAsking;
        ConnectAndPlayPanel.Active = !isAsking;
    }
}
