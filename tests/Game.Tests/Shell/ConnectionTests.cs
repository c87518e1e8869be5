namespace Brindlefog.Tests;

public sealed class ConnectionTests : IDisposable
{
    readonly TestStage stage = new(640, 360);
    readonly ScriptedServer server;
    bool isLineDead = true;

    public ConnectionTests() => server = Task.Run(() => ScriptedServer.Start((_, http) =>
    {
        if (isLineDead)
            http.Abort();
        // Any status will do.
        return isLineDead ? Task.CompletedTask : ScriptedServer.Respond(http, "", 404);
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
        var done = 0;
        stage.Run(check.Check(() => done += 10));
        // Replaces the first check.
        stage.Run(check.Check(() => done++));
        stage.Wait(1);
        var popup = (ConnectionPopupUI.VM)views.GetTop()!;
        TryAgain(popup);
        Assert.Equal((0, popup), (done, views.GetTop()));

        isLineDead = false;
        TryAgain(popup);
        stage.WaitUntil(() => done > 0);
        Assert.Equal((1, null), (done, views.GetTop()));
        stage.Run(check.Check(() => done++));
        Assert.Equal(2, done);
    }

    /// <summary>Closes the popup twice, while the first check is still running.</summary>
    void TryAgain(ConnectionPopupUI.VM popup)
    {
        popup.Close();
        popup.Close();
        stage.WaitInRealTime(() => !popup.IsClosing);
    }
}
