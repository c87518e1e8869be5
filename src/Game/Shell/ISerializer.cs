/*
 * Turns values into text and back; reading may give null.
 */
namespace Brindlefog.Shell;

public interface ISerializer
{
    string Serialize(object value);

    T? Deserialize<T>(string text);
}
