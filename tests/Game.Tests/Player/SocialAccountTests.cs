using System.Net;

namespace Brindlefog.Tests;

/// <summary>An external service that knows one player, and a game server that verifies the player it names.</summary>
public sealed class SocialAccountTests : IDisposable
{
    const string Yes = """{"exists":true}""", No = """{"exists":false}""", Other = """{"authToken":"t","userID":"other","pin":"secret"}""";

    readonly TestStage stage = new(160, 90);
    readonly FakeViews screens = new();
    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("brindlefog-");
    readonly Server server = new();
    readonly Provider provider = new();
    readonly Preferences preferences;
    readonly ProfileInformation account;
    readonly SaveGames saves;
    readonly PalomirBackend backend;
    int restarts;

    public SocialAccountTests()
    {
        var folder = new DataFolder(root.FullName);
        var key = new DeviceKey(folder);
        preferences = new Preferences(folder);
        account = new(folder, preferences, key);
        account.Set("own", "pin");
        backend = new("http://server.example", line: new(server));
        saves = new(new(folder, key), account, backend, new(), "here");
    }

    SocialAccountLink Tie => new(provider.Service, preferences);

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
    public void Signing_in_ties_the_account_once_the_server_has_done_so(string? exists, string remembered, string? connected, bool isTied)
    {
        (server.Answers["exists"], server.Answers["connect"]) = (exists, connected);
        var social = Create(provider);
        if (remembered.Length > 0)
            Tie.Connect(remembered);
        Assert.True(stage.Run(social.SignIn()));
        Assert.Equal((isTied, isTied ? "me" : ""), (Tie.IsConnected, Tie.UserId));
        Assert.Equal("Meg Moss", social.User?.Name);
        Assert.IsType<FakeViews.Map>(screens.GetTop());
        Assert.All(server.Bodies, body => Assert.Contains("\"token\":\"proof\"", body, StringComparison.Ordinal));
    }

    /// <summary>The external account belongs to another game: the button pressed, the server's answer, and who plays on.</summary>
    [Theory]
    [InlineData(0, Other, "own", true, 0)]
    [InlineData(1, Other, "other", true, 1)]
    [InlineData(1, null, "own", false, 0)]
    [InlineData(-1, Other, "own", false, 0)]
    public void Somebody_who_plays_already_decides_which_game_goes_on(int button, string? login, string player, bool isTied, int starts)
    {
        (server.Answers["exists"], server.Answers["connect"], server.Answers["login"]) = (Yes, "{}", login);
        var social = Create(provider);
        stage.Run(social.SignIn());
        var question = Assert.IsType<PopupUI.VM>(screens.GetTop());
        if (button < 0)
            question.Close();
        else
            question.ButtonViewModels[button].Click(null!);
        stage.Wait(.5);

        Assert.Equal((player, isTied, starts), (account.ID, Tie.IsConnected, restarts));
        Assert.Equal(button >= 0, social.IsSignedIn);
    }

    [Fact]
    public void Whoever_takes_up_another_game_by_its_PIN_is_asked_before_the_account_follows()
    {
        server.Answers["exists"] = Yes;
        Tie.Connect("me");
        account.Set("other", "secret");
        stage.Run(Create(provider).SignIn());
        Assert.IsType<PopupUI.VM>(screens.GetTop());
        Assert.DoesNotContain("connect", server.Routes);
    }

    [Fact]
    public void Without_a_way_to_the_service_nothing_happens()
    {
        Tie.Connect("me");
        var social = Create(null);
        Assert.False(stage.Run(social.SignIn()));
        social.UpdateAchievement("achievement_damage", 1, 1);
        social.SignOut();
        Assert.Equal((false, true), (social.IsSupported, Tie.IsConnected));
        Assert.Empty(server.Bodies);
        Assert.IsType<FakeViews.Map>(screens.GetTop());
    }

    [Fact]
    public void Each_step_of_an_achievement_is_told_in_percent_of_its_own()
    {
        server.Answers["exists"] = No;
        var social = Create(provider);
        social.UpdateAchievement("achievement_damage", 1, 2_000_000_000);
        stage.Run(social.SignIn());
        social.UpdateAchievement("achievement_damage", 1, 2_000_000_000);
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
    public void Only_pictures_of_the_service_itself_are_loaded(string address, bool isShown)
    {
        using var pictures = new Owned(new([provider], server));
        using var picture = stage.Run(pictures.Value.Load(new() { SocialProfilePictureURL = address }, CancellationToken.None));
        Assert.Equal(isShown, picture is not null);
    }

    /// <summary>A row is reused for another player while the first picture is still loading.</summary>
    [Fact]
    public void A_picture_that_comes_late_is_not_the_face_of_whoever_is_shown_now()
    {
        ModuleManager.RegisterModule(new SocialPictures([provider], server));
        var row = stage.Show(new PublicProfileDisplay(900));
        row.Show(new() { SocialProfilePictureURL = "https://pictures.example/late.png" });
        row.Show(new() { SocialProfilePictureURL = "https://pictures.example/me.png" });
        stage.WaitInRealTime(() => stage.ColorAt(row.CanvasCenter) == Server.Face);

        server.DeliverLatePicture();
        stage.Step(2);
        Assert.Equal(Server.Face, stage.ColorAt(row.CanvasCenter));
        ModuleManager.UnregisterModule<SocialPictures>();
    }

    SocialAccount Create(ISocialProvider? provider) => new(
        this.provider.Service, provider, Tie, backend, account, saves, ShippedConfiguration.Shared.Achievements, screens, () => restarts++);

    sealed record Owned(SocialPictures Value) : IDisposable
    {
        public void Dispose() => Value.Dispose();
    }

    sealed class Provider : ISocialProvider
    {
        public List<(string, int)> Achievements { get; } = [];

        public SocialService Service => SocialService.GooglePlay;

        public IReadOnlyCollection<string> PictureHosts => ["pictures.example"];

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
        public Dictionary<string, string?> Answers { get; } = [];

        public List<string> Routes { get; } = [];

        public List<string> Bodies { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var name = request.RequestUri!.Segments[^1];
            if (name == "late.png")
                await late.Task.ConfigureAwait(false);
            if (name.EndsWith(".png", StringComparison.Ordinal))
                return new() { Content = new ByteArrayContent(name switch { "me.png" => OnePixel(Face), "late.png" => OnePixel(SKColors.Red), "huge.png" => new byte[2_000_000], _ => "Hello"u8.ToArray() }) };
            Routes.Add(name);
            Bodies.Add(await request.Content!.ReadAsStringAsync(cancellationToken));
            return Answers.GetValueOrDefault(name) is { } answer ? new() { Content = new StringContent(answer) } : new(HttpStatusCode.Unauthorized);
        }

        /// <summary>When this returns, the picture has arrived and waits for the next frame.</summary>
        public void DeliverLatePicture()
        {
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
