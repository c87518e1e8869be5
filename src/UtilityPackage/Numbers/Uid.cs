using System.Text.Json.Serialization;

namespace Brindlefog.Utilities;

/// <summary>A number that no other id in this process has, nor any that was deserialized before.</summary>
public sealed class Uid : IJsonOnDeserialized
{
    static readonly MathUtilities.Permutation permutation = new(int.MaxValue, new());
    static readonly HashSet<int> deserializedIds = [];
    static int instances;

    public Uid()
    {
        do
            Id = permutation.GetPermutatedIndex(instances++);
        while (deserializedIds.Contains(Id));
    }

    [JsonPropertyName("Id")] public int Id { get; set; }

    public static implicit operator int(Uid uid) => uid.Id;

    public static implicit operator uint(Uid uid) => unchecked((uint)uid.Id);

    void IJsonOnDeserialized.OnDeserialized() => OnDeserializedMethod();

    /// <summary>Reserves the number, so that no new id gets it.</summary>
    public void OnDeserializedMethod() => deserializedIds.Add(Id);
}
