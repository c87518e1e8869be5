/*
 * Tests that Preferences survive a restart, which is simulated by a second instance on the same
 * DataFolder. Values reach the file through Save, so the tests save with one instance and check
 * with another.
 */
namespace Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly TemporaryFolder temporary = new();
    readonly DataFolder folder;

    public PreferencesTests() => folder = new(temporary.Path);

    public void Dispose() => temporary.Dispose();

    [Fact]
    public void Saved_values_are_restored_and_missing_ones_return_the_default()
    {
        var first = new Preferences(folder);
        first.SetInt("number", int.MinValue);
        first.SetFloat("fraction", 0.1f);
        first.SetText("text", "Ünï \"漢字\"\n");
        first.SetInt("gone", 1);
        first.Delete("gone");
        first.Save();
        first.SetInt("never saved", 1);

        var next = new Preferences(folder);

        Assert.Equal(int.MinValue, next.GetInt("number"));
        Assert.Equal(0.1f, next.GetFloat("fraction"));
        Assert.Equal("Ünï \"漢字\"\n", next.GetText("text"));
        // The key exists but holds text, so asking for a number returns the default instead of
        // failing.
        Assert.Equal(5, next.GetInt("text", defaultValue: 5));
        Assert.False(next.Has("gone"));
        Assert.False(next.Has("never saved"));
    }

    /// <summary>
    /// Covers JSON that breaks off and valid JSON that is not an object.
    /// </summary>
    [Theory]
    [InlineData("{ \"volume\": 0.")]
    [InlineData("[1, 2]")]
    [InlineData("")]
    public void A_damaged_file_is_renamed_and_new_preferences_can_be_saved(string damaged)
    {
        folder.WriteText("preferences.json", damaged);

        var preferences = new Preferences(folder);
        preferences.SetInt("volume", 3);
        preferences.Save();

        Assert.Equal(3, new Preferences(folder).GetInt("volume"));
        // The damaged content must be kept unchanged in exactly one renamed file, while the new
        // values are under the usual name.
        Assert.Equal(damaged, File.ReadAllText(Assert.Single(Directory.GetFiles(temporary.Path, "*.aside-*"))));
    }
}
