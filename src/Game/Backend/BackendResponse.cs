using System.Text.Json.Nodes;

namespace TavinWendle;

/// <summary>What the backend answered.</summary>
public sealed class BackendResponse
{
    public bool IsOk { get; set; }
    public bool IsError => !IsOk;

    /// <summary>No answer came at all.</summary>
    public bool IsConnectionError { get; set; }

    public int Code { get; set; } = -1;

    /// <summary>The question, with everything that came back.</summary>
    public Request? Request { get; set; }

    public string ResponseAsText { get; set; } = "";
    public JsonNode? ResponseAsJson { get; set; }
    public string ErrorAsText { get; set; } = "";
    public JsonNode? ErrorAsJson { get; set; }
    public string ResultAsText { get; set; } = "";

    /// <summary>Key of the words that tell the player why he has no answer.</summary>
    public string ReasonKey => Code == SocialResponse.NotLoggedIn ? "account.code.refused.message" : "sync.network.error.message";

    /// <summary>The payload, as each endpoint defines it.</summary>
    public JsonNode? ResultAsJson { get; set; }

    /// <summary>Notes why the question was not answered.</summary>
    public void TellFailure(string question)
    {
        if (!IsOk)
        {
            Log.Info(IsConnectionError ? $"{question}: Connection error" : $"{question}: Error: {ErrorAsText}");
        }
    }
}

/// <summary>Tells the player why there is no answer.</summary>
public class BackendResponseMessagesGenerator(BackendResponse response)
{
    public string? GetText() => response.IsConnectionError ? GetNetworkError() : null;

    public virtual string GetNetworkError() => Translate("common.network.error.message");
}
