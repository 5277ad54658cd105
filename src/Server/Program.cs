using Microsoft.Data.Sqlite;
using TavinWendle.Server;

// --urls says where it listens, --database where it keeps the players.
try
{
    using SqliteStore store = new(new ConfigurationBuilder().AddCommandLine(args).Build()["database"] ?? "players.db");
    await BackendServer.Build(args, store, TimeProvider.System).RunAsync();
    return 0;
}
catch (Exception error) when (error is IOException or SqliteException or FormatException)
{
    // The address is taken or none, or the file can't be opened.
    await Console.Error.WriteLineAsync(error.Message);
    return 1;
}
