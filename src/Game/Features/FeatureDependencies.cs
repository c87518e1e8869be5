namespace Brindlefog;

/// <summary>Everything that features need from outside. Tools and tests that need none of it use <see cref="Offline"/>.</summary>
public sealed record FeatureDependencies
{
    static readonly Lazy<(DataFolder Folder, DeviceKey Key)> temporaryFolder = new(CreateTemporaryFolder);

    public required IViews Views { get; init; }

    public required PalomirBackend Backend { get; init; }

    /// <summary>Listens to <see cref="Backend"/> from its first use on, which must be before any feature is created.</summary>
    public BanningService Bans => field ??= new(Backend, Views);

    public required ProfileInformation Account { get; init; }

    public required SaveGames Saves { get; init; }

    /// <summary>The server's time.</summary>
    public Func<DateTime> Now { get; init; } = () => DateTime.UtcNow;

    public RandomGenerator Random { get; init; } = RandomGenerator.Shared;

    /// <summary>Plays a sound by name.</summary>
    public Action<string?> PlaySound { get; init; } = _ => { };

    public Action<string> OpenAddress { get; init; } = _ => { };

    /// <summary>Called when something has happened that must not be lost.</summary>
    public Action Save { get; init; } = () => { };

    /// <summary>Returns null while there is no shop.</summary>
    public Func<IShopScreen?> GetShop { get; init; } = () => null;

    /// <summary>Whether a new player gets the tutorial. Without it, the game starts with two minions.</summary>
    public bool ShowTutorial { get; init; }

    /// <summary>Shows advertisements. Null for the game's own films.</summary>
    public IAdService? AdService { get; init; }

    /// <summary>Ids, keys and web addresses of external services. Null for none.</summary>
    public ITolvanConfigManager? ExternalServiceSettings { get; init; }

    /// <summary>Third-party services that this build can connect to.</summary>
    public IReadOnlyList<ISocialProvider> SocialProviders { get; init; } = [];

    public required Preferences Preferences { get; init; }

    /// <summary>Called after the account has changed.</summary>
    public Action RestartGame { get; init; } = () => { };

    /// <summary>Receive the player's achievements, to show them outside the game.</summary>
    public IReadOnlyList<IPlatformAchievementHandler> PlatformAchievements { get; init; } = [];

    /// <summary>Without a server or an account, and with a temporary folder that is deleted when the program ends.</summary>
    public static FeatureDependencies Offline(IViews views)
    {
        var (folder, key) = temporaryFolder.Value;
        var preferences = new Preferences(folder);
        var account = new ProfileInformation(folder, preferences, key);
        var backend = new PalomirBackend("");
        var saves = new SaveGames(new SaveFiles(folder, key), account, backend, new GameTime(), computer: "offline");
        return new() { Preferences = preferences, Views = views, Backend = backend, Account = account, Saves = saves };
    }

    static (DataFolder, DeviceKey) CreateTemporaryFolder()
    {
        var folder = DataFolder.CreateTemporary();
        return (folder, new DeviceKey(folder));
    }
}
