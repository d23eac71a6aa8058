/*
 * Checks the internet test and the clock lookup against a scripted network, without real
 * connections. Network gives one prepared answer per request in order, and Result advances the
 * game until the task has finished, then returns its value.
 */
using System.Net;
using Quenmarsh.Core.Internet;

namespace Game.Tests.OnlineServices;

public sealed class InternetTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("204", true, 1)]
    [InlineData("302 204", true, 2)]
    [InlineData("- 500 200", true, 3)]
    [InlineData("- silence -", false, 3)]
    public void The_check_succeeds_when_any_URL_answers(string answers, bool expected, int asked)
    {
        var network = new Network(answers.Split(' '));
        // The tuple is evaluated from left to right, so the check has finished before the number
        // of requests is read. For "- 500 200" the exception and the error status both lead to the
        // next URL, which makes 3.
        Assert.Equal((expected, asked), (Result(InternetChecker.HasInternet(network)), network.Asked));
    }

    [Fact]
    public void The_time_comes_from_the_first_site_with_a_date_header()
    {
        var network = new Network(["200", "date"]);
        // The first answer is a success without a date, so the time has to come from the second.
        Assert.Equal(new DateTime(1994, 11, 6, 8, 49, 37, DateTimeKind.Utc), Result(InternetTime.GetCurrentTime(network)));
        Assert.Null(Result(InternetTime.GetCurrentTime(new Network(["-", "-", "-"]))));
    }

    T Result<T>(Task<T> task)
    {
        Assert.True(game.AdvanceUntil(() => task.IsCompleted));
        return task.Result;
    }

    sealed class Network(string[] answers) : HttpMessageHandler
    {
        public int Asked { get; private set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Asked is also the index of the next answer, so a request beyond the script throws.
            var answer = answers[Asked++];
            if (answer == "-")
                throw new HttpRequestException("No route");

            // This wait ends only by cancellation, so the caller's time limit must end it.
            if (answer == "silence")
                await Task.Delay(Timeout.Infinite, cancellationToken);

            var response = new HttpResponseMessage(answer == "date" ? HttpStatusCode.OK : (HttpStatusCode)int.Parse(answer));
            if (answer == "date")
                response.Headers.TryAddWithoutValidation("Date", "Sun, 06 Nov 1994 08:49:37 GMT");

            return response;
        }
    }
}
