/*
 * Opens the dialog about another player against a fake server and checks what it shows for odd,
 * missing or failing answers. Each test passes a table of responses to Open, which builds a new
 * game around that server, runs the dialog's opening to its end and returns the dialog only if it
 * ended up on top. The table separates two kinds of trouble: an absent answer means not found and
 * leads to empty values, while an empty string means a server error and keeps the dialog closed.
 */
using System.Net;

namespace Brindlefog.Tests;

/// <summary>Other players' data comes from their games, or from somebody who tampers with it.</summary>
public sealed class InvalidProfileTests : IDisposable
{
    readonly TestStage stage = new(320, 180);

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("""{"name":"Foggy Whisker","profilePicture":24,"profileFrame":13}""", """{"stats":{"ReachedNewMaxMainRaidLevel":186,"KiledMinion":132000}}""", "Foggy Whisker", "186", "132k")]
    [InlineData("""{"name":"<b>Bold</b> <sprite name=\"gold\">","profilePicture":4711,"profileFrame":-3}""", "{}", "<b>Bold</b> <sprite name=\"gold\">", "0", "0")]
    [InlineData("""{"profilePicture":-2147483648,"profileFrame":2147483647,"facebookID":null}""", """{"stats":{"Juggling":7,"KiledMinion":"many","WonPVPBattle":3}}""", "", "0", "0")]
    [InlineData("""{"name":"Nobody"}""", null, "Nobody", "0", "0")]
    public void The_player_dialog_tolerates_invalid_data_of_other_players(string profile, string? game, string name, string bestStage, string kills)
    {
        // The JSON fragments are wrapped in the envelopes of the two routes. A null game leaves
        // that route not found, which must give zeros, just like statistics with the wrong type
        // such as "many".
        var dialog = Open("7", new()
        {
            ["public-profile-data"] = $$"""{"publicProfileData":{{profile}}}""",
            ["public-game-data"] = game is null ? null : $$"""{"publicGameData":{{game}}}""",
        });
        Assert.NotNull(dialog);
        Assert.Equal((name, bestStage, kills), (dialog.PublicProfile!.Name, dialog.MaxCampaignLevelText, dialog.TotalKillsText));
        // The texts alone don't prove that the picture and frame numbers, such as 4711 and -3, can
        // be drawn, so the view is also set up and rendered. The image itself isn't compared.
        var view = stage.Show(new PlayerOverviewDisplay());
        view.Setup(dialog);
        stage.Wait(1);
        stage.TakeScreenshot().Dispose();
    }

    /// <summary>The account was deleted, but its messages in the chat can still be clicked.</summary>
    [Fact]
    public void A_deleted_player_is_shown_with_an_empty_profile()
    {
        var dialog = Open("7", [])!;
        Assert.Equal(("", "0", "0", "0"), (dialog.PublicProfile!.Name, dialog.MaxCampaignLevelText, dialog.TotalKillsText, dialog.TotalFightsText));
    }

    /// <summary>One of the requests fails: for the profile, the statistics, the guild or the league.</summary>
    [Theory]
    [InlineData("public-profile-data")]
    [InlineData("public-game-data")]
    [InlineData("guild")]
    [InlineData("7")]
    public void The_player_dialog_does_not_open_if_one_of_its_requests_fails(string failing) =>
        Assert.Null(Open("7", new() { ["public-profile-data"] = "{\"publicProfileData\":{\"name\":\"Pat\"}}", ["public-game-data"] = "{}", [failing] = "" }));

    /// <summary>
    /// Each of the ten dialogs comes from a game of its own, so equal numbers must follow from the
    /// user id and not from something one game object remembers.
    /// </summary>
    [Fact]
    public void The_generated_statistics_of_a_bot_are_always_the_same()
    {
        // There are only two leagues to choose from, so a few dialogs could have the same one by chance.
        var dialogs = Enumerable.Range(0, 10).Select(_ => Open("bot_generated", [])!).ToList();
        Assert.InRange(int.Parse(dialogs[0].MaxCampaignLevelText, System.Globalization.CultureInfo.InvariantCulture), 150, 199);
        Assert.Single(dialogs.Select(dialog => (dialog.TotalKillsText, dialog.TotalFightsText, dialog.TotalArenaWinsText, dialog.LeagueIndex)).Distinct());
        Assert.InRange(dialogs[0].LeagueIndex, 3, 4);
    }

    /// <returns>Null if the dialog didn't open.</returns>
    PlayerOverviewDisplay.VM? Open(string userId, Dictionary<string, string?> responses)
    {
        var game = new TestGame(backend: new("http://server.example", httpClient: new(new Server(responses))));
        var features = game.Features;
        var dialog = new PlayerOverviewDisplay.VM(game.Views, features.PlayerProfile, features.Arena, features.Guilds);
        stage.Run(dialog.Open(userId));
        // A dialog that gives up while opening isn't the top view, which is how failure is
        // recognized here.
        return game.Views.IsTop(dialog) ? dialog : null;
    }

    sealed class Server(Dictionary<string, string?> responses) : HttpMessageHandler
    {
        /// <summary>
        /// Only the last segment of the address selects the response, so the key "7" stands for a
        /// route that ends with the user id. Routes without an entry give null and thus 404.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult<HttpResponseMessage>(responses.GetValueOrDefault(request.RequestUri!.Segments[^1]) switch
            {
                null => new(HttpStatusCode.NotFound),
                "" => new(HttpStatusCode.BadGateway),
                var response => new() { Content = new StringContent(response) },
            });
    }
}
