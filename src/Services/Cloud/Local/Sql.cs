using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Services;

/// <summary>Short forms for statements. Values are always parameters: $1, $2 and so on.</summary>
static class Sql
{
    /// <summary>Of one answer. The largest documents have about a megabyte.</summary>
    const int MostBytes = 32 * 1024 * 1024;

    /// <summary>What a row takes beside its texts and bytes.</summary>
    const int RowBytes = 64;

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

    /// <exception cref="InvalidDataException">The rows would take too much memory.</exception>
    public static List<T> List<T>(this SqliteConnection connection, Func<SqliteDataReader, T> read, string statement, params ReadOnlySpan<object> values)
    {
        using var command = Command(connection, statement, values);
        using var rows = command.ExecuteReader();
        var list = new List<T>();
        var size = 0L;
        while (rows.Read())
        {
            size += RowBytes + SizeOf(rows);
            list.Add(size <= MostBytes ? read(rows) : throw new InvalidDataException("The cloud's database holds too much."));
        }

        return list;
    }

    static long SizeOf(SqliteDataReader row)
    {
        var size = 0L;
        for (var i = 0; i < row.FieldCount; i++)
        {
            if (sqlite3_column_type(row.Handle, i) is SQLITE_TEXT or SQLITE_BLOB)
                size += sqlite3_column_bytes(row.Handle, i);
        }

        return size;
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
