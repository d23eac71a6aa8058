namespace Engine;

/// <summary>
/// Messages for whoever started the program. Its terminal may have been closed, or the output may go to a file on a full disk; the game
/// goes on without them.
/// </summary>
static class StandardOutput
{
    public static void TryWrite(TextWriter output, string line)
    {
        try
        {
            output.WriteLine(line);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // There is nobody left to tell.
        }
    }
}
