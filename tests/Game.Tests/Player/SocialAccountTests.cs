/*
 * Tests how an account at an external service is linked to the player's game, and how pictures
 * from that service are loaded and shown. Create joins the real SocialAccount to a fake provider,
 * which signs in as "me", and to a fake server, whose Responses decide each step. SignIn asks the
 * server whether the external account exists there, and then links it, opens a question or leaves
 * it unlinked. The tests read the outcome from the stored link, the account, the top view and the
 * count of restarts. The same fake server also delivers the pictures.
 */
using System.Net;

namespace Brindlefog.Tests;

/// <summary>An external service that knows one player, and a game server that verifies the player it names.</summary>
public sealed class SocialAccountTests : IDisposable
{
    /// <summary>
    /// Yes and No answer the "exists" route. Other answers "login" and names the account that the
    /// game then continues with.
    /// </summary>
    const string Yes = """{"exists":true}""", No = """{"exists":false}""", Other = """{"authToken":"t","userID":"other","pin":"secret"}""";

    readonly TestStage stage = new(160, 90);
    readonly FakeViews views = new();
    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("brindlefog-");
    readonly Server server = new();
    readonly Provider provider = new();
    readonly Preferences preferences;
    readonly ProfileInformation account;
    readonly SaveGames saves;
    readonly PalomirBackend backend;
    /// <summary>
    /// Counts calls of the callback that Create passes to the account.
    /// </summary>
    int restarts;

    /// <summary>
    /// The account is set before a test starts, so "own" is the player who has been playing so far.
    /// </summary>
    public SocialAccountTests()
    {
        var folder = new DataFolder(root.FullName);
        var key = new DeviceKey(folder);
        preferences = new Preferences(folder);
        account = new(folder, preferences, key);
        account.Set("own", "pin");
        backend = new("http://server.example", httpClient: new(server));
        saves = new(new(folder, key), account, backend, new(), "here");
    }

    /// <summary>
    /// A new object on each use, so the tests see what was stored in the preferences and not what
    /// one object remembers.
    /// </summary>
    SocialAccountLink Link => new(provider.Service, preferences);

    public void Dispose()
    {
        stage.Dispose();
        root.Delete(recursive: true);
    }

    [Theory]
    [InlineData(No, "", "{}", true)]
    [InlineData(Yes, "me", "{}", true)]
    [InlineData(No, "", null, false)]
    [InlineData(null, "", "{}", false)]
    public void Signing_in_links_the_account_only_if_the_server_has_linked_it(string? exists, string remembered, string? connected, bool isLinked)
    {
        (server.Responses["exists"], server.Responses["connect"]) = (exists, connected);
        var social = Create(provider);
        // With an id remembered from before, an existing external account is no conflict, and the
        // player must not be asked.
        if (remembered.Length > 0)
            Link.Connect(remembered);
        // Signing in succeeds even where linking fails. The two results are independent.
        Assert.True(stage.Run(social.SignIn()));
        Assert.Equal((isLinked, isLinked ? "me" : ""), (Link.IsConnected, Link.UserId));
        Assert.Equal("Meg Moss", social.User?.Name);
        Assert.IsType<FakeViews.Map>(views.GetTop());
        // The server can only verify the player if each request carries the token from the
        // provider's SignIn.
        Assert.All(server.Bodies, body => Assert.Contains("\"token\":\"proof\"", body, StringComparison.Ordinal));
    }

    /// <summary>The external account belongs to another game: the button pressed, the server's answer, and who plays on.</summary>
    [Theory]
    [InlineData(0, Other, "own", true, 0)]
    [InlineData(1, Other, "other", true, 1)]
    [InlineData(1, null, "own", false, 0)]
    [InlineData(-1, Other, "own", false, 0)]
    public void A_player_whose_social_account_has_another_game_chooses_which_one_to_continue(
        int button, string? login, string player, bool isLinked, int expectedRestarts)
    {
        (server.Responses["exists"], server.Responses["connect"], server.Responses["login"]) = (Yes, "{}", login);
        // Button 0 keeps the player's own game and links it. Button 1 logs in to the other game,
        // which changes the account and restarts once. If that login is refused, the player stays
        // "own", unlinked and without a restart.
        var social = Create(provider);
        stage.Run(social.SignIn());
        var question = Assert.IsType<PopupUI.VM>(views.GetTop());
        if (button < 0)
            question.Close();
        else
            question.ButtonViewModels[button].Click(null!);
        // The click only starts the requests, so the game has to run on before the result can be
        // read.
        stage.Wait(.5);

        Assert.Equal((player, isLinked, expectedRestarts), (account.ID, Link.IsConnected, restarts));
        // Closing the question without a choice also signs out, whereas a refused login doesn't.
        Assert.Equal(button >= 0, social.IsSignedIn);
    }

    [Fact]
    public void After_switching_accounts_by_PIN_the_player_is_asked_before_the_social_account_is_linked()
    {
        server.Responses["exists"] = Yes;
        Link.Connect("me");
        // The remembered id and the server's answer are the same as in the case that links
        // silently. Only the account has changed, and that must bring the question back.
        account.Set("other", "secret");
        stage.Run(Create(provider).SignIn());
        Assert.IsType<PopupUI.VM>(views.GetTop());
        Assert.DoesNotContain("connect", server.Routes);
    }

    [Fact]
    public void Without_a_social_provider_nothing_is_sent_and_the_link_remains()
    {
        Link.Connect("me");
        var social = Create(null);
        Assert.False(stage.Run(social.SignIn()));
        social.UpdateAchievement("achievement_damage", 1, 1);
        social.SignOut();
        // The link survives even SignOut, so it is still there when a provider is available again.
        Assert.Equal((false, true), (social.IsSupported, Link.IsConnected));
        Assert.Empty(server.Bodies);
        Assert.IsType<FakeViews.Map>(views.GetTop());
    }

    [Fact]
    public void Each_step_of_an_achievement_reports_its_own_percentage()
    {
        server.Responses["exists"] = No;
        var social = Create(provider);
        // This call comes before signing in and the same one follows after it, yet each step must
        // be reported only once.
        social.UpdateAchievement("achievement_damage", 1, 2_000_000_000);
        stage.Run(social.SignIn());
        social.UpdateAchievement("achievement_damage", 1, 2_000_000_000);
        // The percentage isn't capped at 100. A value of 2,000,000,000 that gives 200,000 percent
        // belongs to a goal of 1,000,000, and 200 percent to a goal of 1,000,000,000. Multiplying
        // by 100 first would exceed 32 bits.
        Assert.Equal([("achievement_damage_0", 200_000), ("achievement_damage_1", 4000), ("achievement_damage_2", 200)], provider.Achievements);
    }

    /// <summary>Everybody who sees a profile loads the address in it.</summary>
    [Theory]
    [InlineData("https://pictures.example/me.png", true)]
    [InlineData("http://pictures.example/me.png", false)]
    [InlineData("https://pictures.example:8443/me.png", false)]
    [InlineData("https://elsewhere.example/me.png", false)]
    [InlineData("https://pictures.example.elsewhere.example/me.png", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("https://pictures.example/huge.png", false)]
    [InlineData("https://pictures.example/text.png", false)]
    [InlineData("", false)]
    public void Profile_pictures_are_loaded_only_from_the_hosts_of_the_social_service(string address, bool isShown)
    {
        // The fake server returns a valid me.png for any host, scheme or port, so a missing
        // picture there means that the loader refused the address. The name
        // pictures.example.elsewhere.example shows that the whole host has to match, not its
        // beginning.
        using var pictures = new DisposablePictures(new([provider], server));
        using var picture = stage.Run(pictures.Value.Load(new() { SocialProfilePictureURL = address }, CancellationToken.None));
        Assert.Equal(isShown, picture is not null);
    }

    /// <summary>A row is reused for another player while the first picture is still loading.</summary>
    [Fact]
    public void A_profile_picture_that_loads_late_does_not_replace_the_one_of_the_next_player()
    {
        // The row isn't given a loader, so it has to be registered before the row is shown.
        ModuleManager.RegisterModule(new SocialPictures([provider], server));
        var row = stage.Show(new PublicProfileDisplay(900));
        row.Show(new() { SocialProfilePictureURL = "https://pictures.example/late.png" });
        row.Show(new() { SocialProfilePictureURL = "https://pictures.example/me.png" });
        // Blue proves that the second picture has arrived while the first request is still held
        // back.
        stage.WaitInRealTime(() => stage.ColorAt(row.CanvasCenter) == Server.Face);

        server.DeliverLatePicture();
        stage.Step(2);
        // If the late answer were applied, the centre would now be red.
        Assert.Equal(Server.Face, stage.ColorAt(row.CanvasCenter));
        // The registration is static and would otherwise outlast this test.
        ModuleManager.UnregisterModule<SocialPictures>();
    }

    /// <summary>
    /// The service is taken from the field even if the parameter is null, so the link refers to the
    /// same service with and without a provider.
    /// </summary>
    SocialAccount Create(ISocialProvider? provider) => new(
        this.provider.Service, provider, Link, backend, account, saves, ShippedConfiguration.Shared.Achievements, views, () => restarts++);

    /// <summary>Allows "using", because modules can be disposed but don't implement the interface.</summary>
    sealed record DisposablePictures(SocialPictures Value) : IDisposable
    {
        public void Dispose() => Value.Dispose();
    }

    sealed class Provider : ISocialProvider
    {
        public List<(string, int)> Achievements { get; } = [];

        public SocialService Service => SocialService.GooglePlay;

        public IReadOnlyCollection<string> PictureHosts => ["pictures.example"];

        /// <summary>
        /// Never asks and never fails. "proof" is the token expected in the request bodies.
        /// </summary>
        public Task<SocialUser?> SignIn(bool mayAsk) => Task.FromResult<SocialUser?>(new("me", "Meg Moss", "proof"));

        public void SignOut()
        {
        }

        public Task<string?> FindPicture(string userId) => Task.FromResult<string?>(null);

        public void SetAchievement(string uniqueId, int percent) => Achievements.Add((uniqueId, percent));

        public void ShowAchievements()
        {
        }
    }

    sealed class Server : HttpMessageHandler
    {
        public static readonly SKColor Face = SKColors.Blue;

        readonly TaskCompletionSource late = new();

        /// <summary>Keys are the last segments of routes. Null refuses the request.</summary>
        public Dictionary<string, string?> Responses { get; } = [];

        public List<string> Routes { get; } = [];

        public List<string> Bodies { get; } = [];

        /// <summary>
        /// Pictures are answered before anything is recorded, so Routes and Bodies hold only
        /// requests to the game server. A route without a response is refused like one with null.
        /// </summary>
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var name = request.RequestUri!.Segments[^1];
            // Without the captured context, the rest of this method can run directly on the thread
            // that completes the task, which DeliverLatePicture relies on.
            if (name == "late.png")
                await late.Task.ConfigureAwait(false);
            if (name.EndsWith(".png", StringComparison.Ordinal))
            {
                return new()
                {
                    Content = new ByteArrayContent(name switch
                    {
                        "me.png" => OnePixel(Face),
                        "late.png" => OnePixel(SKColors.Red),
                        "huge.png" => new byte[2_000_000],
                        _ => "Hello"u8.ToArray(),
                    }),
                };
            }
            Routes.Add(name);
            Bodies.Add(await request.Content!.ReadAsStringAsync(cancellationToken));
            return Responses.GetValueOrDefault(name) is { } response ? new() { Content = new StringContent(response) } : new(HttpStatusCode.Unauthorized);
        }

        /// <summary>When this returns, the picture has arrived and waits for the next frame.</summary>
        public void DeliverLatePicture()
        {
            // SetResult runs the waiting continuation before it returns, so the join also waits
            // for the response. The separate thread keeps that work off the test's own thread, as
            // with a real network.
            var network = new Thread(late.SetResult);
            network.Start();
            network.Join();
        }

        static byte[] OnePixel(SKColor color)
        {
            using var bitmap = new SKBitmap(1, 1);
            bitmap.SetPixel(0, 0, color);
            using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        }
    }
}
