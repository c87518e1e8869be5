namespace Brindlefog;

/// <summary>What the features get from outside. A tool or a test that needs nothing of it takes <see cref="Offline"/>.</summary>
public sealed record FeatureSurroundings
{
    static readonly Lazy<(DataFolder Folder, DeviceKey Key)> nowhere = new(OpenNowhere);

    public required IViews Views { get; init; }

    public required PalomirBackend Backend { get; init; }

    /// <summary>Listens to <see cref="Backend"/> from the moment it is first asked for, which is before there is any feature.</summary>
    public BanningService Bans => field ??= new(Backend, Views);

    public required ProfileInformation Account { get; init; }

    public required SaveGames Saves { get; init; }

    /// <summary>The time that the server goes by.</summary>
    public Func<DateTime> Now { get; init; } = () => DateTime.UtcNow;

    public RandomGenerator Chance { get; init; } = RandomGenerator.Shared;

    /// <summary>Plays a sound by its name.</summary>
    public Action<string?> PlaySound { get; init; } = _ => { };

    public Action<string> OpenAddress { get; init; } = _ => { };

    /// <summary>Asked for when something has happened that must not get lost.</summary>
    public Action Save { get; init; } = () => { };

    /// <summary>None while there is no shop.</summary>
    public Func<IShopScreen?> GetShop { get; init; } = () => null;

    /// <summary>Whether a newcomer is taken by the hand. Without it he begins with two minions and finds his way himself.</summary>
    public bool ShowTutorial { get; init; }

    /// <summary>Has the advertisements; none for the game's own films.</summary>
    public IAdService? AdService { get; init; }

    /// <summary>By what the services around the game know it.</summary>
    public ITolvanConfigManager? Identifiers { get; init; }

    /// <summary>Outside services to which there is a way.</summary>
    public IReadOnlyList<ISocialProvider> SocialProviders { get; init; } = [];

    public required Preferences Preferences { get; init; }

    /// <summary>Begins anew, after the account has changed.</summary>
    public Action RestartGame { get; init; } = () => { };

    /// <summary>Who shows achievements to others.</summary>
    public IReadOnlyList<IPlatformAchievementHandler> PlatformAchievements { get; init; } = [];

    /// <summary>A server that never answers, nobody's account, and a folder that is gone when the program ends.</summary>
    public static FeatureSurroundings Offline(IViews views)
    {
        var (folder, key) = nowhere.Value;
        var preferences = new Preferences(folder);
        var account = new ProfileInformation(folder, preferences, key);
        var backend = new PalomirBackend("");
        return new() { Preferences = preferences, Views = views, Backend = backend, Account = account, Saves = new(new(folder, key), account, backend, new(), "nowhere") };
    }

    static (DataFolder, DeviceKey) OpenNowhere()
    {
        var folder = DataFolder.Passing();
        return (folder, new DeviceKey(folder));
    }
}
