/*
 * Keeps a version as three numbers and orders versions by them, the major part first. FromString
 * fills missing parts with 0, so "1.4" and "1.4.0" are equal. Equals goes through CompareTo, and
 * GetHashCode uses the same three parts, so these methods must change together.
 */
using System.Globalization;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The version of the program, of a save or of a configuration.</summary>
public sealed class GameVersion(int major, int minor, int increment) : IComparable<GameVersion>, IEquatable<GameVersion>
{
    /// <summary>A result of <see cref="CompareTo"/>, like the two below.</summary>
    public const int IsSmaller = -1;
    public const int IsEqual = 0;
    public const int IsBigger = 1;

    public static IComparer<GameVersion> Comparer { get; } = Comparer<GameVersion>.Default;

    public static GameVersion FromApplication { get; } = FromString(typeof(GameVersion).Assembly.GetName().Version!.ToString());

    [JsonPropertyName("major")]
    public int Major { get; } = major;

    [JsonPropertyName("minor")]
    public int Minor { get; } = minor;

    [JsonPropertyName("patch")]
    public int Increment { get; } = increment;

    /// <summary>Parses "1", "1.4" or "1.4.2". Further parts are ignored.</summary>
    /// <exception cref="FormatException">One of the parts isn't a number.</exception>
    public static GameVersion FromString(string text)
    {
        var parts = text.Split('.');
        return new GameVersion(ParsePart(0), ParsePart(1), ParsePart(2));

        // NumberStyles.None allows only digits, so "-1", " 1" and an empty part throw.
        int ParsePart(int index) => index < parts.Length ? int.Parse(parts[index], NumberStyles.None, CultureInfo.InvariantCulture) : 0;
    }

    /// <summary>
    /// Compares numbers, not text, so 1.10.0 is above 1.9.5. Math.Sign makes the result one of the
    /// three constants, because CompareTo in general promises only a sign.
    /// </summary>
    public int CompareTo(GameVersion? other) => other is null
        ? IsBigger
        : Math.Sign((Major, Minor, Increment).CompareTo((other.Major, other.Minor, other.Increment)));

    public bool Equals(GameVersion? other) => other is not null && CompareTo(other) == IsEqual;

    public override bool Equals(object? obj) => Equals(obj as GameVersion);

    public override int GetHashCode() => HashCode.Combine(Major, Minor, Increment);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Major}.{Minor}.{Increment}");
}
