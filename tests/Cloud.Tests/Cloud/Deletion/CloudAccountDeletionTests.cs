/*
 * Plays account deletion against a headless game whose cloud functions are replaced by a nested
 * test double. A test sets a fixed Reply, or an Answer worked out from the request body, and calls
 * Ask, which turns the outcome into one string: the returned status or the message of the
 * exception. The double keeps the last body and token it got, so the request can be checked
 * afterwards. The word matcher and the polling loop are static and take their input as arguments,
 * delays included.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountDeletionStatus;

namespace Game.Tests.Cloud.Deletion;

/// <summary>The requests of a deletion, the answers to them, and the word that the player types.</summary>
public sealed class CloudAccountDeletionTests : IDisposable
{
    /// <summary>
    /// Static, because the static lambdas passed to Ask cannot capture the test instance.
    /// </summary>
    static readonly AccountDeletionRequest request = new("user", new string('a', 32), new string('b', 64));

    readonly Function function = new();
    readonly HeadlessGame game;

    public CloudAccountDeletionTests()
    {
        // The double is registered before Stage.Play starts the game. xUnit builds a new instance
        // for each case, so no recorded request carries over.
        var host = new HeadlessHost();
        host.AddService(function);
        game = Stage.Play(null, host);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(200, "{'Version':1,'OperationId':'ID','Status':'complete'}", "Complete")]
    [InlineData(200, "{'Version':1,'OperationId':'ID','Status':'pending'}", "Pending")]
    [InlineData(200, "{'Version':1,'OperationId':'ID','Status':'gone'}", "Unknown deletion response.")]
    [InlineData(200, "{'Version':2,'OperationId':'ID','Status':'complete'}", "Deletion response does not match the request.")]
    [InlineData(200, "{'Version':1,'OperationId':'other','Status':'complete'}", "Deletion response does not match the request.")]
    [InlineData(404, "{'Error':{'Code':'not-found'}}", "Account deletion is awaiting confirmation.")]
    [InlineData(401, "{'Error':{'Code':'unauthenticated'}}", "Account deletion is awaiting confirmation.")]
    public void Only_a_matching_answer_counts(int status, string answer, string expected)
    {
        // The ordinal replacement is case-sensitive: it fills in 'ID' but leaves the property name
        // OperationId whole.
        function.Reply = new(status, Encoding.UTF8.GetBytes(answer.Replace('\'', '"').Replace("ID", request.OperationId, StringComparison.Ordinal)));
        Assert.Equal(expected, Ask(static cloud => cloud.BeginAsync(request, new("user", "token"))));
        // Compared as text, which also pins the property order and the absence of whitespace.
        Assert.Equal($$"""{"Action":"begin","OperationId":"{{request.OperationId}}","Secret":"{{request.Secret}}"}""", function.Body);
        Assert.Equal("token", function.Token);
    }

    [Fact]
    public void Lost_operation_counts_as_finished_if_another_device_has_deleted_the_account()
    {
        // Resuming posts twice when the operation is not found: the resume itself, then a question
        // about the user hash. The hash is echoed, so only Known decides the outcome: "none" gives
        // NotFound, "complete" gives Complete, and "deleted" is refused.
        function.Answer = body => (string?)body["Action"] == "resume"
            ? new(404, """{"Error":{"Code":"not-found"}}"""u8.ToArray())
            : new(200, Encoding.UTF8.GetBytes($$"""{"Version":1,"UserHash":"{{body["UserHash"]}}","Status":"{{function.Known}}"}"""));
        Assert.Equal("NotFound", Ask(static cloud => cloud.ResumeAsync(request, null)));
        function.Known = "complete";
        Assert.Equal("Complete", Ask(static cloud => cloud.ResumeAsync(request, null)));
        Assert.Null(function.Token);
        function.Known = "deleted";
        Assert.Equal("Account deletion status does not match the request.", Ask(static cloud => cloud.ResumeAsync(request, null)));
    }

    [Theory]
    [InlineData("delete ", "DELETE", true)]
    [InlineData("delet", "DELETE", false)]
    [InlineData(" ", " ", false)]
    [InlineData("sil", "SİL", true)]
    [InlineData("LO\u0308SCHEN", "löschen", true)]
    [InlineData("удалить", "УДАЛИТЬ", true)]
    public void Typed_word_may_differ_in_case_and_form(string typed, string phrase, bool matches) =>
        Assert.Equal(matches, CloudAccountDeletionFlow.Matches(typed, phrase));

    [Theory]
    [InlineData("Pending Pending Pending Pending", Status.Pending, "2 4 8")]
    [InlineData("Pending Completed", Status.Completed, "2")]
    [InlineData("Unavailable", Status.Unavailable, "")]
    public async Task Unfinished_deletion_is_asked_for_again(string answers, Status expected, string delays)
    {
        // Waits fall between answers: four times Pending gives three, each double the last, and
        // then Pending is returned. Completed and Unavailable end the loop at once.
        var left = new Queue<string>(answers.Split(' '));
        var (waits, resumes) = (new List<double>(), new List<bool>());
        var result = await CloudAccountDeletionFlow.AwaitCompletion(
            resume =>
            {
                resumes.Add(resume);
                return Task.FromResult(Enum.Parse<Status>(left.Dequeue()));
            },
            CancellationToken.None,
            (time, _) =>
            {
                waits.Add(time.TotalSeconds);
                return Task.CompletedTask;
            });
        // A count of 0 shows that each scripted answer was used; one question more would throw on
        // the empty queue.
        Assert.Equal((expected, delays, 0), (result, string.Join(' ', waits), left.Count));
        // Only the first question begins the deletion; the later ones resume it.
        Assert.False(resumes[0]);
        Assert.DoesNotContain(false, resumes.Skip(1));
    }

    string Ask(Func<CloudAccountDeletion, Task<AccountDeletionBackendStatus>> call)
    {
        // The game is advanced until the task ends, since the call may need its frames.
        // Task.Exception is an aggregate, so the message comes from its inner exception.
        var answer = call(new());
        Assert.True(game.AdvanceUntil(() => answer.IsCompleted));
        return answer.Exception?.InnerException!.Message ?? $"{answer.Result}";
    }

    sealed class Function : ICloudFunctions
    {
        public CloudReply Reply { get; set; } = new(500, []);

        public Func<JObject, CloudReply>? Answer { get; set; }

        /// <summary>What the cloud knows of the user.</summary>
        public string Known { get; set; } = "none";

        public string Body { get; private set; } = "";

        public string? Token { get; private set; }

        /// <summary>
        /// Records the request before answering. Answer takes precedence if it is set and returns a
        /// reply; otherwise Reply is used, an empty 500 by default.
        /// </summary>
        public Task<CloudReply> PostAsync(string function, byte[] body, string? idToken)
        {
            (Body, Token) = (Encoding.UTF8.GetString(body), idToken);
            return Task.FromResult(Answer?.Invoke(JObject.Parse(Body)) ?? Reply);
        }
    }
}
