/*
 * Runs ConnectionCheck against a local server that drops requests until a test clears
 * isDisconnected. The handler reads that field on every request, so the connection can return
 * while the popup is open.
 */
namespace Brindlefog.Tests;

public sealed class ConnectionTests : IDisposable
{
    readonly TestStage stage = new(640, 360);
    readonly ScriptedServer server;
    bool isDisconnected = true;

    /// <summary>
    /// Started on the thread pool, so that blocking on the result does not hold up the
    /// continuations it waits for.
    /// </summary>
    public ConnectionTests() => server = Task.Run(() => ScriptedServer.Start((_, http) =>
    {
        if (isDisconnected)
            http.Abort();
        // Any status counts as a connection.
        return isDisconnected ? Task.CompletedTask : ScriptedServer.Respond(http, "", 404);
    })).Result;

    public void Dispose()
    {
        stage.Dispose();
        Task.Run(async () => await server.DisposeAsync()).Wait();
    }

    [Fact]
    public void An_action_that_needs_the_server_waits_for_the_connection_and_runs_once()
    {
        var views = stage.Show(new Views());
        var check = new ConnectionCheck(views, new(server.Address));
        var calls = 0;
        // Adds 10 so that a wrongly surviving first action would show in the count.
        stage.Run(check.Check(() => calls += 10));
        // Replaces the first check.
        stage.Run(check.Check(() => calls++));
        stage.Wait(1);
        var popup = (ConnectionPopupUI.VM)views.GetTop()!;
        TryAgain(popup);
        Assert.Equal((0, popup), (calls, views.GetTop()));

        isDisconnected = false;
        TryAgain(popup);
        stage.WaitUntil(() => calls > 0);
        Assert.Equal((1, null), (calls, views.GetTop()));
        stage.Run(check.Check(() => calls++));
        Assert.Equal(2, calls);
    }

    /// <summary>Closes the popup twice, while the first check is still running.</summary>
    void TryAgain(ConnectionPopupUI.VM popup)
    {
        popup.Close();
        popup.Close();
        // The request goes over a real connection, so simulated time would not bring its answer.
        stage.WaitInRealTime(() => !popup.IsClosing);
    }
}
