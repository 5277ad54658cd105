using System.Threading.Channels;
using TavinWendle.BackendService;

namespace TavinWendle.Server;

/// <summary>
/// Answers everybody who waits in one go, so that the disk is asked once for all of them. Nobody hears an answer before
/// what it says is kept.
/// </summary>
internal sealed class AnswerDesk(GameBackend backend, IBackendStore store, ILogger<AnswerDesk> log) : BackgroundService
{
    private const int MostWaiting = 2000;
    private const int MostAtOnce = 100;

    private readonly Channel<Question> m_waiting = Channel.CreateBounded<Question>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    public async Task<BackendAnswer> Ask(BackendCall call)
    {
        Question question = new(call);
        return m_waiting.Writer.TryWrite(question) ? await question.Answered.Task : GameBackend.TooMany;
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        try
        {
            while (await m_waiting.Reader.WaitToReadAsync(stoppingToken))
            {
                AnswerAll();
            }
        }
        catch (OperationCanceledException)
        {
            // The server closes, and nobody asks any more.
        }
    }

    private void AnswerAll()
    {
        List<(Question Question, BackendAnswer Answer)> answers = [];
        bool isKept = false;
        try
        {
            store.Together(() =>
            {
                while (answers.Count < MostAtOnce && m_waiting.Reader.TryRead(out Question? next))
                {
                    answers.Add((next, Answer(next.Call)));
                }
            });
            isKept = true;
        }
        catch (IOException error)
        {
            log.LogError(error, "the answers can't be kept");
        }
        answers.ForEach(pair => pair.Question.Answered.SetResult(isKept ? pair.Answer : GameBackend.Broken));
    }

    /// <summary>One question that the backend fails on is no reason to keep the others waiting.</summary>
    private BackendAnswer Answer(BackendCall call)
    {
        try
        {
            return backend.Answer(call);
        }
        catch (Exception error)
        {
            log.LogError(error, "the backend fails on {Endpoint}", call.Endpoint);
            return GameBackend.Broken;
        }
    }

    private sealed record Question(BackendCall Call)
    {
        public TaskCompletionSource<BackendAnswer> Answered { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
