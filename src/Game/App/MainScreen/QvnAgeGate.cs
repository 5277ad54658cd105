/*
 * Asks for an age on the main screen until the first level is completed, and shows the connect and
 * Play buttons otherwise. OnStarted chooses between the two panels, and OnFrame keeps the field
 * ready for typing and for the mouse wheel. A click on the button runs ValidateAge, which either
 * reports the answer to the SDK and swaps the panels through MakeRoom, or shakes the board and
 * asks again.
 */
using System.Globalization;
using QVNSDK;

namespace TavinWendle;

/// <summary>Asks a new player's age before he can log in or play.</summary>
public sealed class QvnAgeGate : Component
{
    private const int YoungestAge = 16;
    private const int OldestAge = 99;

    /// <summary>
    /// Set with the first accepted answer. The panel stays active while it sinks, and a second
    /// click in that time must not report again.
    /// </summary>
    private bool m_isAnswered;

    [Required, Doc("Asks for the age.")] public SceneObject AgeGatePanel { get; set; } = null!;
    [Required, Doc("Holds the connect and Play buttons.")] public SceneObject ConnectAndPlayPanel { get; set; } = null!;
    [Required, Doc("Where the age is typed.")] public TextField AgeGateInput { get; set; } = null!;
    [Doc("Confirms the age.")] public SceneObject? AgeGateBtn { get; set; }
    [Doc("The words on the button.")] public SceneObject? AgeGateLabel { get; set; }
    [Required, Doc("Shakes when nothing is written.")] public SceneObject AgeBoard { get; set; } = null!;
    [Required, Doc("Lights up in the empty field then, until something is written.")] public SceneObject Missing { get; set; } = null!;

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
        // The focus is left alone while a dialog is open, so that this field doesn't take the
        // typing from it.
        if (!AgeGatePanel.Active || DialogsController.Instance.GetCountDialogs() > 0)
        {
            return;
        }
        // Whatever lay above, digits go here again.
        AgeGateInput.HasFocus = true;
        if (Input.WheelNotches != 0)
        {
            // The wheel runs from 1 to 99, so ages below YoungestAge can be chosen too.
            StepButton.Add(AgeGateInput, Input.WheelNotches, least: 1, OldestAge);
        }
    }

    private void ValidateAge()
    {
        if (m_isAnswered)
        {
            return;
        }
        // Empty text, letters or a number too large for an int fail here and lead to the shaking
        // board.
        if (int.TryParse(AgeGateInput.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int age))
        {
            // Each whole number counts as an answer and opens the next panel; only the flag
            // differs. 16 and 99 report true, 15 and 100 report false.
            qvnAgeGate.ageRequirementHasBeenMet(age is >= YoungestAge and <= OldestAge);
            m_isAnswered = true;
            GameSoundManager.PlayButtonClickEffect();
            MakeRoom();
            return;
        }
        Missing.Active = true;
        ShakeBoard();
    }

    private void ShakeBoard()
    {
        const float Swing = 14;
        const float SwingSeconds = 0.06f;
        // A shake still running is finished first, since a home read in mid-swing could be up to
        // 14 off and the board would wander.
        Tweens.Complete(AgeBoard);
        float home = AgeBoard.LocalPosition.X;
        // The swing runs between home - 14 and home + 14, and neither end is home, so OnEnd has to
        // put the board back.
        Tweens.Value(home - Swing, home + Swing, SwingSeconds, x => AgeBoard.LocalPosition = AgeBoard.LocalPosition with { X = x })
            .Id(AgeBoard).Loops(6, backAndForth: true).OnEnd(() => AgeBoard.LocalPosition = AgeBoard.LocalPosition with { X = home });
    }

    /// <summary>The question sinks out of the picture, and the buttons come up in its place.</summary>
    private void MakeRoom()
    {
        ClipPlayer question = AgeGatePanel.GetComponent<ClipPlayer>()!;
        question.Play("sink");
        // The panels are swapped only after the clip's full length; switching the panel off
        // earlier would cut the sinking short.
        Later(question.LengthOf("sink"), () =>
        {
            AgeGatePanel.Active = false;
            ConnectAndPlayPanel.Active = true;
        });
    }
}
