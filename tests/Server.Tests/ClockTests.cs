namespace Brindlefog.Server.Tests;

/// <summary>The system clock of the server is changed.</summary>
public class ClockTests
{
    const string Event = "/challenge-leaderboards/2026-03-02T00:00:00.000Z";

    public static TheoryData<TimeSpan, bool> Jumps => new(
        from span in (TimeSpan[])[TimeSpan.FromHours(1), TimeSpan.FromDays(1), TimeSpan.FromDays(365)]
        from jump in (TimeSpan[])[-span, span]
        from whileRunning in (bool[])[false, true]
        select (jump, whileRunning));

    [Theory]
    [MemberData(nameof(Jumps))]
    public async Task Players_can_continue_after_the_clock_of_the_server_was_changed(TimeSpan jump, bool whileRunning)
    {
        await using var server = await RunningServer.Start();
        server.Time.Advance(TimeSpan.FromMinutes(30));
        var player = await server.NewPlayer();
        for (var login = 0; login < 12; login++)
            await player.LogIn();
        Assert.Equal(200, (await player.Post($"{Event}/players/self/score", """{"score":10}""")).Status);
        var save = await player.Post("/client-data", """{"data":{"gold":1}}""", "first");
        Assert.Equal(200, save.Status);

        server.Time.Jump(jump);
        if (!whileRunning)
            await server.Restart();
        player.Address = server.Address;

        Assert.Equal(save.Text, (await player.Post("/client-data", """{"data":{"gold":1}}""", "first")).Text);
        Assert.Equal(401, (await player.LogIn(pin: "WRONG")).Status);
        Assert.Equal(200, (await player.LogIn()).Status);
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"gold":2}}""")).Status);

        // A player can go on with an event that he has joined.
        Assert.Equal(200, (await player.Post($"{Event}/players/self/score", """{"score":20}""")).Status);
        Assert.Equal(20, (await player.Get($"{Event}/players/self")).Body.GetProperty("score").GetDouble());
        var stranger = await server.NewPlayer();
        Assert.Equal(200, (await stranger.Get("/client-data")).Status);
    }
}
