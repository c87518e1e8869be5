using System.Globalization;
using System.Net;
using System.Net.Mail;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Stores errors in a file and mails them to the game's makers at the next start, if the program has a mail account.</summary>
/// <param name="post">Sends a mail. Null for the server of the mail account.</param>
public sealed class CrashLogger(DataFolder folder, MailAccount account, Func<MailMessage, Task>? post = null) : Node
{
    const string FileName = "data/savelog.txt";
    const int SubmissionPort = 587;

    /// <summary>Further errors are ignored until these are mailed, because an error can repeat in every frame.</summary>
    const int MaxErrors = 200;

    readonly Lock gate = new();
    readonly LogInfo logs = new();
    readonly Func<MailMessage, Task> post = post ?? (mail => Send(mail, account));

    protected override void OnActivated()
    {
        MailStoredLog().Forget();
        Log.Written += StoreError;
    }

    protected override void OnDeactivated() => Log.Written -= StoreError;

    static string Timestamp => DateTimeOffset.Now.ToString("yyyy-MM-ddTHH:mm:sszzz", CultureInfo.InvariantCulture);

    static async Task Send(MailMessage mail, MailAccount account)
    {
        using var client = new SmtpClient(account.Host, SubmissionPort) { EnableSsl = true, Credentials = new NetworkCredential(account.Sender, account.Password) };
        await client.SendMailAsync(mail);
    }

    /// <summary>Deletes errors that were sent. If sending fails, they are kept for the next start, together with new ones.</summary>
    async Task MailStoredLog()
    {
        if (await folder.ReadAsync(FileName) is not { } content || JsonSerializer.Default.DeserializeBytes<LogInfo>(content) is not { Logs.Count: > 0 } stored)
            return;
        Log.Info("Found log to send!");
        lock (gate)
        {
            logs.Logs.InsertRange(0, stored.Logs);
            SaveLogs();
        }
        using var mail = new MailMessage(account.Sender, account.Recipient, $"Log: {Timestamp}", JsonSerializer.Default.Serialize(stored));
        mail.Attachments.Add(new Attachment(new MemoryStream(content), "savelog.txt"));
        try
        {
            await post(mail);
        }
        catch (Exception exception) when (exception is SmtpException or IOException)
        {
            Log.Warning($"The error log can't be mailed: {exception.GetBaseException().Message}");
            return;
        }
        lock (gate)
        {
            logs.Logs.RemoveRange(0, stored.Logs.Count);
            SaveLogs();
        }
    }

    /// <summary>Called on any thread.</summary>
    void StoreError(LogLine line)
    {
        if (line.Level < LogLevel.Error)
            return;
        lock (gate)
        {
            if (logs.Logs.Count >= MaxErrors)
                return;
            logs.Logs.Add(new() { Condition = line.Text, StackTrace = line.Thrown?.StackTrace ?? "", DateTime = Timestamp });
            SaveLogs();
        }
    }

    void SaveLogs() => SaveLogs(logs.Logs.Count > 0 ? JsonSerializer.Default.SerializeToBytes(logs) : null).Forget();

    async Task SaveLogs(byte[]? content)
    {
        try
        {
            await (content is null ? folder.DeleteAsync(FileName) : folder.WriteAsync(FileName, content)).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The error log can't be saved: {exception.Message}");
        }
    }

    sealed class LogInfo
    {
        [JsonPropertyName("logInfoList")] public List<Entry> Logs { get; private set; } = [];
    }

    sealed class Entry
    {
        [JsonPropertyName("condition")] public string Condition { get; init; } = "";

        [JsonPropertyName("stackTrace")] public string StackTrace { get; init; } = "";

        /// <summary>0 for an error, the only kind that is stored.</summary>
        [JsonPropertyName("type")] public int Type { get; init; }

        [JsonPropertyName("dateTime")] public string DateTime { get; init; } = "";
    }
}
