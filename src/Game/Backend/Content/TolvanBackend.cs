using System.Globalization;

namespace Brindlefog;

/// <summary>Downloads configurations and translations from the content service.</summary>
/// <param name="folder">Stores the newest of them. Null to download them at every start.</param>
public sealed class TolvanBackend(TolvanConfigManager settings, DataFolder? folder = null)
{
    internal const int MaxTranslationsPerBatch = 100;

    const int Attempts = 4;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    readonly CachedDocument configuration = new(folder, "configuration.kept");
    readonly CachedDocument texts = new(folder, "texts.kept");

    public enum Error
    {
        /// <summary>No usable response after all attempts.</summary>
        NetworkError = 1,

        /// <summary>There was a response, but nothing in it that this version can use.</summary>
        MaintenanceError = 2,
    }

    internal Task<byte[]> GetVersionInfoList() => Send("configuration versions", settings.GetVersionsUrl);

    internal Task<byte[]> GetVersionInfo(string version) => Send("configuration metadata", settings.GetMetaUrl(version));

    /// <param name="changed">When this version last changed, because a server restored from a backup may reuse a version number.</param>
    internal Task<T> GetConfig<T>(string version, string? changed, CachedDocument.Parser<T> parse) =>
        configuration.Get(settings.ApiKey, $"{version} {changed}", () => Send("configuration", settings.GetConfigUrl(version)), parse);

    internal Task<byte[]> SetConfig(string version, string data) => Send("configuration import", settings.SetConfigUrl, new()
    {
        ["configName"] = "Config",
        ["data"] = data,
        ["versionNumber"] = version,
    });

    internal Task<byte[]> GetTranslationVersions() => Send("translation versions", settings.GetTranslationVersionUrl);

    internal Task<T> GetTranslation<T>(string version, double lastModifiedSeconds, Func<byte[], T> parse) =>
        texts.Get(
            settings.ApiKey, string.Create(CultureInfo.InvariantCulture, $"{version} {lastModifiedSeconds}"),
            () => Send("translations", settings.GetTranslationUrl(version, lastModifiedSeconds)),
            (text, _) => parse(text));

    /// <summary>Returns the responses to the batches, in order.</summary>
    internal Task<byte[][]> UploadTranslation(IEnumerable<LocalizationEntry> entries) => Task.WhenAll(
        entries.Chunk(MaxTranslationsPerBatch).Select(batch => Send("translation import", settings.GetTranslationUploadUrl, new()
        {
            ["importList"] = JsonSerializer.Default.Serialize(batch),
        })));

    /// <param name="name">Logged instead of the address, which contains the key.</param>
    /// <exception cref="ContentException">All attempts have failed.</exception>
    async Task<byte[]> Send(string name, string address, Dictionary<string, string>? form = null)
    {
        for (var attempt = 1; ; attempt++)
        {
            var (body, outcome) = await TryToSend(address, form);
            if (body is not null)
            {
                Log.Info($"Request for {name}: {outcome}");
                return body;
            }

            Log.Warning($"Request for {name}: {outcome}");
            if (attempt == Attempts)
                throw new ContentException(outcome);
        }
    }

    async Task<(byte[]? Body, string Outcome)> TryToSend(string address, Dictionary<string, string>? form)
    {
        using var request = new HttpRequestMessage(form is null ? HttpMethod.Get : HttpMethod.Post, address);
        if (form is not null)
        {
            request.Content = new FormUrlEncodedContent(form);
            if (settings.ApiKey.Length > 0)
                request.Headers.Add("apikey", settings.ApiKey);
        }

        var (response, outcome) = await HttpAccess.SendOnce(request, timeout).ConfigureAwait(false);
        return (response is { IsSuccess: true } ? response.Body : null, outcome);
    }
}
