/*
 * Checks how the loaders for configuration and translations pick a version from the service's
 * list, download it, and fall back to cached or built-in data. A loader first requests the list
 * and then, if a version fits, its content, so the scripted server answers by request number or by
 * route. The number of requests and their routes show what was loaded and what came from the
 * cache. Tests of the cache create a new loader for each step and share only the data folder
 * between them.
 */
namespace Brindlefog.Tests;

public class ContentLoaderTests
{
    static readonly GameVersion program = new(1, 4, 2);

    /// <summary>
    /// A configuration fits if it is active and has the program's major and minor number; the patch
    /// number may be higher, so 1.4.2 loads 1.4.3 but neither the inactive 1.4.9 nor 1.5.0. If
    /// there are only newer ones, the highest is reported as needed, wherever it stands in the
    /// list. If there are only older ones, the server is outdated. Inactive and unreadable versions
    /// count as absent.
    /// </summary>
    [Theory]
    [InlineData("1.4.0 1.4.3 -1.4.9 1.5.0 2.0.0", "1.4.3", null)]
    [InlineData("1.4 1.5.0", "1.4.0", null)]
    [InlineData("1.3.9 1.5.0 2.0.0 1.9.0", null, "2.0.0")]
    [InlineData("-1.4.2 1.3.0", null, null, true)]
    [InlineData("-1.4.2", null, null)]
    [InlineData("1.x", null, null)]
    public async Task The_newest_configuration_that_fits_the_program_version_is_loaded(
        string versions, string? loaded, string? needed, bool isServerOutdated = false)
    {
        await using var server = await ScriptedServer.Start((number, http) => ScriptedServer.Respond(http, number == 0 ? CreateVersionList(versions) : "{}"));
        var result = await new ConfigLoader(CreateBackend(server), program).Load();

        // The route of the second request ends with the chosen version. If nothing fits, there
        // must be no second request.
        Assert.Equal(loaded, server.Requests.Count == 2 ? server.Requests[1].Route.Split('/')[^1] : null);
        Assert.Equal((needed, isServerOutdated), (result.NeededVersion?.ToString(), result.IsServerOutdated));
        // An outdated server is reported as maintenance too; only a needed update of the program
        // isn't.
        Assert.Equal(loaded is null && needed is null, result.Error == TolvanBackend.Error.MaintenanceError);
    }

    /// <summary>
    /// Unlike configurations, translations of an older minor version fit too: 1.4.2 accepts 1.2.7,
    /// but not 1.5.0 or 2.0.0. Of the equal versions 1.3 and 1.3.0 the first is taken, and it is
    /// requested in the spelling of the list.
    /// </summary>
    [Theory]
    [InlineData("1.4.0 1.3.5 1.5.0 2.0.0", "1.4.0")]
    [InlineData("-1.1.0 1.2.7", "1.2.7")]
    [InlineData("1.3 1.3.0", "1.3")]
    [InlineData("2.0.0", null)]
    public async Task The_newest_translations_that_fit_the_program_version_are_loaded(string versions, string? loaded)
    {
        await using var server = await ScriptedServer.Start((number, http) =>
            ScriptedServer.Respond(http, number == 0 ? CreateVersionList(versions) : """{"content":{" en ":{"a ":" A "}}}"""));
        var result = await new LocalizationLoader(CreateBackend(server), program).Load();

        // The version is followed by a "$" and the time of the last change in Unix seconds:
        // 2023-05-04T10:00:00.5Z becomes 1683194400.5.
        Assert.Equal(loaded is null ? null : loaded + "$1683194400.5", server.Requests.Count == 2 ? server.Requests[1].Route.Split('/')[^1] : null);
        // Spaces are removed from the language and the key, but kept in the text itself.
        Assert.Equal(loaded is null ? null : " A ", result.Data?["en", "a"]);
        Assert.Equal(loaded is null ? TolvanBackend.Error.MaintenanceError : null, result.Error);
    }

    [Fact]
    public async Task A_failed_request_for_the_configuration_is_sent_up_to_four_times()
    {
        await using var failing = await ScriptedServer.Always(503, """{"message":"Maintenance"}""");
        Assert.Equal(TolvanBackend.Error.NetworkError, (await new ConfigLoader(CreateBackend(failing), program).Load()).Error);
        // All four requests are attempts to get the list. Without it, no configuration is
        // requested.
        Assert.Equal(4, failing.Requests.Count);

        // Requests 0 to 2 break off, number 3 delivers the list and number 4 the configuration. A
        // broken connection therefore has to be retried like an error status.
        await using var recovering = await ScriptedServer.Start((number, http) =>
            number < 3 ? ScriptedServer.CloseInTheMiddle(http) : ScriptedServer.Respond(http, number == 3 ? CreateVersionList("1.4.0") : """{"squadSize":3}"""));
        Assert.Equal(3, (await new ConfigLoader(CreateBackend(recovering), program).Load()).Config!.SquadSize);
    }

    [Fact]
    public async Task The_cached_configuration_is_downloaded_again_only_if_it_has_changed_or_is_damaged()
    {
        // The server's function captures these variables, so assigning to them later changes what
        // the next request gets.
        var (edition, content, folder) = ("2023-05-04", "<html>Welcome to our hotel!</html>", DataFolder.CreateTemporary());
        await using var server = await ServeConfiguration(() => (edition, content));
        // A web page with status 200, as a hotel network may send it, is no configuration. It must
        // not be cached either, or the next step would not download again although the edition is
        // the same.
        Assert.Null((await new ConfigLoader(CreateBackend(server, folder), program).Load()).Config);
        content = """{"squadSize":3}""";
        await Load(isDownloaded: true);
        await Load(isDownloaded: false);
        edition = "2023-05-05";
        await Load(isDownloaded: true);
        // Cutting off the last byte damages the cached file while the edition stays the same, so
        // the loader has to notice it from the file itself.
        folder.Write("configuration.kept", folder.Read("configuration.kept")![..^1]);
        await Load(isDownloaded: true);

        async Task Load(bool isDownloaded)
        {
            var previousCount = server.Requests.Count;
            Assert.Equal(3, (await new ConfigLoader(CreateBackend(server, folder), program).Load()).Config!.SquadSize);
            // The list is requested each time. Only a download adds a second request.
            Assert.Equal(isDownloaded ? 2 : 1, server.Requests.Count - previousCount);
        }
    }

    [Fact]
    public async Task An_unreadable_configuration_is_replaced_by_the_cached_one_with_the_same_API_key()
    {
        var (edition, content, folder) = ("2023-05-04", """{"squadSize":3}""", DataFolder.CreateTemporary());
        await using var server = await ServeConfiguration(() => (edition, content));
        Assert.Equal(3, (await Load("key"))?.SquadSize);
        (edition, content) = ("2023-05-05", """{"squadSize":"all of them"}""");
        // The new edition can't be read because the size is a text, so the cached value 3 is used.
        Assert.Equal(3, (await Load("key"))?.SquadSize);
        // A configuration cached under one key must not be given out for another.
        Assert.Null(await Load("another key"));
        content = """{"squadSize":4}""";
        // The edition hasn't changed since the failed attempt. The value 4 arrives only if the
        // unreadable content wasn't remembered as the current one.
        Assert.Equal(4, (await Load("key"))?.SquadSize);

        async Task<ConfigData?> Load(string key) => (await new ConfigLoader(CreateBackend(server, folder, key), program).Load()).Config;
    }

    [Fact]
    public async Task Mistakes_in_a_configuration_are_logged_and_do_not_prevent_loading_it()
    {
        await using var server = await ScriptedServer.Start((number, http) =>
            ScriptedServer.Respond(http, number == 0 ? CreateVersionList("1.4.0") : """{"squadSize":4711}"""));
        using var log = new LogRecorder();
        var result = await new ConfigLoader(CreateBackend(server), program).Load();

        Assert.Equal(4711, result.Config!.SquadSize);
        // The line may be written after loading has finished, so the test polls for it. The two
        // minutes are only an upper limit for slow computers.
        Assert.True(SpinWait.SpinUntil(() => log.Lines.Any(line => line.Text.Contains("squadSize: ")), TimeSpan.FromMinutes(2)));
    }

    [Fact]
    public void Built_in_texts_are_used_if_the_translation_file_is_missing()
    {
        var folder = Directory.CreateTempSubdirectory("brindlefog-");
        Assert.Equal("Try again", LocalizationLoader.LoadOffline(folder.FullName)["en", "popup_button_try_again"]);
        // The spaces around the key are removed on loading, so this text replaces the built-in
        // one.
        File.WriteAllText(Path.Combine(folder.FullName, LocalizationLoader.TranslationFile), """{"content":{"en":{" popup_button_try_again ":"Once more"}}}""");
        Assert.Equal("Once more", LocalizationLoader.LoadOffline(folder.FullName)["en", "popup_button_try_again"]);
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// A cached configuration is found again only with the same folder and the same key, so tests
    /// of the cache pass both.
    /// </summary>
    static TolvanBackend CreateBackend(ScriptedServer server, DataFolder? folder = null, string key = "key") =>
        new(new(TolvanConfig.At(server.Address), JsonSerializer.Default.Deserialize<RemoteTolvanConfig>($$"""{"apiKey":"{{key}}"}""")!), folder);

    /// <param name="getConfiguration">Called for each request. Returns when the configuration was last changed, and its content.</param>
    static Task<ScriptedServer> ServeConfiguration(Func<(string Edition, string Content)> getConfiguration) => ScriptedServer.Start((_, http) =>
    {
        // Asked once per request, so the list and the content that follows it can differ if a test
        // changes its variables in between.
        var (edition, content) = getConfiguration();
        return ScriptedServer.Respond(http, http.Request.Path.Value!.EndsWith("/versions", StringComparison.Ordinal)
            ? $$$"""[{"version":"1.4.0","active":true,"last_config_modification":{"date":"{{{edition}}}"}}]"""
            : content);
    });

    /// <summary>The service's list of versions. A leading minus marks an inactive one.</summary>
    static string CreateVersionList(string versions) => $"[{string.Join(',', versions.Split(' ').Select(version => $$$"""
        {"id":"1","version":"{{{version.TrimStart('-')}}}","active":{{{(version[0] == '-' ? "false" : "true")}}},"last_translation_modification":{"date":"2023-05-04T10:00:00.5Z"}}
        """))}]";
}
