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
        var name = $"Reported \"{Guid.NewGuid()}\"";
        var reporter = new ExceptionReporter(new Adapter(server.Address), clock);
        reporter.EnableLogging();
        Log.Error(name);
        Log.Exception(new InvalidOperationException(name));
        await Task.Run(() => Log.Exception(new InvalidOperationException(name)), TestContext.Current.CancellationToken);
        Log.Exception(new InvalidOperationException($"{name} at {server.Address}"));
        clock.Advance(TimeSpan.FromSeconds(30));
        Log.Exception(new InvalidOperationException(name));
        reporter.DisableLogging();
        Log.Exception(new InvalidOperationException($"{name} later"));

        Assert.True(SpinWait.SpinUntil(() => server.Requests.Count(IsOurs) >= 2, TimeSpan.FromMinutes(2)));
        await Task.Delay(50, TestContext.Current.CancellationToken);
        Assert.Equal(2, server.Requests.Count(IsOurs));
        Assert.StartsWith("{\"exception\":\"GV [1.0.0] CV [1.0.7]__NEWLINE____NEWLINE__Reported ", server.Requests.First(IsOurs).Body);

        bool IsOurs(ScriptedServer.Received request) => request.Body.Contains(name.Replace("\"", "\\\""), StringComparison.Ordinal);
    }
}
