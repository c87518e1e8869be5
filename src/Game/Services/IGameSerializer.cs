namespace Brindlefog;

/// <summary>A service with something of its own to be kept.</summary>
public interface IGameSerializer : IService
{
    /// <summary>Whether everything it has to say was written.</summary>
    bool Serialized { get; set; }

    bool DeSerialized { get; set; }

    string Serialize();

    void Deserialize(string json);

    /// <summary>What an older version has written, as this one would.</summary>
    string ConvertOldJson(string oldJson, int gameVersion, int patchVersion) => oldJson;

    void OnAllDeserialized();
}
