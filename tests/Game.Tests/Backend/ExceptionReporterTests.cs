/*
 * Checks that logged exceptions reach the server without flooding it, and that stored reports can
 * be retrieved. The reporter listens to the log shared by the whole process, so the test
 * recognizes its own reports by a unique name and ignores others. Reports are sent in the
 * background, which is why it waits for them before counting.
 */
namespace Brindlefog.Tests;

public class ExceptionReporterTests
{
    sealed class Adapter(string url) : ILoggerAdapter
    {
        public string Url => url;

        public string? ConfigVersion => "1.0.7";

        public string? GameVersion => "1.0.0";

        public string? UserID => "12";

        public string DeviceData => "";
    }

    [Fact]
    public async Task The_same_exception_is_reported_at_most_every_30_seconds_and_other_log_lines_never()
    {
        await using var server = await ScriptedServer.Always(500, "");
        var clock = new ManualClock();
        // The quotation marks make sure that the text is escaped in the report's JSON; IsOurs
        // searches for the escaped form.
        var name = $"Reported \"{Guid.NewGuid()}\"";
        var reporter = new ExceptionReporter(new Adapter(server.Address), clock);
        reporter.EnableLogging();
        Log.Error(name);
        Log.Exception(new InvalidOperationException(name));
        // The same exception from another thread still counts as a repetition.
        await Task.Run(() => Log.Exception(new InvalidOperationException(name)), TestContext.Current.CancellationToken);
        // An exception of the reporter itself isn't reported.
        Log.Exception(new InvalidOperationException($"{name} at {server.Address}"));
        // After exactly 30 seconds the exception may be reported again. This gives the second of
        // the two expected reports.
        clock.Advance(TimeSpan.FromSeconds(30));
        Log.Exception(new InvalidOperationException(name));
        reporter.DisableLogging();
        Log.Exception(new InvalidOperationException($"{name} later"));

        Assert.True(SpinWait.SpinUntil(() => server.Requests.Count(IsOurs) >= 2, TimeSpan.FromMinutes(2)));
        // Leaves time for a surplus report to arrive, which the wait for two would miss.
        await Task.Delay(50, TestContext.Current.CancellationToken);
        Assert.Equal(2, server.Requests.Count(IsOurs));
        Assert.StartsWith("{\"exception\":\"GV [1.0.0] CV [1.0.7]__NEWLINE____NEWLINE__Reported ", server.Requests.First(IsOurs).Body);

        bool IsOurs(ScriptedServer.Received request) => request.Body.Contains(name.Replace("\"", "\\\""), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(200, """{"exceptions":[{"userId":"12"}]}""", "12")]
    [InlineData(200, "<html>Welcome to our hotel!</html>", null)]
    [InlineData(500, "", null)]
    public async Task Reports_are_retrieved_and_a_failure_gives_null_instead_of_an_exception(int status, string response, string? userId)
    {
        await using var server = await ScriptedServer.Always(status, response);
        var reports = await ReportService.RetrieveExceptions(server.Address, "key");
        Assert.Equal(userId, reports?.Exceptions.Single().UserId);
    }
}
