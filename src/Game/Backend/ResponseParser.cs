/*
 * Turns a finished request into a BackendResponse and passes the server's time on to
 * TimeController. Parse notes whether the backend was reached, lets ReadEnvelope fill in the
 * "result" or "error" part, then reads the date header. Bad content does not throw to the caller:
 * it is logged, and the response comes back with IsOk false.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnwick.Core;
using TavinWendle;
using TavinWendle.Engine;

namespace Backend;

/// <summary>Reads the backend's answers. Each one tells the server's time too; without it an answer is not valid.</summary>
public static class ResponseParser
{
    // A name that stands twice would be found out only by whoever reads the payload.
    private static readonly JsonDocumentOptions s_strict = new() { AllowDuplicateProperties = false };

    public static BackendResponse Parse(Request request)
    {
        BackendResponse response = new() { Request = request, IsConnectionError = request.Status == 0 };
        // Told before the early return, so that silence is noted as well as its end.
        NetworkUtils.Instance.NoteAnswer(request);
        if (response.IsConnectionError)
        {
            return response;
        }
        try
        {
            response.ResponseAsText = request.Text;
            bool isOk = ReadEnvelope(response);
            // The time is taken from error answers too. IsOk is set only after this line, so an
            // answer with a good result but no readable date stays not OK, though its result
            // fields are already filled.
            TimeController.Instance.ServerTimeRecieved(ReadDate(request));
            response.IsOk = isOk;
        }
        catch (Exception error) when (error is FormatException or JsonException or InvalidOperationException or OverflowException or ArgumentException)
        {
            // The answer itself may hold somebody's token, so nobody writes it down.
            Log.Warning($"ResponseParser: error: {error.Message}", request.Address);
        }
        return response;
    }

    private static bool ReadEnvelope(BackendResponse response)
    {
        if (response.ResponseAsText.Length == 0)
        {
            return false;
        }
        response.ResponseAsJson = JsonNode.Parse(response.ResponseAsText, null, s_strict);
        // An "error" node wins over a "result" node if both are there.
        if (response.ResponseAsJson?["error"] is { } fault)
        {
            response.ErrorAsJson = fault["message"];
            response.ErrorAsText = TextOf(response.ErrorAsJson);
            response.Code = CodeOf(fault);
            return false;
        }
        if (response.ResponseAsJson?["result"] is { } result)
        {
            response.ResultAsJson = result["message"];
            response.ResultAsText = TextOf(response.ResultAsJson);
            response.Code = CodeOf(result);
            return true;
        }
        // Parse catches this, so the caller just sees IsOk false.
        throw new FormatException("ResponseParser: Can't parse response: not found 'result' or 'error' nodes");
    }

    /// <summary>
    /// Without a code the answer is -1.
    /// </summary>
    private static int CodeOf(JsonNode part) => part["code"] is { } code ? (int)code : -1;

    /// <summary>
    /// A text comes without its JSON quotes, an object such as {"a":1} as its JSON, and a missing
    /// message as an empty text.
    /// </summary>
    private static string TextOf(JsonNode? message) =>
        message is JsonValue value && value.TryGetValue(out string? text) && text.Length > 0 ? text : message?.ToJsonString() ?? "";

    /// <summary>
    /// A date without a zone is read as UTC, and one with an offset is converted to UTC.
    /// </summary>
    private static DateTime ReadDate(Request request) => request.AnswerHeaders.TryGetValue("date", out string? date)
        ? DateTime.Parse(date, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal)
        : throw new FormatException("ResponseParser: 'date' header not found");
}
