namespace TavinWendle;

/// <summary>What follows when somebody on the map has finished speaking.</summary>
public abstract class MapSpeech : Component, IMapBober, IQuestStatePart, IQuestForce
{
    private const float SecondsAfterBubble = 0.3f;

    [Doc("The state of its object in which it is said.")]
    public FsmState State { get; set; } = FsmState.None;

    [Doc("The state that follows."), ContentName("next")]
    public FsmState ForceTransitionsToStateOnClose { get; set; } = FsmState.None;

    [Doc("Called at the end.")]
    public Call? OnClose { get; set; }

    public IEnumerable<(FsmState From, FsmState To)> ForcedMoves => [(State, ForceTransitionsToStateOnClose)];

    public IEnumerable<(FsmState From, Call? Call)> CalledOperations => [(State, OnClose)];

    public void Join(FsmState state) => State = state;

    public abstract void Show();

    /// <summary>Until it goes on, nobody can tell the player what comes next.</summary>
    public void CallOnClose() => InputController.HoldFor(SecondsAfterBubble, nameof(MapSpeech), () =>
    {
        if (ForceTransitionsToStateOnClose != FsmState.STATE_NONE_STRING)
        {
            EventDispatcher.Instance.Raise(new ForceFsmTransitionEvent { State = ForceTransitionsToStateOnClose });
        }
        OnClose?.Run();
    });

    /// <summary>Texts that begin with a dollar sign are keys.</summary>
    private protected static TextBoberDef Fill(TextBoberDef def, IEnumerable<string> texts)
    {
        foreach (string text in texts)
        {
            def.AddTextToQueue(text.StartsWith('$') ? Translate(text[1..]) : text);
        }
        return def;
    }
}

/// <summary>Somebody who says one thing after another.</summary>
public sealed class MapBober : MapSpeech
{
    [Doc("What is said, as keys such as $John2.Help.")]
    public List<string> Texts { get; set; } = [];

    public override void Show() =>
        TextBober.CreateAndShow(Fill(new TextBoberDef(), Texts).AddCallbackByAction(DialogState.EndHideAnimation, CallOnClose));
}
