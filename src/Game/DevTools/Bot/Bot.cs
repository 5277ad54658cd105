using TavinWendle;

namespace Automator;

/// <summary>
/// Plays the game by itself: a list of actions on the live map and board, one at a time. An action that ends at once
/// begins the next one before it returns.
/// </summary>
public sealed partial class Bot : IBroadcastEventListner
{
    public const string MAIN_LINE_DONE_TAG = "MainLineDone";

    private const string StatusName = "[BotStatus]";

    private BotMode m_mode;
    private int m_currentActionIndex;
    private Type? m_waitForEvent;
    private DialogState m_waitForDialogState;
    private bool m_waitForEndMove;

    public Bot()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener<BotActionCompletedEvent>(OnBotActionCompleted, ListnerPriority.Low);
        events.AddListener<MoveMadeEvent>(OnMoveMade, ListnerPriority.Low);
        events.AddListener<LevitatePieceEvent>(OnLevitatePiece, ListnerPriority.Low);
        events.AddListener<DialogChangedStateEvent>(OnDialogChangedState, ListnerPriority.Low);
        events.AddBroadcastListner(this);
    }

    public static Bot Instance => RunningGame.Single<Bot>();

    /// <summary>What a program plays can be played again.</summary>
    public BotMode Mode
    {
        get => m_mode;
        set
        {
            m_mode = value;
            RandomUtils.Repeats = value != BotMode.Disabled;
            if (value == BotMode.Playing)
            {
                // The finger learns the cells of each level when that begins.
                _ = BotInput.Instance;
            }
        }
    }

    public List<IBotAction> Actions { get; } = [];

    /// <summary>The action begun last; behind the last one when all is done.</summary>
    public int CurrentActionIndex => m_currentActionIndex;

    public DialogState WaitForDialogState { get => m_waitForDialogState; set => m_waitForDialogState = value; }

    public bool WaitForEndMove { get => m_waitForEndMove; set => m_waitForEndMove = value; }

    /// <summary>After a move the board needs its time.</summary>
    public void AddAction(IBotAction action)
    {
        Actions.Add(action);
        if (action.GetType() == typeof(BotActionPlacePieceToCell))
        {
            Actions.Add(new BotActionWaitForInputEnabled());
        }
    }

    /// <param name="allowFastForward">Begins where the player stands.</param>
    public void Run(bool allowFastForward)
    {
        if (Mode != BotMode.Playing)
        {
            Log.Error("You must enable bot in ApplciationController first!");
            return;
        }
        m_currentActionIndex = -1;
        if (allowFastForward)
        {
            FastForward();
        }
        if (Scene.Find(StatusName) is null)
        {
            SceneObject status = new(StatusName);
            status.Keep();
            status.Add<BotStatus>();
        }
        BeginScreenshots();
        NextAction("Run");
    }

    /// <summary>Only a message of exactly this class leads on.</summary>
    public void WaitForEvent(Type message)
    {
        if (m_waitForEvent is { } before)
        {
            Log.Warning($"The bot waits for {message.Name} now, no longer for {before.Name}");
        }
        m_waitForEvent = message;
    }

    /// <summary>What an action has begun goes on, but nothing follows it.</summary>
    public void Stop() => Actions.Clear();

    public void Destroy()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<BotActionCompletedEvent>(OnBotActionCompleted, ListnerPriority.Low);
        events.RemoveListener<MoveMadeEvent>(OnMoveMade, ListnerPriority.Low);
        events.RemoveListener<LevitatePieceEvent>(OnLevitatePiece, ListnerPriority.Low);
        events.RemoveListener<DialogChangedStateEvent>(OnDialogChangedState, ListnerPriority.Low);
        events.RemoveBroadcastListner(this);
    }

    public void OnBroadcastEvent(BroadcastEvent e)
    {
        if (m_waitForEvent is not null && e.Event.GetType() == m_waitForEvent)
        {
            m_waitForEvent = null;
            NextAction("Wait for event completed");
        }
    }

    private void OnBotActionCompleted(BotActionCompletedEvent e) => NextAction(e.Reason);

    private void OnMoveMade(MoveMadeEvent e)
    {
        if (!e.LevitationStarted)
        {
            EndMove("Move made");
        }
    }

    private void OnLevitatePiece(LevitatePieceEvent e) => EndMove("Levitate piece");

    private void EndMove(string reason)
    {
        if (m_waitForEndMove)
        {
            m_waitForEndMove = false;
            NextAction(reason);
        }
    }

    private void OnDialogChangedState(DialogChangedStateEvent e)
    {
        if (m_waitForDialogState != DialogState.None && e.Self.CurrentDialogState == m_waitForDialogState)
        {
            DialogState awaited = m_waitForDialogState;
            m_waitForDialogState = DialogState.None;
            NextAction($"Wait for dialog match: {awaited}");
        }
    }

    private void NextAction(string reason)
    {
        if (m_waitForEvent is not null)
        {
            return;
        }
        if (m_waitForDialogState != DialogState.None)
        {
            return;
        }
        m_currentActionIndex = Math.Min(m_currentActionIndex + 1, Actions.Count);
        if (m_currentActionIndex == Actions.Count)
        {
            return;
        }
        Actions[m_currentActionIndex].Execute();
    }
}
