namespace TavinWendle;

public enum RequestsDeliveryIds
{
    ClaimGift = 1,
    SyncUserPosition = 2,
}

/// <summary>Something that the backend must hear, sooner or later.</summary>
public sealed class RequestsDeliveryDef
{
    /// <summary>The request's number in the queue.</summary>
    public int Index { get; set; }

    /// <summary>Says who carries it.</summary>
    public int RequestType { get; set; }

    public Dictionary<string, object> RequestData { get; set; } = [];

    /// <summary>How often it has failed.</summary>
    public int TryCount { get; set; }
}

/// <summary>Carries requests of one type.</summary>
public interface IRequestsDelivery
{
    /// <summary>May take others out of the queue; false refuses the new one.</summary>
    bool TryAddRequestToQueue(RequestsDeliveryDef requestDef, List<RequestsDeliveryDef> currentQueue);

    /// <summary>Answers once: true if it is done with, false if it should be tried again.</summary>
    void PerformRequest(RequestsDeliveryDef requestDef, Action<RequestsDeliveryDef, bool> onComplete);

    void OnCompleteRequest(RequestsDeliveryDef requestDef, bool state);
}
