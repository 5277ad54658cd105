using Microsoft.Data.Sqlite;
using TavinWendle.BackendService;

namespace TavinWendle.Server;

/// <summary>All texts in one file. The backend answers one question after the other, so one connection is enough.</summary>
public sealed class SqliteStore : IBackendStore, IDisposable
{
    private readonly SqliteConnection m_connection;

    public SqliteStore(string file)
    {
        m_connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        m_connection.Open();
        using SqliteCommand command = m_connection.CreateCommand();
        command.CommandText = """
            PRAGMA page_size = 16384;
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = FULL;
            CREATE TABLE IF NOT EXISTS texts (kind TEXT NOT NULL, id TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY (kind, id));
            """;
        command.ExecuteNonQuery();
    }

    public string? Read(string kind, string id) =>
        Run("SELECT text FROM texts WHERE kind = $kind AND id = $id", kind, id, static command => (string?)command.ExecuteScalar());

    public void Write(string kind, string id, string text) =>
        Run("INSERT OR REPLACE INTO texts (kind, id, text) VALUES ($kind, $id, $text)", kind, id, command =>
        {
            command.Parameters.AddWithValue("$text", text);
            return command.ExecuteNonQuery();
        });

    /// <summary>Only the outermost one asks the disk to keep it all.</summary>
    public void Together(Action work)
    {
        Run("SAVEPOINT work");
        try
        {
            work();
            Run("RELEASE work");
        }
        catch
        {
            Run("ROLLBACK TO work");
            Run("RELEASE work");
            throw;
        }
    }

    public void Dispose() => m_connection.Dispose();

    private void Run(string sql) => Run(sql, "", "", static command => command.ExecuteNonQuery());

    private T Run<T>(string sql, string kind, string id, Func<SqliteCommand, T> run)
    {
        try
        {
            using SqliteCommand command = m_connection.CreateCommand();
            command.CommandText = sql;
            command.Parameters.AddWithValue("$kind", kind);
            command.Parameters.AddWithValue("$id", id);
            return run(command);
        }
        catch (SqliteException error)
        {
            throw new IOException(error.Message, error);
        }
    }
}
