using System.Text;

namespace Brindlefog;

/// <summary>
/// Adds HTTP headers to a dictionary. Adding the same header twice throws. The game doesn't use this, because it logs in with a token.
/// </summary>
public static class WWWHeaders
{
    /// <summary>Returns the value of the Authorization header for basic authentication.</summary>
    public static string CreateAuthorization(string userName, string passPhrase) =>
        "Basic " + Convert.ToBase64String(Encoding.ASCII.GetBytes($"{userName}:{passPhrase}"));

    extension(Dictionary<string, string> headers)
    {
        public Dictionary<string, string> AddAuthorizationHeader(string userName, string passPhrase) =>
            headers.AddHeaderField("Authorization", CreateAuthorization(userName, passPhrase));

        public Dictionary<string, string> AddCookieHeader(string cookie) => headers.AddHeaderField("Cookie", cookie);

        public Dictionary<string, string> AddHeaderField(string name, string value)
        {
            headers.Add(name, value);
            return headers;
        }
    }
}
