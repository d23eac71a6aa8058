using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>Short forms for statements. Values are always parameters: $1, $2 and so on.</summary>
static class Sql
{
    public static int Do(this SqliteConnection connection, string statement, params ReadOnlySpan<object> values)
    {
        using var command = Command(connection, statement, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>The first value of the first row; null if there is none.</summary>
    public static object? Ask(this SqliteConnection connection, string statement, params ReadOnlySpan<object> values)
    {
        using var command = Command(connection, statement, values);
        return command.ExecuteScalar();
    }

    public static List<T> List<T>(this SqliteConnection connection, Func<SqliteDataReader, T> read, string statement, params ReadOnlySpan<object> values)
    {
        using var command = Command(connection, statement, values);
        using var rows = command.ExecuteReader();
        var list = new List<T>();
        while (rows.Read())
            list.Add(read(rows));

        return list;
    }

    static SqliteCommand Command(SqliteConnection connection, string statement, ReadOnlySpan<object> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = statement;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i]);

        return command;
    }
}
