/*
 * Keeps settings in memory as JSON elements, loaded once from a DataFolder by the constructor.
 * Getters and setters then touch only the dictionary, under one lock, so changes reach the disk
 * only when Save is called. A getter falls back to its default if the key is missing or holds
 * another kind of value.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine;

/// <summary>Small settings by key: integers, floats and strings. <see cref="Save"/> writes them to the disk.</summary>
public sealed class Preferences
{
    const string FileName = "preferences.json";

    static readonly JsonSerializerOptions json = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    readonly DataFolder folder;
    readonly Lock gate = new();
    readonly SortedDictionary<string, JsonElement> values = new(StringComparer.Ordinal);
    bool hasChanged;

    public Preferences(DataFolder folder)
    {
        this.folder = folder;
        // A missing file, a damaged one or the JSON text null yields null here, hence the empty
        // fallback. A file that stays locked throws instead.
        foreach (var (key, value) in folder.Read(FileName, content => JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(content)!) ?? [])
            values[key] = value;
    }

    /// <summary>
    /// Numbers are stored without their type: SetFloat with 3 reads back here as 3, but 2.5 doesn't
    /// fit an int and gives the default.
    /// </summary>
    public int GetInt(string key, int defaultValue = 0) =>
        Find(key) is { ValueKind: JsonValueKind.Number } value && value.TryGetInt32(out var number) ? number : defaultValue;

    public float GetFloat(string key, float defaultValue = 0) =>
        Find(key) is { ValueKind: JsonValueKind.Number } value && value.TryGetSingle(out var number) ? number : defaultValue;

    public string GetText(string key, string defaultValue = "") =>
        Find(key) is { ValueKind: JsonValueKind.String } value ? value.GetString()! : defaultValue;

    public void SetInt(string key, int value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetFloat(string key, float value)
    {
        // JSON numbers can't express NaN or infinity, so they are refused before the dictionary
        // changes.
        if (!float.IsFinite(value))
            throw new ArgumentOutOfRangeException(nameof(value), value.ToString(CultureInfo.InvariantCulture));
        Set(key, JsonSerializer.SerializeToElement(value));
    }

    public void SetText(string key, string value) => Set(key, JsonSerializer.SerializeToElement(value));

    public bool Has(string key) => Find(key) is not null;

    public void Delete(string key)
    {
        // Or-ing keeps an earlier unsaved change marked when the key is absent.
        lock (gate)
            hasChanged |= values.Remove(key);
    }

    public void DeleteAll()
    {
        lock (gate)
        {
            hasChanged |= values.Count > 0;
            values.Clear();
        }
    }

    /// <summary>Writes the settings if they have changed. A failure is logged, and the next call tries again.</summary>
    public void Save()
    {
        // Held during the write, so no setter can slip in a change that clearing the flag would
        // then lose.
        lock (gate)
        {
            if (!hasChanged)
                return;
            try
            {
                folder.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(values, json));
                hasChanged = false;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Exception(exception, "The preferences cannot be saved.");
            }
        }
    }

    JsonElement? Find(string key)
    {
        lock (gate)
            return values.TryGetValue(key, out var value) ? value : null;
    }

    void Set(string key, JsonElement value)
    {
        lock (gate)
        {
            values[key] = value;
            hasChanged = true;
        }
    }
}
