using System.Globalization;
using QVNSDK;

namespace TavinWendle;

/// <summary>Asks a new player's age before the Play button appears.</summary>
public sealed class QvnAgeGate : Component
{
    private const int YoungestAge = 16;
    private const int OldestAge = 99;
    private const float SecondsDown = 0.3f;
    private const float SecondsUp = 0.42f;

    private bool m_isAnswered;

    [Required, Doc("Asks for the age.")] public SceneObject AgeGatePanel { get; set; } = null!;
    [Required, Doc("Holds the connect and Play buttons.")] public SceneObject ConnectAndPlayPanel { get; set; } = null!;
    [Required, Doc("Where the age is typed.")] public TextField AgeGateInput { get; set; } = null!;
    [Doc("Confirms the age.")] public SceneObject? AgeGateBtn { get; set; }
    [Doc("The words on the button.")] public SceneObject? AgeGateLabel { get; set; }
    [Required, Doc("Shakes when nothing is written.")] public SceneObject AgeBoard { get; set; } = null!;

    public static bool IsFirstLevelCompleted() => MainScreenController.IsFirstLevelCompleted();

    public void onAgeGateBtnClicked() => ValidateAge();

    protected override void OnStarted()
    {
        bool isAsking = !IsFirstLevelCompleted();
        AgeGatePanel.Active = isAsking;
        ConnectAndPlayPanel.Active = !isAsking;
        AgeGateInput.HasFocus = isAsking;
        AgeGateInput.SelectAll();
    }

    protected override void OnFrame()
    {
        if (AgeGatePanel.Active && Input.Wheel != 0)
        {
            StepButton.Add(AgeGateInput, Math.Sign(Input.Wheel), least: 1, OldestAge);
        }
    }

    private void ValidateAge()
    {
        if (m_isAnswered)
        {
            return;
        }
        if (int.TryParse(AgeGateInput.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int age))
        {
            qvnAgeGate.ageRequirementHasBeenMet(age is >= YoungestAge and <= OldestAge);
            m_isAnswered = true;
            GameSoundManager.PlayButtonClickEffect();
            LetPlay();
            return;
        }
        ShakeBoard();
        AgeGateInput.HasFocus = true;
    }

    private void ShakeBoard()
    {
        const float Swing = 14;
        const float SwingSeconds = 0.06f;
        Tweens.Complete(AgeBoard);
        float home = AgeBoard.LocalPosition.X;
        Tweens.Value(home - Swing, home + Swing, SwingSeconds, x => AgeBoard.LocalPosition = AgeBoard.LocalPosition with { X = x })
            .Id(AgeBoard).Loops(6, backAndForth: true).OnEnd(() => AgeBoard.LocalPosition = AgeBoard.LocalPosition with { X = home });
    }

    /// <summary>Tavin ducks away with the question and comes up again behind the Play button.</summary>
    private void LetPlay()
    {
        UiRect question = AgeGatePanel.Rect!;
        UiRect play = ConnectAndPlayPanel.Rect!;
        Vector2 home = play.AnchoredPosition;
        Vector2 below = new(0, -Camera.Main.ViewSize.Y / 2 - home.Y);
        question.MoveTo(question.AnchoredPosition + below, SecondsDown).Ease(Ease.InBack).OnEnd(() =>
        {
            AgeGatePanel.Active = false;
            play.AnchoredPosition = home + below;
            ConnectAndPlayPanel.Active = true;
            play.MoveTo(home, SecondsUp).Ease(Ease.OutBack);
        });
    }
}
