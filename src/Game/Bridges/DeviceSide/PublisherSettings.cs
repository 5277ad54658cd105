namespace TavinWendle;

/// <summary>Nobody changes settings from afar here: what the caller proposes holds.</summary>
internal sealed class PublisherSettings : IAnswersByName
{
    public object? Answer(string method, object?[] arguments) => arguments[1];
}
