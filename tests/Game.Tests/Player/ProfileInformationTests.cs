/*
 * Checks that a player's id and PIN survive damage to the files that hold them. Each test works in
 * its own temporary folder, stores an account, spoils or deletes files and then reads the account
 * through new objects, as after a restart. The account is kept in ProfileInfo.dat and also in the
 * preferences, and the device key that decrypts it has two copies, so one damaged file of a pair
 * must not lose anything.
 */
namespace Brindlefog.Tests;

public sealed class ProfileInformationTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("brindlefog-");

    string AccountFile => Path.Combine(folder.FullName, "ProfileInfo.dat");

    public void Dispose() => folder.Delete(recursive: true);

    [Theory]
    [InlineData("")]
    [InlineData("{\"id\":\"5\"")]
    [InlineData("{\"id\":\"5\",\"pin\":\"c2VjcmV0\"}")]
    [InlineData(null)]
    public void The_account_survives_a_damaged_or_missing_file(string? content)
    {
        Load().Set("123", "secret PIN");
        // Has to run before the file is overwritten, while what Set wrote is still there.
        Assert.DoesNotContain(Directory.GetFiles(folder.FullName), file => File.ReadAllText(file).Contains("secret PIN"));

        if (content is null)
            File.Delete(AccountFile);
        else
            File.WriteAllText(AccountFile, content);
        // The third case is well-formed JSON with another id, and yet the stored account must win.
        Assert.Equal(("123", "secret PIN"), (Load().ID, Load().Pin));
    }

    [Theory]
    [InlineData("device.key")]
    [InlineData("device.key.copy")]
    public void The_account_survives_a_damaged_copy_of_the_device_key(string name)
    {
        Load().Set("123", "secret PIN");
        File.WriteAllBytes(Path.Combine(folder.FullName, name), new byte[32]);
        Assert.Equal("secret PIN", Load().Pin);
    }

    [Theory]
    [InlineData("device.key")]
    [InlineData("device.key.copy")]
    public void Of_two_different_device_keys_the_one_that_decrypts_the_account_is_kept(string wrongKey)
    {
        Load().Set("123", "secret PIN");
        // This key has the normal length, so only trying to decrypt the account can show that it
        // is the wrong one.
        File.WriteAllBytes(Path.Combine(folder.FullName, wrongKey), [.. Enumerable.Range(1, 32).Select(number => (byte)number)]);
        // Leaves ProfileInfo.dat as the only source of the account.
        File.Delete(Path.Combine(folder.FullName, "preferences.json"));
        var data = new DataFolder(folder.FullName);
        var key = new DeviceKey(data);
        Assert.NotEqual(key.SecretFor("toads"), key.SecretFor("newts"));
        Assert.Equal("secret PIN", new ProfileInformation(data, new Preferences(data), key).Pin);
        // Reading waits until the other copy is repaired.
        Assert.Equal(data.Read("device.key"), data.Read("device.key.copy"));
    }

    [Fact]
    public void Without_a_readable_copy_of_the_account_the_game_starts_without_one()
    {
        Load().Set("123", "secret PIN");
        File.WriteAllText(AccountFile, "?");
        File.Delete(Path.Combine(folder.FullName, "preferences.json"));
        Assert.False(Load().HasProfile);
        // An unreadable file must not prevent a new account from being stored.
        Load().Set("124", "another PIN");
        Assert.Equal("124", Load().ID);
    }

    ProfileInformation Load()
    {
        var data = new DataFolder(folder.FullName);
        return new ProfileInformation(data, new Preferences(data), new DeviceKey(data));
    }
}
