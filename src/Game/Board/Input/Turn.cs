namespace TavinWendle;

/// <summary>
/// Whose turn it is in a level, and so what becomes of a tap on the field, the basket or a booster. Which taps are only one too many says
/// <see cref="TapThroughWindow"/>, and what those mean that come while a window leaves, <see cref="TapWhileWindowsMove"/>.
/// </summary>
internal enum Turn
{
    /// <summary>A window or the open bag wants an answer. Any other tap is lost: afterwards the player knows more, and taps anew.</summary>
    Window,

    /// <summary>Somebody speaks. Each tap is for him, but a move that he has just overtaken is made afterwards.</summary>
    Speech,

    /// <summary>The field has yet to open, or the level is over. A tap is lost, it only hurries what is shown.</summary>
    Nobody,

    /// <summary>Something passes that asks nothing: a flight, the goals, a present that is unwrapped. A tap waits.</summary>
    Show,

    /// <summary>
    /// Pieces merge, the field has changed by itself, or a lesson has closed it and is about to speak. A tap for the next piece waits until the
    /// player can have seen that.
    /// </summary>
    Field,

    /// <summary>A tap counts.</summary>
    Player,
}

// Finds out whose turn it is.
public partial class UserInput
{
    private bool m_hasBegun;

    /// <summary>Something could be done already.</summary>
    internal bool HasBegun => m_hasBegun || IsNextPieceSeen;

    /// <summary>The first that holds counts.</summary>
    internal Turn Turn
    {
        get
        {
            DialogBase? window = DialogsController.Instance.GetLastDialog();
            bool isPassing = window is DialogBuyInventory or DialogLevelTarget or { IsOnWayOut: true };
            return IsSomebodySpeaking ? window!.IsComing || isPassing ? Turn.Show : Turn.Speech
                : IsAskedByBag || (!isPassing && window is not (null or TutorialMessage)) ? Turn.Window
                : !IsEnabled || !HasBegun ? Turn.Nobody
                : isPassing || !InputController.Instance.InputEnabled || DialogsController.Instance.IsBrightening ? Turn.Show
                : IsMerging || Changes?.WereSeenAt(Clock.RealTime) == false || IsLessonComing ? Turn.Field
                : Turn.Player;
        }
    }

    internal static bool IsSomebodySpeaking => DialogsController.Instance.GetLastDialog() is TextBober or TutorialBober;

    /// <summary>The first one of a level is there a moment before anything can be done.</summary>
    private static bool IsNextPieceSeen => GameManager.Instance.GameBoard.OrNone()?.Respawn?.GetContainedPiece() is { Alpha: > 0.5f };

    /// <summary>The bag lies open, and nothing is in hand yet.</summary>
    internal bool IsAskedByBag => GameManager.Instance.IsShopOpened && SelectedPieceDef is null;

    /// <summary>Meanwhile there is no piece that the player could put down.</summary>
    internal bool IsMerging => SelectedPieceDef is null && IsAnythingShown;

    /// <summary>All cells are closed, and nobody points at anything yet.</summary>
    internal bool IsLessonComing => GetComponent<GameBoard>()?.GetLockedCellsCount() >= Settings.FieldWidth * Settings.FieldHeight
        && GameManager.Instance.TutorialController?.GetCurrentTutorial() is not { IsPointing: true };
}

/// <summary>An early tap on the field, the basket or a booster.</summary>
internal abstract class TapInLevel(UserInput input) : EarlyTap
{
    /// <summary>Whoever has listened for longer, and had time to read what is said, looks at the field anew.</summary>
    private const double LongestSpeech = 5;

    /// <summary>It lays the next piece, or the one that has merged, or keeps one in the basket. Anything else may be worth more.</summary>
    public virtual bool IsMove => true;

    /// <summary>A cell takes the piece that lies ready, and wasn't tapped for a piece that still flies over.</summary>
    public virtual bool IsOnOpenCell => false;

    protected UserInput Hand => input;

    protected override TapAnswer Answer() => input.Turn switch
    {
        Turn.Window or Turn.Nobody => TapAnswer.Taken,
        Turn.Speech => IsMove && (SecondsAgo < LongestSpeech || DialogsController.Instance.GetLastDialog() is TextBober { IsBeingRead: true }) ? TapAnswer.Wait : TapAnswer.Taken,
        Turn.Show or Turn.Field => TapAnswer.Wait,
        _ => Take(),
    };

    /// <summary>It is the player's turn.</summary>
    protected abstract TapAnswer Take();
}
