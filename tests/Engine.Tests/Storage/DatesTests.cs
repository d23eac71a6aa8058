/*
 * Writes and reads a date under ar-SA, whose default calendar is not Gregorian, to show that Dates
 * does not follow the current culture.
 */
using System.Globalization;

namespace Engine.Tests.Storage;

public sealed class DatesTests
{
    [Fact]
    public void Dates_parse_the_same_in_every_culture()
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
            Assert.Equal("3/9/2026 8:05:00 PM", Dates.Write(new DateTime(2026, 3, 9, 20, 5, 0)));
            // U+202F is the narrow no-break space that newer culture data puts before PM.
            Assert.True(Dates.TryRead("3/9/2026 8:05:00\u202fPM", out var date));
            Assert.Equal(new DateTime(2026, 3, 9, 20, 5, 0), date);
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }
}
