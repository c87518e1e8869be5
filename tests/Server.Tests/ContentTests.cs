/*
 * Tests what the server makes of files that its operator edits while it runs: configuration,
 * translations and coupons, and also the limits on error reports. A test writes a file and then
 * asks over HTTP as a game would, without telling the server about the change. `GetVersion` shows
 * whether a new configuration was published, and `GetDocument` fetches the text of one version.
 * Bad files must leave the previous version in use and be named in the log.
 */
using System.IO.Compression;

namespace Brindlefog.Server.Tests;

public class ContentTests
{
    [Fact]
    public async Task A_changed_configuration_gets_a_new_version_and_an_unreadable_one_is_ignored()
    {
        await using var server = await RunningServer.Start();
        // Two files are written before the version is asked for, so they make one new version
        // together.
        server.WriteContent("config/squadSize.json", "7");
        server.WriteContent("config/map.json", """{"unlockLevelArena":5}""");
        Assert.Equal("1.0.1", await GetVersion(server));

        server.WriteContent("config/map.json", """{"unlockLevelArena":6}""");
        Assert.Equal("1.0.2", await GetVersion(server));
        // The JSON is cut off, so the version stays, even after a restart, when the server can't
        // rely on its memory.
        server.WriteContent("config/map.json", """{"unlockLevelArena":""");
        Assert.Equal("1.0.2", await GetVersion(server));
        await server.Restart();
        Assert.Equal("1.0.2", await GetVersion(server));
        // Each file appears under its name without the extension, and the version is added to
        // them.
        Assert.Equal("""{"map":{"unlockLevelArena":6},"squadSize":7,"version":{"major":1,"minor":0,"patch":2}}""", await GetDocument(server, "1.0.2"));

        server.WriteContent("config/map.json", """{"unlockLevelArena":7}""");
        // Major and minor come from the file, while the patch number goes on counting from 2 to 3
        // instead of starting again.
        server.WriteContent("config/version.json", """{"major":2,"minor":3}""");
        Assert.Equal("2.3.3", await GetVersion(server));
        // Earlier versions stay available with their old content.
        Assert.Contains("\"unlockLevelArena\":5", await GetDocument(server, "1.0.1"));
    }

    [Fact]
    public async Task A_configuration_that_contains_a_name_twice_is_ignored_and_does_not_keep_the_server_from_starting()
    {
        await using var server = await RunningServer.Start();
        server.WriteContent("config/map.json", """{"unlockLevelArena":5}""");
        Assert.Equal("1.0.1", await GetVersion(server));
        server.WriteContent("config/map.json", """{"unlockLevelArena":5,"unlockLevelArena":6}""");
        // The restart makes the server read the bad file at its start, when it must fall back on
        // the version it stored.
        await server.Restart();
        Assert.Equal("1.0.1", await GetVersion(server));
        Assert.Contains("unlockLevelArena", server.Log.Text);
    }

    [Fact]
    public async Task While_the_disk_is_full_games_get_the_previous_configuration_and_afterwards_the_changed_one()
    {
        await using var server = await RunningServer.Start();
        server.WriteContent("config/squadSize.json", "7");
        Assert.Equal("1.0.1", await GetVersion(server));
        server.WriteContent("config/squadSize.json", "8");
        using (var db = new Connection(Path.Combine(server.DataFolder, "server.db")))
        {
            // The trigger makes SQLite refuse new rows in `editions` with the message of a full
            // disk, while reading still works. Once it is dropped, the file that is still waiting
            // must be published without being written again.
            db.Execute($"CREATE TRIGGER full BEFORE INSERT ON editions BEGIN SELECT RAISE(FAIL, 'database or disk is full'); END");
            Assert.Equal("1.0.1", await GetVersion(server));
            db.Execute($"DROP TRIGGER full");
        }
        Assert.Equal("1.0.2", await GetVersion(server));
    }

    [Fact]
    public async Task A_changed_configuration_is_published_as_soon_as_a_deleted_data_folder_can_be_created_again()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows doesn't allow a file that is in use to be deleted or replaced.");
        await using var server = await RunningServer.Start();
        server.WriteContent("config/squadSize.json", "7");
        Assert.Equal("1.0.1", await GetVersion(server));
        server.WriteContent("config/squadSize.json", "8");
        Directory.Delete(server.DataFolder, recursive: true);
        // A file in the place of the folder keeps the server from creating the folder again. Until
        // it is deleted, 1.0.1 must be served although its database is gone.
        File.WriteAllText(server.DataFolder, "A file with the name of the folder");
        Assert.Equal("1.0.1", await GetVersion(server));
        File.Delete(server.DataFolder);
        Assert.Equal("1.0.2", await GetVersion(server));
    }

    [Fact]
    public async Task A_configuration_value_of_the_wrong_type_is_refused_and_its_path_is_logged()
    {
        await using var server = await RunningServer.Start();
        server.WriteContent("config/shop.json", Shop("500"));
        Assert.Equal("1.0.1", await GetVersion(server));
        server.WriteContent("config/shop.json", Shop("\"cheap\""));
        Assert.Equal("1.0.1", await GetVersion(server));
        // The path counts from zero, so `[1]` is the second item, the one whose price is replaced.
        Assert.Contains("$.shop.resources.ingameItems[1].price: \"cheap\"", server.Log.Text);
        // Null is accepted where text is not, so this makes the next version.
        server.WriteContent("config/shop.json", Shop("null"));
        Assert.Equal("1.0.2", await GetVersion(server));

        // The price is inserted as JSON, so text must bring its own quotes. The unknown name
        // `unheardOf` must not lead to a refusal.
        static string Shop(string price) =>
            $$$"""{"resources":{"ingameItems":[{"id":"gold-0","price":400},{"id":"gold-1","price":{{{price}}},"unheardOf":[]}]}}""";
    }

    [Fact]
    public async Task The_configuration_is_compressed_if_the_client_accepts_Brotli()
    {
        await using var server = await RunningServer.Start();
        // About 70,000 characters that repeat, so that the compressed form fits easily into the
        // 1000 bytes allowed below.
        server.WriteContent("config/cakes.json", $"[{string.Join(',', Enumerable.Repeat("\"cake\"", 10_000))}]");
        var key = (await server.ServiceSettings()).GetProperty("apiKey").GetString();
        // The result isn't needed; asking lets the server publish 1.0.1 before it is fetched.
        await GetVersion(server);
        // This client doesn't unpack replies by itself, so the test sees the encoding and length
        // as sent. It offers gzip too, and Brotli must be preferred.
        using var http = new HttpClient { BaseAddress = new Uri(server.Address), DefaultRequestHeaders = { { "Accept-Encoding", "gzip, br" } } };
        var response = await http.GetAsync($"/configuration/api/project/{key}/config/Config/1.0.1", TestContext.Current.CancellationToken);
        Assert.Equal(("br", true), (response.Content.Headers.ContentEncoding.Single(), response.Content.Headers.ContentLength < 1000));
        var compressed = await response.Content.ReadAsStreamAsync(TestContext.Current.CancellationToken);
        using var text = new StreamReader(new BrotliStream(compressed, CompressionMode.Decompress));
        Assert.Equal(await GetDocument(server, "1.0.1"), await text.ReadToEndAsync(TestContext.Current.CancellationToken));
    }

    [Fact]
    public async Task Missing_translations_are_filled_in_from_English()
    {
        await using var server = await RunningServer.Start();
        server.WriteContent("texts/en.json", """{"yes":"Yes","no":"No"}""");
        server.WriteContent("texts/de.json", """{"yes":"Ja"}""");
        var key = (await server.ServiceSettings()).GetProperty("apiKey").GetString();

        var versions = (await server.Stranger().Get($"/translations/api/project/{key}/versions")).Body;
        Assert.Equal("1.0.1", versions[0].GetProperty("version").GetString());
        var texts = await server.Stranger().Get($"/translations/api/project/all/{key}/1.0.1$1772452800.5");
        // German lacks "no" and gets the English word, while its own "yes" is kept.
        Assert.StartsWith("""{"content":{"de":{"yes":"Ja","no":"No"},"en":{"yes":"Yes","no":"No"}},"last_modified":{"date":""", texts.Text);
        // Both replies must give the same time of change.
        Assert.Equal($"{versions[0].GetProperty("last_translation_modification")}", $"{texts.Body.GetProperty("last_modified")}");
        Assert.Equal(401, (await server.Stranger().Get("/translations/api/project/all/guess/1.0.1$0")).Status);
    }

    [Fact]
    public async Task A_coupon_can_be_redeemed_once_and_an_invalid_coupon_file_is_refused()
    {
        await using var server = await RunningServer.Start();
        // Decides which items a coupon may contain: those under `others` are accepted, those under
        // `specials` are not.
        server.WriteContent("config/shop.json", """{"others":{"moneyItems":[{"id":"cake"}]},"specials":{"moneyItems":[{"id":"cheap-cake"}]}}""");
        var salt = (await server.ServiceSettings()).GetProperty("couponSalt").GetString();

        // A missing brace, a name that doesn't exist, an item from the specials, and an amount of
        // zero. One mistake makes the whole file unusable, even if another entry is right.
        string[] invalidFiles =
        [
            """{"SPRING":{"diamond":100}""", """{"SPRING":{"diamond":100,"diamonds":1}}""", """{"SPRING":{"cheap-cake":1}}""", """{"SPRING":{"cake":0}}""",
        ];
        foreach (var text in invalidFiles)
        {
            // Only text logged after this point counts, or the error of an earlier file would
            // satisfy the check.
            var previousLength = server.Log.Text.Length;
            WriteCoupons(text);
            Assert.Equal(500, (await Redeem("SPRING")).Status);
            Assert.Contains("Error coupons.json", server.Log.Text[previousLength..]);
        }

        WriteCoupons("""{"SPRING":{"diamond":100,"Cake":1}}""");
        // Case is ignored both in the code, "spring" for "SPRING", and in the item, "Cake" for
        // "cake", but the reply spells the item as the coupon file does.
        Assert.Equal("""{"State":"success","Message":"","Package":{"diamond":100,"Cake":1}}""", (await Redeem("spring")).Text);
        // The same player redeems the same coupon again and gets a warning instead of a package.
        Assert.Equal("warning", (await Redeem("SPRING")).Body.GetProperty("State").GetString());
        Assert.Equal("error", (await Redeem("' OR 1=1 --")).Body.GetProperty("State").GetString());
        Assert.Equal(401, (await server.Stranger().Get("/coupon-system/src/compare.php?id=1&os=windows&code=SPRING&hash=guess")).Status);

        void WriteCoupons(string text) => File.WriteAllText(Path.Combine(server.DataFolder, "coupons.json"), text);

        Task<Reply> Redeem(string code)
        {
            // The hash covers the code exactly as typed, before it is escaped for the address:
            // "spring" is hashed as "spring_" followed by the salt. A hash that doesn't match gets
            // 401.
            var hash = Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(System.Text.Encoding.UTF8.GetBytes($"{code}_{salt}")));
            return server.Stranger().Get($"/coupon-system/src/compare.php?id=1&os=windows&code={Uri.EscapeDataString(code)}&hash={hash}");
        }
    }

    [Fact]
    public async Task Error_reports_are_limited_in_length_and_number()
    {
        await using var server = await RunningServer.Start();
        Assert.Equal(413, (await server.Stranger().Post("/dev/game-exceptions", $$"""{"exception":"{{new string('x', 150_000)}}","userId":"1"}""")).Status);
        var statuses = new List<int>();
        // The clock isn't advanced, so the 30 reports fall into the same period as the long one.
        for (var report = 0; report < 30; report++)
            statuses.Add((await server.Stranger().Post("/dev/game-exceptions", """{"exception":"a__NEWLINE__b","userId":"1"}""")).Status);
        // Twenty are allowed, and the first was too long.
        Assert.Equal((19, 11), (statuses.Count(status => status == 200), statuses.Count(status => status == 429)));
    }

    static async Task<string?> GetVersion(RunningServer server)
    {
        // The key is part of the address, so it is read from the settings first. The first entry
        // of the list is taken as the current version.
        var key = (await server.ServiceSettings()).GetProperty("apiKey").GetString();
        return (await server.Stranger().Get($"/configuration/api/project/{key}/versions")).Body[0].GetProperty("version").GetString();
    }

    static async Task<string> GetDocument(RunningServer server, string version)
    {
        var key = (await server.ServiceSettings()).GetProperty("apiKey").GetString();
        return (await server.Stranger().Get($"/configuration/api/project/{key}/config/Config/{version}")).Text;
    }
}
