using Microsoft.Data.Sqlite;
using TavinWendle.BackendService;

namespace TavinWendle.Server;

/// <summary>All texts in one file. The backend answers one question after the other, so one connection is enough.</summary>
public sealed class SqliteStore : IBackendStore, IDisposable
{
    private readonly SqliteConnection m_connection;

    /// <summary>A full disk ends it by itself, in the middle of the work.</summary>
    private bool IsUnderWay => SQLitePCL.raw.sqlite3_get_autocommit(m_connection.Handle) == 0;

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

    /// <summary>
    /// Only the outermost one asks the disk to keep it all. It claims the file before anything is read: should another program
    /// write in between, nothing that was read could be changed any more.
    /// </summary>
    public void Together(Action work)
    {
        bool isOutermost = !IsUnderWay;
        Run(isOutermost ? "BEGIN IMMEDIATE" : "SAVEPOINT work");
        try
        {
            work();
            Run(isOutermost ? "COMMIT" : "RELEASE work");
        }
        catch when (IsUnderWay)
        {
            Run(isOutermost ? "ROLLBACK" : "ROLLBACK TO work; RELEASE work");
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
