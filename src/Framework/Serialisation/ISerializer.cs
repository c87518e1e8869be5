/*
 * Turns objects into text and back.
 */
namespace Brindlefog.Framework;

public interface ISerializer
{
    string Serialize(object value);

    /// <summary>
    /// The result can be null: JsonSerializer returns default for blank text.
    /// </summary>
    T? Deserialize<T>(string text);
}
