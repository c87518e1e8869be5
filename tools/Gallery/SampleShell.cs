namespace Gallery;

/// <summary>Creates everything that the game's screens need, for a player who has played for a while, and without a real server.</summary>
sealed class SampleShell
{
    static readonly SoundPlayer silentPlayer = new(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false);

    readonly SoundManager sound = new(Sounds.Player ?? silentPlayer);
    MapUI.VM? home;

    /// <param name="isWhole">Whether all buildings of the map are unlocked.</param>
    /// <param name="save">Null for a sample player.</param>
    /// <param name="server">Null for a server that can't be reached.</param>
    /// <param name="guildsBefore">Number of guilds that the player has been in.</param>
    /// <param name="change">Replaces some of the dependencies.</param>
    /// <param name="services">External services where players can sign in.</param>
    public SampleShell(
        bool isWhole = false, SaveData? save = null, SampleServer? server = null, int guildsBefore = 0,
        Func<FeatureDependencies, FeatureDependencies>? change = null, params IReadOnlyList<ISocialProvider> services)
    {
        var dependencies = FeatureDependencies.Offline(Views) with { GetShop = () => home?.Shop, SocialProviders = services };
        if (server is not null)
        {
            dependencies = dependencies with { Backend = new("http://server.example", httpClient: new(server)) };
            dependencies.Account.Set(SampleServer.Player, "pin");
        }
        dependencies = change?.Invoke(dependencies) ?? dependencies;
        save ??= CreateSave(isWhole ? 200 : 105);
        save.Guild.GuildJoinedCounter = guildsBefore;
        // Otherwise the game could ask for a rating.
        save.Rating.IsNever = true;
        Features = new(ShippedConfiguration.Shared, save, dependencies);
        Features.Update(0);
    }

    public Views Views { get; } = new();

    /// <summary>The current language, or English if no texts are loaded, as in some benchmarks.</summary>
    static string Language => Localizer.Instance?.CurrentLanguageCode ?? "en";

    public Features Features { get; }

    /// <summary>Opens the screens one after the other, so that the last one is in front.</summary>
    public Node Show(params ReadOnlySpan<Brindlefog.Framework.ViewModel> screens)
    {
        Views.Fill();
        var stage = new Node { PinnedTo = Anchors.Fill, Children = [Views] };
        foreach (var screen in screens)
            Views.NavigateTo(screen);
        return stage;
    }

    public AvatarTrainerUI.VM Trainer() => new(Features.Avatars, Features.Artefacts, Features.Currencies, avatar => Details(avatar), Views);

    public AvatarDetailedView.VM Details(IAvatar avatar, AvatarDetailedView.Tab tab = AvatarDetailedView.Tab.Stats) =>
        new(Features.Avatars, avatar, Features.Artefacts, new(Features.Artefacts, Features.Currencies, Views), Features.Currencies, Views, tab);

    public MapUI.VM Home() => home = new(Features, Settings(), Profile(), sound, Views);

    public RaidDependencies Raids() => new(Features, new HeadlessBattleStarter(Features.SquadGenerator.Ground), Views);

    public ProductionDependencies Production() => new(Features, avatar => Details(avatar), sound, Views);

    public SettingsUI.VM Settings()
    {
        var toggles = JsonSerializer.Default.Deserialize<FeatureToggleConfig>("""{"deleteAccount":{"steam":true}}""")!;
        var settings = new Settings(ShippedConfiguration.Shared.Settings, new SettingsData { MusicVolume = 7, Language = Language }, sound, new HeadlessWindow());
        return new(Views, settings, toggles, () => Task.FromResult(false), CreateLoadingScreen()) { Profile = Profile() };
    }

    public PlayerProfileUI.VM Profile() => new(Features.PlayerProfile, Features.SocialAccounts, () => { }, () => { }, Views);

    public LoadingScreenUI.VM Loading() => new(CreateLoadingScreen().Initializer);

    static SaveData CreateSave(int reached)
    {
        var save = new SaveData
        {
            Currency = { Gold = 48_210, Souls = 1920, Diamonds = 340, Portals = 3, EvolutionBlue = 12, EvolutionRed = 7, EvolutionYellow = 3 },
            PublicProfile = { Name = "Soggy Turnip" },
        };
        save.Raids.Raids.Add(new(ShippedConfiguration.Shared.Raids.MainRaid.Id, Brindlefog.Raids.MAIN_RAID_SEED, stage: 97, maxStage: reached));
        // The squad with its placements, then the others.
        AddMinion(save, "Furnagut", 2, 3);
        AddMinion(save, "Boohilda", 1, 13);
        AddMinion(save, "Clatterby", 1, 8);
        AddMinion(save, "Gerkin", 2, 2);
        AddMinion(save, "Forkbert", 1, 14);
        AddMinion(save, "Tonka", 1);
        AddMinion(save, "Nibknuckle", 0);
        AddMinion(save, "Mossback", 0);
        return save;
    }

    /// <param name="placement">In the squad. Null for a minion outside the squad.</param>
    static void AddMinion(SaveData save, string name, int step, int? placement = null)
    {
        var minion = AvatarGenerator.GenerateNew(ShippedConfiguration.Shared.Avatars.Avatars.First(config => config.Name == name).ShardId, 60);
        minion.EvolutionLevel = step;
        minion.AttackUpgradeLevel = minion.HealthUpgradeLevel = 25 * step + 4;
        save.Avatars.AddData(minion);
        if (placement is { } squadPlacement)
            save.Groups[0].AddEntry(new AvatarGroupEntry(minion.Id, squadPlacement));
    }

    /// <summary>Creates a loading screen that never starts to load.</summary>
    InitializerUI.VM CreateLoadingScreen()
    {
        // Without this preference it would switch all texts to the system's language, while other pictures are being drawn.
        var folder = DataFolder.CreateTemporary();
        var preferences = new Preferences(folder);
        preferences.SetText(Initializer.LanguagePreference, Language);
        preferences.Save();
        var screen = new InitializerUI(new GameDependencies
        {
            Server = "",
            Folder = folder,
            Texts = Sample.Texts,
            Addresses = TolvanConfig.At(""),
            Sound = sound,
        });
        Views.Lifetime.Register(screen.ViewModel.Dispose);
        return screen.ViewModel;
    }
}
