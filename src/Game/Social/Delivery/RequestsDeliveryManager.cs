using Config;

namespace TavinWendle;

/// <summary>Where the delivery of requests is registered.</summary>
public sealed class RequestsDeliveryService : ZQService<RequestsDeliveryService, RequestsDeliveryManager>
{
    public static RequestsDeliveryManager? Current => Instance.Manager;
}

/// <summary>
/// Requests that must reach the backend wait in the progress until they have. They are tried again at each map.
/// </summary>
public class RequestsDeliveryManager
{
    private readonly Dictionary<int, IRequestsDelivery> m_transports = [];

    // A number may be given anew while its first request is still on its way, so the request itself counts too.
    private readonly List<(int Index, RequestsDeliveryDef Request)> m_performing = [];

    public int MaxConcurrentRequests { get; set; } = 10;

    public Action<RequestsDeliveryDef, bool>? OnCompleteRequestEvent { get; set; }

    public virtual RequestsDeliveryManager RegisterTransport(int uid, IRequestsDelivery transport)
    {
        m_transports.TryAdd(uid, transport);
        return this;
    }

    public virtual IRequestsDelivery? GetTransportBy(RequestsDeliveryDef requestDef) => m_transports.GetValueOrDefault(requestDef.RequestType);

    /// <summary>Begins with the first ones; those under way count, and nobody takes their place.</summary>
    public virtual void PerformRequests() => GetRequestsQueue().Take(MaxConcurrentRequests).ToList().ForEach(PerformRequest);

    public virtual void PerformRequest(RequestsDeliveryDef requestDef)
    {
        if (GetTransportBy(requestDef) is not { } transport || IsPerformingNow(requestDef))
        {
            return;
        }
        m_performing.Add((requestDef.Index, requestDef));
        try
        {
            transport.PerformRequest(requestDef, (done, state) => Complete(transport, requestDef, done, state));
        }
        catch (Exception error)
        {
            Log.Warning($"a request to the backend can't be made, and is dropped: {error.Message}");
            Complete(transport, requestDef, requestDef, state: true);
        }
    }

    public virtual List<RequestsDeliveryDef> GetRequestsQueue() =>
        UserManager.Instance.GetValue(UMFields.REQUESTS_DELIVERY_KEY, "") is { Length: > 0 } text ? Json.ReadWithSingleQuotes<List<RequestsDeliveryDef>>(text) ?? [] : [];

    public virtual void UpdateRequestQueue(List<RequestsDeliveryDef> queue) =>
        UserManager.Instance.SetValue(UMFields.REQUESTS_DELIVERY_KEY, Json.WriteWithSingleQuotes(queue));

    public virtual bool IsPerformingNow(RequestsDeliveryDef requestDef) => m_performing.Exists(one => one.Index == requestDef.Index);

    public virtual void RemoveFromPerforming(RequestsDeliveryDef requestDef) => m_performing.RemoveAll(one => one.Index == requestDef.Index);

    /// <summary>The request with its number, or nothing if it was refused.</summary>
    public virtual RequestsDeliveryDef? AddRequestToQueue(RequestsDeliveryDef requestDef)
    {
        List<RequestsDeliveryDef> queue = GetRequestsQueue();
        if (GetTransportBy(requestDef)?.TryAddRequestToQueue(requestDef, queue) != true)
        {
            return null;
        }
        requestDef.Index = queue.Select(static other => other.Index).DefaultIfEmpty().Max() + 1;
        queue.Add(requestDef);
        UpdateRequestQueue(queue);
        return requestDef;
    }

    public virtual bool RemoveRequestFromQueue(RequestsDeliveryDef requestDef) => Replace(requestDef, static (_, _) => { });

    /// <summary>The request goes behind the others.</summary>
    public virtual bool UpdateRequestInQueue(RequestsDeliveryDef requestDef) => Replace(requestDef, static (queue, request) => queue.Add(request));

    private bool Replace(RequestsDeliveryDef requestDef, Action<List<RequestsDeliveryDef>, RequestsDeliveryDef> change)
    {
        List<RequestsDeliveryDef> queue = GetRequestsQueue();
        int at = queue.FindIndex(other => other.Index == requestDef.Index);
        if (at < 0)
        {
            return false;
        }
        queue.RemoveAt(at);
        change(queue, requestDef);
        UpdateRequestQueue(queue);
        return true;
    }

    private void Complete(IRequestsDelivery transport, RequestsDeliveryDef started, RequestsDeliveryDef done, bool state)
    {
        if (m_performing.RemoveAll(one => one.Request == started) == 0)
        {
            return;
        }
        _ = state ? RemoveRequestFromQueue(done) : UpdateRequestInQueue(done);
        transport.OnCompleteRequest(done, state);
        OnCompleteRequestEvent?.Invoke(done, state);
    }
}

/// <summary>Sends again what could not be delivered.</summary>
public sealed class RequestsDeliveryChecker : Component
{
    protected override void OnStarted() => RequestsDeliveryService.Current?.PerformRequests();
}
