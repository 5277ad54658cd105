using System.Text.Json.Nodes;

namespace TavinWendle.BackendService;

/// <summary>
/// A repair that somebody has prepared for one player's progress: the text "repairs" with his id, in JSON with "id" and
/// "data". It is handed out until he has taken it.
/// </summary>
internal sealed class Repairs(IBackendStore store)
{
    private const string Kind = "repairs";
    private const string Taken = "taken";

    public BackendAnswer Get(BackendCall call) =>
        Waiting(call) is { } repair ? new BackendAnswer(new { id = $"{repair["id"]}", data = repair["data"] }) : new BackendAnswer("ok empty");

    public BackendAnswer Consume(BackendCall call)
    {
        if (Waiting(call) is not { } repair || $"{repair["id"]}" != call["client_support_id"])
        {
            return new BackendAnswer("there is no such repair", BackendAnswer.NotFound);
        }
        repair[Taken] = true;
        store.Keep(Kind, call.UserId, repair);
        return new BackendAnswer("ok");
    }

    private JsonObject? Waiting(BackendCall call) => store.Find<JsonObject>(Kind, call.UserId) is { } repair && !repair.ContainsKey(Taken) ? repair : null;
}
