using TavinWendle.Server;

// --urls says where it listens, --database where it keeps the players.
using SqliteStore store = new(new ConfigurationBuilder().AddCommandLine(args).Build()["database"] ?? "players.db");
WebApplication server = BackendServer.Build(args, store, TimeProvider.System);
await server.RunAsync();
