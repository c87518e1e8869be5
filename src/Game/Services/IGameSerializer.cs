namespace Brindlefog;

/// <summary>A service with data of its own to be stored.</summary>
public interface IGameSerializer : IService
{
    /// <summary>Whether the latest data was stored.</summary>
    bool Serialized { get; set; }

    /// <summary>Whether the stored data was loaded.</summary>
    bool DeSerialized { get; set; }

    string Serialize();

    void Deserialize(string json);

    /// <summary>Converts data of an older version to the current format.</summary>
    string ConvertOldJson(string oldJson, int gameVersion, int patchVersion) => oldJson;

    void OnAllDeserialized();
}
