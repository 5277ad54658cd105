using System.Text.Encodings.Web;
using System.Text.Json;

namespace TavinWendle.BackendService;

/// <summary>What a game is told: a result, or a fault with its code.</summary>
public sealed record BackendAnswer(object Message, int Code = 0)
{
    public const int BadRequest = 400;
    public const int NotFound = 404;
    public const int TooLong = 413;
    public const int TooMany = 429;
    public const int Broken = 500;

    /// <summary>The game logs in again when it hears this one.</summary>
    public const int NotLoggedIn = 666001;

    private static readonly JsonSerializerOptions s_short = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public bool IsOk => Code == 0;

    public override string ToString() =>
        IsOk ? JsonSerializer.Serialize(new { result = new { message = Message } }, s_short)
            : JsonSerializer.Serialize(new { error = new { message = Message, code = Code } }, s_short);
}
