using System.Text;

namespace Brindlefog;

/// <summary>A list of records that is stored in one file.</summary>
/// <param name="encryption">Null for a plain text file.</param>
/// <param name="serializer">Null for the game's own.</param>
public class FileRepository<T>(
    DataFolder folder, AdvancedEncryptionModule? encryption = null, string fileName = "file.json", ISerializer? serializer = null) : IRepository<T>
{
    readonly ISerializer serializer = serializer ?? JsonSerializer.Default;
    List<T> data = [];

    public string FilePath => Path.Combine(folder.Path, fileName);

    public bool IsAvailable => File.Exists(FilePath);

    public bool HasData => data.Count > 0;

    public T? First(Predicate<T> filter) => data.Find(filter);

    public IEnumerable<T> All(Predicate<T> filter) => data.Where(record => filter(record));

    public void Add(T record) => data.Add(record);

    public void Add(IEnumerable<T> records) => data.AddRange(records);

    public void Remove(T record) => data.Remove(record);

    public void Remove(IEnumerable<T> records)
    {
        foreach (var record in records.ToList())
            data.Remove(record);
    }

    public void Clear() => data = [];

    /// <exception cref="FileNotFoundException">There is no file. The records in memory stay.</exception>
    public void Load()
    {
        var text = folder.ReadText(fileName) ?? throw new FileNotFoundException($"[{GetType().Name}] Load => No File At {FilePath}");
        data = serializer.Deserialize<List<T>>(encryption?.DecryptString(text) ?? text) ?? [];
    }

    public void Save()
    {
        var text = serializer.Serialize(data);
        folder.Write(fileName, Encoding.UTF8.GetBytes(encryption?.EncryptString(text) ?? text));
    }
}

/// <summary>Needs a folder of its own, because <see cref="LocalizationDataRepository"/> uses the same file name.</summary>
public sealed class ConfigDataRepository(DataFolder folder, AdvancedEncryptionModule? encryption = null) : FileRepository<ConfigData>(folder, encryption);

public sealed class LocalizationDataRepository(DataFolder folder, AdvancedEncryptionModule? encryption = null)
    : FileRepository<Localizer.LanguageData>(folder, encryption);
