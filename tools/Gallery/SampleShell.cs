namespace Gallery;

/// <summary>The surroundings that the game's screens need, without a server.</summary>
sealed class SampleShell
{
    static readonly SoundPlayer silence = new(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false);

    readonly SoundManager sound = new(Sounds.Player ?? silence);
    MapUI.VM? home;

    /// <param name="isWhole">Whether all buildings of the map are unlocked.</param>
    /// <param name="save">Null for a sample player.</param>
    /// <param name="server">Null for no answers.</param>
    /// <param name="guildsBefore">Number of guilds that the player has been in.</param>
    /// <param name="change">Replaces some of the surroundings.</param>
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
        save ??= Save(isWhole ? 200 : 105);
        save.Guild.GuildJoinedCounter = guildsBefore;
        // Never ask for a rating here.
        save.Rating.IsNever = true;
        Features = new(ShippedConfiguration.Shared, save, dependencies);
        Features.Update(0);
    }

    public Views Views { get; } = new();

    /// <summary>The language of the pictures. Benchmarks load no texts.</summary>
    static string Language => Localizer.Instance?.CurrentLanguageCode ?? "en";

    public Features Features { get; }

    /// <summary>Shows a screen, and opens the others above it.</summary>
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
        return new(Views, settings, toggles, () => Task.FromResult(false), Start()) { Profile = Profile() };
    }

    public PlayerProfileUI.VM Profile() => new(Features.PlayerProfile, Features.SocialAccounts, () => { }, () => { }, Views);

    public LoadingScreenUI.VM Loading() => new(Start().Initializer);

    static SaveData Save(int reached)
    {
        var save = new SaveData
        {
            Currency = { Gold = 48_210, Souls = 1920, Diamonds = 340, Portals = 3, EvolutionBlue = 12, EvolutionRed = 7, EvolutionYellow = 3 },
            PublicProfile = { Name = "Soggy Turnip" },
        };
        save.Raids.Raids.Add(new(ShippedConfiguration.Shared.Raids.MainRaid.Id, Brindlefog.Raids.MAIN_RAID_SEED, stage: 97, maxStage: reached));
        // The squad with its places, then the others.
        Meet(save, "Furnagut", 2, 3);
        Meet(save, "Boohilda", 1, 13);
        Meet(save, "Clatterby", 1, 8);
        Meet(save, "Gerkin", 2, 2);
        Meet(save, "Forkbert", 1, 14);
        Meet(save, "Tonka", 1);
        Meet(save, "Nibknuckle", 0);
        Meet(save, "Mossback", 0);
        return save;
    }

    static void Meet(SaveData save, string name, int step, int? place = null)
    {
        var minion = AvatarGenerator.GenerateNew(ShippedConfiguration.Shared.Avatars.Avatars.First(config => config.Name == name).ShardId, 60);
        minion.EvolutionLevel = step;
        minion.AttackUpgradeLevel = minion.HealthUpgradeLevel = 25 * step + 4;
        save.Avatars.AddData(minion);
        if (place is { } own)
            save.Groups[0].AddEntry(new AvatarGroupEntry(minion.Id, own));
    }

    /// <summary>A loading screen whose start never begins.</summary>
    InitializerUI.VM Start()
    {
        // It has its own texts and would otherwise switch to the system's language while other pictures are drawn.
        var folder = DataFolder.CreateTemporary();
        var preferences = new Preferences(folder);
        preferences.SetText(Initializer.LanguagePreference, Language);
        preferences.Save();
        var start = new InitializerUI(new GameDependencies
        {
            Server = "",
            Folder = folder,
            Texts = Sample.Texts,
            Addresses = TolvanConfig.At(""),
            Sound = sound,
        });
        Views.Lifetime.Register(start.ViewModel.Dispose);
        return start.ViewModel;
    }
}
