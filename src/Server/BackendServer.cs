using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.HttpOverrides;
using TavinWendle.BackendService;

namespace TavinWendle.Server;

/// <summary>Puts the game's backend on the network: an address such as "/v2/tools/time" for each question, its fields as a form.</summary>
public static class BackendServer
{
    private const string DefaultAddress = "http://localhost:5080";
    private const int LongestBody = 4 * GameBackend.LongestCall;
    private const int MostFields = 32;

    public static WebApplication Build(string[] args, IBackendStore store, TimeProvider time)
    {
        WebApplicationBuilder builder = WebApplication.CreateBuilder(args);
        // Whoever breaks off in the middle of a question would fill the log.
        builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Error);
        // Why it can't start is said once, in a sentence.
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
        builder.WebHost.ConfigureKestrel(static server =>
        {
            server.AddServerHeader = false;
            server.Limits.MaxRequestBodySize = LongestBody;
        });
        builder.Services.Configure<FormOptions>(static form =>
        {
            form.ValueLengthLimit = LongestBody;
            form.ValueCountLimit = MostFields;
        });
        if (builder.Configuration["urls"] is null)
        {
            builder.WebHost.UseUrls(DefaultAddress);
        }
        builder.Services.AddSingleton(services => new AnswerDesk(new GameBackend(store, time), store, services.GetRequiredService<ILogger<AnswerDesk>>()));
        builder.Services.AddHostedService(static services => services.GetRequiredService<AnswerDesk>());
        WebApplication server = builder.Build();
        AnswerDesk desk = server.Services.GetRequiredService<AnswerDesk>();

        // A proxy on this machine may speak https for the server and tell who asks.
        server.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto });
        server.MapGet("/", static () => "OK");
        server.MapMethods("/{protocol}/{**endpoint}", ["GET", "POST"], async (HttpContext context, string endpoint) =>
            Results.Text($"{await Answer(desk, context, endpoint)}", "application/json"));
        return server;
    }

    private static async Task<BackendAnswer> Answer(AnswerDesk desk, HttpContext context, string endpoint)
    {
        IPAddress caller = context.Connection.RemoteIpAddress ?? IPAddress.None;
        if (!context.Request.IsHttps && !IPAddress.IsLoopback(caller))
        {
            return new BackendAnswer("please use https", BackendAnswer.BadRequest);
        }
        Dictionary<string, string> fields = [];
        try
        {
            if (context.Request.HasFormContentType)
            {
                foreach ((string name, Microsoft.Extensions.Primitives.StringValues value) in await context.Request.ReadFormAsync())
                {
                    fields[name] = $"{value}";
                }
            }
        }
        catch (Exception error) when (error is InvalidDataException or IOException or NotSupportedException)
        {
            if (error is ConnectionResetException)
            {
                // Looking for the rest of his question would fail, and fill the log.
                context.Abort();
            }
            return new BackendAnswer("this is no form, or too long", BackendAnswer.TooLong);
        }
        return await desk.Ask(new BackendCall(endpoint, fields)
        {
            UserId = $"{context.Request.Headers["X-User-Id"]}",
            Token = $"{context.Request.Headers["X-User-Token"]}",
            Caller = HomeOf(caller),
        });
    }

    /// <summary>Every home has one old address, or 64 bits full of new ones.</summary>
    private static string HomeOf(IPAddress caller) =>
        caller.IsIPv4MappedToIPv6 || caller.AddressFamily == AddressFamily.InterNetwork ? $"{caller.MapToIPv4()}" : Convert.ToHexString(caller.GetAddressBytes(), 0, 8);
}
