/*
 * Exercises the code that keeps its state in the data folder: the texture cache, checksums, file
 * repositories, the untyped JSON reader and the translations. xUnit creates an instance of this
 * class for each test case, so each case has its own temporary folder and clock, and Dispose
 * deletes the folder afterwards. To prove that something was really stored, a test writes with one
 * object and reads with a second one that shares only the folder or the serialized text. Several
 * tests also switch the culture, because stored numbers and dates must not depend on it.
 */
using System.Globalization;
using System.Text;

namespace Brindlefog.Tests;

/// <summary>Caches, digests, lists of records and texts in the data folder.</summary>
public sealed class CachedFilesTests : IDisposable
{
    readonly DataFolder folder = new(Directory.CreateTempSubdirectory("brindlefog-").FullName);
    /// <summary>
    /// Handed to the cache by OpenCache, so entries expire when a test advances the clock and not
    /// by waiting.
    /// </summary>
    readonly ManualClock clock = new();

    public void Dispose() => Directory.Delete(folder.Path, recursive: true);

    [Fact]
    public void The_texture_cache_returns_files_until_they_expire_are_changed_or_cleared()
    {
        var cache = OpenCache();
        using var picture = new SKBitmap(4, 4);
        picture.Erase(SKColors.Red);
        // The entries are written under German settings and read under American ones below. A date
        // stored in the format of the current culture would be misread after reopening.
        CultureInfo.CurrentCulture = new("de-DE");
        cache.AddToCache("https://x.example/old.png", picture, clock.GetUtcNow().AddHours(1));
        cache.AddToCache("https://x.example/kept.png", picture);
        // This hash comes from the file of kept.png but is compared with old.png. That works
        // because both entries were made from the same picture and so have equal bytes.
        var hash = AbstractCache<SKBitmap>.HashData(folder.Read(cache.PathToCache + AbstractCache<SKBitmap>.GetUrlHash("https://x.example/kept.png"))!);
        Assert.True(cache.HasCached("https://x.example/old.png", hash));

        // The clock stops exactly at the expiry time of old.png, so an entry has to count as
        // expired from that moment on. The other entry has no expiry time and must outlive the
        // cleanup.
        clock.Advance(TimeSpan.FromHours(1));
        CultureInfo.CurrentCulture = new("en-US");
        cache = OpenCache();
        cache.CleanUpCache();
        Assert.False(cache.TryGetCachedEntity("https://x.example/old.png", out _));
        Assert.True(cache.TryGetCachedEntity("https://x.example/kept.png", out var cachedPicture));
        Assert.Equal(SKColors.Red, cachedPicture!.GetPixel(1, 1));

        // A newer file from the same address has its own hash and date.
        cache.AddToCache("https://x.example/old.png", [1, 2, 3]);
        // The old expiry time has already passed. If the new entry had inherited it, this cleanup
        // would delete the file.
        cache = OpenCache();
        cache.CleanUpCache();
        Assert.True(cache.HasCached("https://x.example/old.png", AbstractCache<SKBitmap>.HashData([1, 2, 3])));
        // The file is replaced without telling the cache. Comparing only with the hash recorded
        // when it was added would still give true here.
        folder.Write(cache.PathToCache + AbstractCache<SKBitmap>.GetUrlHash("https://x.example/old.png"), "changed"u8.ToArray());
        Assert.False(cache.HasCached("https://x.example/old.png", AbstractCache<SKBitmap>.HashData([1, 2, 3])));

        cache.ClearCache();
        // Clearing has to empty the stored index as well, otherwise a reopened cache would list
        // the entries again.
        Assert.DoesNotContain("x.example", folder.ReadText(cache.PathToCacheConfig));
        Assert.False(OpenCache().HasCached("https://x.example/kept.png"));
    }

    [Fact]
    public void Checksums_detect_changed_texts_and_survive_serialization()
    {
        var module = new ChecksumCheckerModule();
        module.AddHashForString("a", "abc", "MD5");
        folder.WriteText("b.txt", "abc");
        var file = Path.Combine(folder.Path, "b.txt");
        module.AddHashForFile("b", file, "SHA256");
        // An id that is in use can't be given to a different text. The first hash stays, as the
        // value read from the copy shows.
        Assert.Throws<ChecksumCheckerModule.ChecksumCheckerException>(() => module.AddHashForString("a", "abd", "MD5"));

        var copy = new ChecksumCheckerModule();
        copy.InitializeFromJson(module.JsonRepresentation);
        // An empty text must leave the hashes loaded just before in place.
        copy.InitializeFromJson("");
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", copy.GetChecksumById("a"));
        // The file is checked by its path and text, without the id "b" it was added under.
        Assert.Equal((true, false, true), (copy.CheckString("a", "abc"), copy.CheckString("a", "abd"), copy.CheckFile(file, "abc")));
        copy.RemoveHash("a");
        // An unknown id throws, so it can't be confused with a changed text, which gives false.
        Assert.Throws<ChecksumCheckerModule.ChecksumCheckerException>(() => copy.CheckString("a", "abc"));
    }

    [Fact]
    public void Hashes_authorization_headers_and_random_texts_have_the_format_that_servers_expect()
    {
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", CryptoHelper.CreateMD5("abc"));
        // "Og==" is Base64 for a single colon, the separator that remains when both user name and
        // password are empty.
        Assert.Equal("Basic Og==", WWWHeaders.CreateAuthorization("", ""));
        Assert.Equal(40, CryptoHelper.GetRandomString(40).Length);
        // The bound is low on purpose: it catches a generator that repeats itself, while a random
        // text of 64 characters practically never fails it.
        Assert.True(CryptoHelper.GetRandomString(64).Distinct().Count() > 4);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_repository_loads_what_it_saved_with_and_without_encryption(bool isEncrypted)
    {
        var encryption = isEncrypted ? new AdvancedEncryptionModule("secret", new byte[8]) : null;
        var repository = new FileRepository<string>(folder, encryption);
        repository.Add(["toad", "newt", "frog"]);
        // Nothing has been saved yet, so there is no file to load. The failed call must keep the
        // three entries in memory.
        Assert.Throws<FileNotFoundException>(repository.Load);
        Assert.Equal(3, repository.All(_ => true).Count());
        repository.Remove("newt");
        repository.Save();
        // The name is readable in the file only without encryption.
        Assert.Equal(!isEncrypted, File.ReadAllText(repository.FilePath).Contains("toad"));

        var other = new FileRepository<string>(folder, encryption);
        other.Load();
        Assert.Equal(["toad", "frog"], other.All(_ => true));
        Assert.Equal("frog", other.First(name => name[0] == 'f'));
    }

    [Fact]
    public void JSON_can_be_read_and_written_without_a_matching_type()
    {
        // German settings use a decimal comma, so 1.5 would be read or written wrongly if the
        // culture had any influence.
        CultureInfo.CurrentCulture = new("de-DE");
        var result = JsonWorkaround.Json.Decode("""{"list":[1.5,"2",true,{"a":1}],"name":"toad"}""")!.ToObject()!;
        var list = new JsonWorkaround.JsonTable(result).ToArray("list")!;
        // The text "2" at index 1 is converted to a number, and index 9 lies behind the end of the
        // list, which gives null instead of an exception.
        Assert.Equal((1.5, 2, true, null), (list.GetDouble(0), list.GetInt(1), list.GetBool(2), list.GetInt(9)));
        // A number can be read as text, but the object at index 3 can't and gives null.
        Assert.Equal(("1.5", null), (list.GetString(0), list.GetString(3)));
        Assert.Equal("""{"list":[1.5,"2",true,{"a":1}],"name":"toad"}""", new JsonWorkaround.JsonTable(result).ToJson());
        // A single number is valid JSON, but only an object or a list is accepted at the top
        // level.
        Assert.Null(JsonWorkaround.Json.Decode("5"));
    }

    [Fact]
    public async Task Translations_are_updated_from_the_server_and_remain_available_offline()
    {
        // The text 404 stands for a missing translation.
        var server = await RunningServer.Start();
        server.WriteContent("texts/en.json", """{"title":"Toads","missing":"Here","untold":"404"}""");
        // Each language lacks one text that the other has, so falling back can be checked in both
        // directions.
        server.WriteContent("texts/de.json", """{"title":"Kröten","missing":"404","untold":"Da"}""");
        var remote = (await RunningServer.Connect(server.Address).GetTolvanConfig()).TolvanConfig!;
        var backend = new TolvanBackend(new(TolvanConfig.At(server.Address), remote));
        var module = new TranslationModule(backend, folder, "1.0.1");
        Assert.Equal("translation not loaded yet", module.GetTranslation("title"));
        var calls = 0;
        module.OnLanguageLoaded += () => calls++;
        await module.Load();
        module.ChangeLanguage("de");
        // Spaces around a key are ignored, "missing" falls back to English, and loading followed
        // by a change of language raises the event once in total.
        Assert.Equal(("Kröten", "Here", 1), (module.GetTranslation(" title "), module.GetTranslation("missing"), calls));
        Assert.Equal("translation not found for nothing", module.GetTranslation("nothing"));
        // From here on German is the language to fall back to, which is why "untold" gives "Da" in
        // English below.
        module.SetTranslationModule("1.0.1", "de");
        await module.Load();
        module.ChangeLanguage("en");
        Assert.Equal(("Toads", "Da"), (module.GetTranslation("title"), module.GetTranslation("untold")));

        // The server is stopped here and not at the end of the test, so the new module can get its
        // texts only from the folder.
        await server.DisposeAsync();
        var offlineModule = new TranslationModule(backend, folder, "1.0.1");
        await offlineModule.Load();
        offlineModule.ChangeLanguage("de");
        Assert.Equal("Kröten", offlineModule.GetTranslation("title"));
        Assert.Contains("last_modified", Encoding.UTF8.GetString(folder.Read("translationData.txt")!));
    }

    [Fact]
    public async Task Cached_translations_are_kept_if_newer_ones_cannot_be_loaded()
    {
        folder.WriteText("translationData.txt", """{"content":{"en":{"title":"Toads"}},"last_modified":{"date":"2026-01-01"}}""");
        // The list names a later date than the cached file, which makes the module try a download.
        // Every other request fails with status 500.
        await using var server = await ScriptedServer.Start((_, http) => http.Request.Path.Value!.EndsWith("/versions", StringComparison.Ordinal)
            ? ScriptedServer.Respond(http, """[{"version":"1.0.1","active":true,"last_translation_modification":{"date":"2026-02-01"}}]""")
            : ScriptedServer.Respond(http, "", 500));
        var module = new TranslationModule(new(new(TolvanConfig.At(server.Address), new())), folder, "1.0.1");
        await module.Load();
        Assert.Equal("Toads", module.GetTranslation("title"));
        // Without this check the test would also pass if the module had taken its cached texts for
        // current and never asked for newer ones.
        Assert.Contains(server.Requests, request => request.Route.Contains("/all/", StringComparison.Ordinal));
    }

    /// <summary>
    /// Acts like a restart of the program: a new object reads the stored index of the same folder.
    /// The name has to be the same each time for the earlier files to be found.
    /// </summary>
    TextureCache OpenCache()
    {
        var cache = new TextureCache(folder, clock);
        cache.LoadCache("Faces");
        return cache;
    }
}
